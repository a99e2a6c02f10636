// Reminders on the player's device.
#pragma once

#include <string>

#include "core/single_ton.h"
#include "platform/native/notifier.h"
#include "platform/scene/handler_list.h"

namespace Kiln {

// Reserves notifications, keeps the night free of them, and tells of the messages that arrive. The rest is Notifier's.
class NotificationMgr : public SingleTon<NotificationMgr> {
public:
    COMPONENT(NotificationMgr, SingleTon);

    // The time from a moment to the next full hour of that number; none when it is that very second.
    static TimeSpan DelayUntilHour(DateTime now, int hour);

    // Lets messages come, and reports the game as in the foreground.
    void StartNotification() const;

    // Reserves a notification in place of the waiting one of its id. If it falls in the night, from 21:00 to 08:00 on
    // the device's own clock, or counts as nightly anyway, it is dropped silently unless the night is allowed.
    void Reserve(LocalNotification notification, bool b_allow_night) const;

    // The device's id for remote messages; empty until it is registered.
    const std::string& GetRegisterationID() const { return m_reg_id; }
    // Whether the registration has been answered, either way.
    bool completeLoad() const { return m_complete_load; }

    // For the notifier.
    void OnRegistered(const std::string& reg_id);
    void OnUnregistered(const std::string& msg);
    void OnLocalMessage(const std::string& msg) { m_on_push.Run(msg, true); }
    void OnMessage(const std::string& msg) { m_on_push.Run(msg, false); }

    // A message has arrived, and whether it came from a local notification.
    HandlerList<const std::string&, bool> m_on_push;

private:
    std::string m_reg_id;
    bool m_complete_load = false;
};

}  // namespace Kiln
