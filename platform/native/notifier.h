// Local notifications and push messages.
#pragma once

#include <string>
#include <vector>

#include "base/date_time.h"
#include "platform/math/color.h"

struct LocalNotification {
    int id = 0;
    TimeSpan delay = {};
    // Above zero, it comes again and again.
    TimeSpan repeat_interval = {};
    std::string title = {};
    std::string message = {};
    // Whether the game tells of it itself while it is in the foreground.
    bool in_game = false;
    bool at_night = false;

    // How a device that can do more than log it shows it.
    std::string channel_id = {};
    std::string channel_name = {};
    std::string group_name = {};
    std::string group_summary = {};
    std::string ticker = {};
    bool multiline = false;
    bool sound = true;
    // In place of the device's own.
    std::string custom_sound = {};
    bool vibrate = true;
    // On and off by turns.
    std::vector<int> vibration_ms = {1000, 1000};
    bool light = true;
    int light_on_ms = 3000;
    int light_off_ms = 3000;
    Color light_color = Color::White();
    // Empty, only the small one shows.
    std::string large_icon = {};
    std::string small_icon = {};
    Color small_icon_color = Color::Clear();
};

// Keeps the schedule on the real clock for as long as the process lives. What falls due while the game is in the
// foreground goes to its receiver, if it may; everything else is shown, which here means logged.
namespace Notifier {

// Lets messages come, and registers for push messages. From now on the node is the receiver of native messages:
// "OnLocalMessage" with a notification's text, "OnMessage" with a pushed one, and "OnRegistered" with an id or, as on a
// machine without a push service, "OnUnregistered" with the reason.
void Start(std::string node_name);
void SetForeground(bool foreground);

// Replaces a waiting notification of the same id.
void Schedule(LocalNotification notification);
void Cancel(int id);
void CancelAll();
// Cancels those that fall in the night.
void CancelNight();
// Takes away those that are shown.
void CancelShown();

// What waits and what is shown, by id.
std::vector<LocalNotification> Scheduled();
std::vector<LocalNotification> Shown();

// For a push service. Before the start the text is dropped.
void Push(std::string text);

}  // namespace Notifier
