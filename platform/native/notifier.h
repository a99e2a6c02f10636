// Local notifications and push messages.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

// All that a device may want to know of a notification. Colours are 24-bit numbers, red first.
struct LocalNotification {
    int id = 0;
    std::string group_name;
    std::string group_summary;
    std::string channel_id;
    std::string channel_name;
    int64_t delay_ms = 0;
    // A daily notification has the delay until its hour and repeats after a day.
    bool repeat = false;
    int64_t repeat_interval_ms = 0;
    std::string title;
    std::string message;
    std::string ticker;
    bool multiline = false;
    bool sound = false;
    std::string custom_sound;
    bool vibrate = false;
    std::string vibration_pattern;
    bool light = false;
    int light_on_ms = 0;
    int light_off_ms = 0;
    int light_color = 0;
    std::string large_icon;
    std::string small_icon;
    int small_icon_color = 0;
    int execute_mode = 0;
    // "node:operation:text:1:0": who hears of it inside the game, whether it may be told there, and whether it falls
    // in the night.
    std::string callback_data;
    std::string main_activity;
};

// Keeps the schedule on the real clock for as long as the process lives. What falls due while the game is in the
// foreground goes to its receiver as a native message, if it may; everything else is shown, which here means logged.
namespace Notifier {

// Lets messages come, and registers for push messages. The node hears "OnRegistered" with an id or, as on a machine
// without a push service, "OnUnregistered" with the reason.
void Start(std::string node_name);
void SetForeground(bool foreground);

// Replaces a waiting notification of the same id.
void Schedule(LocalNotification notification);
void Cancel(int id);
void CancelAll();
// Cancels those that fall in the night.
void CancelNight();
// Takes away those that are shown. Their repetitions stay.
void CancelShown();

// What waits and what is shown, by id.
std::vector<LocalNotification> Scheduled();
std::vector<LocalNotification> Shown();

// For a push service: hands a text to the node as "OnMessage". Before the start it is dropped.
void Push(std::string text);

}  // namespace Notifier
