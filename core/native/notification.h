// Notifications as the device's back end takes them.
#pragma once

#include <string>
#include <vector>

#include "base/date_time.h"
#include "platform/math/color.h"
#include "platform/scene/component.h"

namespace Kiln {

// One notification.
struct LocalNotificationParams {
    int Id = 0;
    std::string GroupName;
    std::string GroupSummary;
    std::string ChannelId;
    std::string ChannelName;
    TimeSpan Delay;
    std::string Title;
    std::string Message;
    std::string Ticker;
    bool Multiline = false;
    bool Sound = true;
    std::string CustomSound;
    bool Vibrate = true;
    // In milliseconds.
    std::vector<int> Vibration = {1000, 1000};
    bool Light = true;
    int LightOnMs = 3000;
    int LightOffMs = 3000;
    Color LightColor = Color::White();
    std::string SmallIcon;
    Color SmallIconColor = Color::Clear();
    std::string LargeIcon;
    int ExecuteMode = 0;
    std::string CallbackData;
    bool Repeat = false;
    TimeSpan RepeatInterval;
};

// The back end that hands everything to the platform's notifier. It stands on the manager's node, to which the
// notifier's answers come by name.
class AndroidNotification : public Component {
public:
    COMPONENT(AndroidNotification, Component);

    void StartNotification();
    // Schedules one. With `b_allow_ingame_ui` it is told inside the game while that is in the foreground.
    void SendCustom(const LocalNotificationParams& notificationParams, bool b_night, bool b_allow_ingame_ui);
    void SetActivityStatus(bool b_foreground);
    void Cancel(int id);
    void CancelAll();
    void CancelAllDisplayed();
    void CancelNight();

    // The notifier's answers, which go on to the manager.
    void OnRegistered(const std::string& reg_id);
    void OnUnregistered(const std::string& msg);
    void OnMessage(const std::string& msg);

private:
    bool m_b_started = false;
};

}  // namespace Kiln
