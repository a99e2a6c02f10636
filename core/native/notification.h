// Notifications as the device's back ends take them.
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

// What keeps the notifications of one kind of device.
class INotification {
public:
    virtual ~INotification() = default;

    virtual void StartNotification() = 0;
    // Schedules one. With `b_allow_ingame_ui` it is told inside the game while that is in the foreground.
    virtual void SendCustom(const LocalNotificationParams& notificationParams, bool b_night,
                            bool b_allow_ingame_ui) = 0;
    virtual void SetActivityStatus(bool b_foreground) = 0;
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
    virtual void CancelAllDisplayed() = 0;
    virtual void CancelNight() = 0;
};

// The back end that hands everything to the platform's notifier. It stands on the manager's node, to which the
// notifier's answers come by name.
class AndroidNotification : public Component, public INotification {
public:
    COMPONENT(AndroidNotification, Component);

    void StartNotification() override;
    void SendCustom(const LocalNotificationParams& notificationParams, bool b_night, bool b_allow_ingame_ui) override;
    void SetActivityStatus(bool b_foreground) override;
    void Cancel(int id) override;
    void CancelAll() override;
    void CancelAllDisplayed() override;
    void CancelNight() override;

    // The notifier's answers, which go on to the manager.
    void OnRegistered(const std::string& reg_id);
    void OnUnregistered(const std::string& msg);
    void OnMessage(const std::string& msg);

private:
    bool m_b_started = false;
};

// The back end of devices on which the game sends no notifications.
class IosNotification : public INotification {
public:
    void StartNotification() override {}
    void SendCustom(const LocalNotificationParams&, bool, bool) override {}
    void SetActivityStatus(bool) override {}
    void Cancel(int) override {}
    void CancelAll() override {}
    void CancelAllDisplayed() override {}
    void CancelNight() override {}
};

}  // namespace Kiln
