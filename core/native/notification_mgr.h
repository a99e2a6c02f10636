// Reminders on the player's device.
#pragma once

#include <string>
#include <string_view>

#include "core/native/notification.h"
#include "core/single_ton.h"
#include "platform/scene/handler_list.h"

namespace Kiln {

// Schedules notifications, once or daily, and passes on the messages that arrive. One that would fall in the night,
// from 21:00 to 08:00 on the device's own clock, is dropped silently unless the night is allowed. Either way the
// waiting one of its id is gone.
class NotificationMgr : public SingleTon<NotificationMgr> {
public:
    COMPONENT(NotificationMgr, SingleTon);

    // The time from a moment to the next full hour of that number; none when it is that very second.
    static TimeSpan DelayUntilHour(DateTime now, int hour);

    // Lets messages come, and reports the game as in the foreground.
    void StartNotification();
    void SetActivityStatus(bool b_foreground);

    // One notification in so many seconds. `b_force_night` makes it count as a nightly one whatever its hour.
    void ReserveOnce(int id, int n_sec, std::string_view title, std::string_view body, bool b_allow_night,
                     bool b_allow_ingame_ui, bool b_small_icon, bool b_force_night);
    // One every day at an hour from 0 to 23.
    void ReserveRepeat(int id, int n_repeat_time, std::string_view title, std::string_view body, bool b_allow_night,
                       bool b_allow_ingame_ui, bool b_small_icon);

    void CancelNotification(int n_id) { m_noti->Cancel(n_id); }
    void CancelAllNotification() { m_noti->CancelAll(); }
    void CancelAllDisplayed() { m_noti->CancelAllDisplayed(); }
    void CancelNightNotification() { m_noti->CancelNight(); }

    // The device's id for remote messages; empty until it is registered.
    const std::string& GetRegisterationID() const { return m_reg_id; }
    // Whether the registration has answered, either way.
    bool completeLoad() const { return m_complete_load; }

    // For the back end.
    void OnRegistered(const std::string& reg_id);
    void UnRegistered(const std::string&) { m_complete_load = true; }
    void OnLocalMessage(const std::string& msg) { m_on_push.Run(msg, true); }
    void OnRemoteMessage(const std::string& msg) { m_on_push.Run(msg, false); }

    // A message has arrived, and whether it came from a local notification.
    HandlerList<const std::string&, bool> m_on_push;

private:
    void OnWake() override { m_noti = GetNode().GetOrAdd<AndroidNotification>(); }

    Ref<AndroidNotification> m_noti;
    std::string m_reg_id;
    bool m_complete_load = false;
};

}  // namespace Kiln
