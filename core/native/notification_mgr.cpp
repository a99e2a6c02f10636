/*
 * Schedules local notifications with a common look, keeps them out of the night unless allowed,
 * and records how registration ended. Reserve works out the local hour of delivery, and
 * DelayUntilHour gives the wait until a full hour.
 */
#include "core/native/notification_mgr.h"

#include "base/log.h"
#include "base/text.h"
#include "platform/device/device.h"
#include "platform/native/native_messages.h"

namespace Kiln {

REGISTER_COMPONENT(NotificationMgr);
namespace {

constexpr int NIGHT_START_HOUR = 21;
constexpr int NIGHT_END_HOUR = 8;

NATIVE_OPERATION(NotificationMgr, OnRegistered);
NATIVE_OPERATION(NotificationMgr, OnUnregistered);
NATIVE_OPERATION(NotificationMgr, OnLocalMessage);
NATIVE_OPERATION(NotificationMgr, OnMessage);

}  // namespace

TimeSpan NotificationMgr::DelayUntilHour(DateTime now, int hour) {
    // At 22:30 with hour 8 this is -52200 seconds; the added day makes it 34200, or nine and a
    // half hours. Exactly on the hour the delay is 0, not a day.
    const int seconds = (hour - now.Hour()) * 3600 - now.Minute() * 60 - now.Second();
    return TimeSpan::FromSeconds(seconds) + TimeSpan::FromDays(seconds < 0 ? 1 : 0);
}

void NotificationMgr::StartNotification() const {
    Notifier::Start(GetNode().Name());
    Notifier::SetForeground(true);
}

void NotificationMgr::Reserve(LocalNotification notification, bool b_allow_night) const {
    const int hour = (Device::LocalTime() + notification.delay).Hour();
    // The night spans midnight, hence the "or": 21:00 belongs to it, 8:00 does not. A mark set by
    // the caller is kept.
    notification.at_night |= hour >= NIGHT_START_HOUR || hour < NIGHT_END_HOUR;
    // Cancelling by id also removes an earlier reservation under the same id.
    if (notification.at_night && !b_allow_night) return Notifier::Cancel(notification.id);
    notification.channel_id = "GrimforgeArena";
    notification.channel_name = "LocalNotification";
    notification.ticker = notification.message;
    notification.light_on_ms = notification.light_off_ms = 1000;
    notification.small_icon = "push_icon";
    notification.small_icon_color = Color::Black();
    Notifier::Schedule(std::move(notification));
}

void NotificationMgr::OnRegistered(const std::string& reg_id) {
    m_reg_id = Text::Trim(reg_id);
    m_complete_load = true;
}

void NotificationMgr::OnUnregistered(const std::string& msg) {
    Log::Warning("[AndNotification::OnUnregistered] : Register Fail with msg = {0}", msg);
    // A failure completes the loading too, but leaves m_reg_id as it was.
    m_complete_load = true;
}

}  // namespace Kiln
