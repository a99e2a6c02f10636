#include "core/native/notification_mgr.h"

#include "base/text.h"
#include "platform/device/device.h"
#include "platform/native/native_messages.h"

namespace Kiln {

REGISTER_COMPONENT(NotificationMgr);
namespace {

constexpr int NIGHT_START_HOUR = 21;
constexpr int NIGHT_END_HOUR = 8;

NATIVE_OPERATION(NotificationMgr, OnLocalMessage);

bool IsNight(int hour) {
    return hour >= NIGHT_START_HOUR || hour < NIGHT_END_HOUR;
}

LocalNotificationParams ParamsOf(int id, TimeSpan delay, std::string_view title, std::string_view body,
                                 bool b_small_icon) {
    LocalNotificationParams params;
    params.Id = id;
    params.Delay = delay;
    params.Title = title;
    params.Message = params.Ticker = body;
    params.ChannelId = "GrimforgeArena";
    params.ChannelName = "LocalNotification";
    params.LightOnMs = params.LightOffMs = 1000;
    params.SmallIcon = "push_icon";
    params.SmallIconColor = Color::Black();
    params.LargeIcon = b_small_icon ? "" : "app_icon";
    return params;
}

}  // namespace

TimeSpan NotificationMgr::DelayUntilHour(DateTime now, int hour) {
    const int seconds = (hour - now.Hour()) * 3600 - now.Minute() * 60 - now.Second();
    return TimeSpan::FromSeconds(seconds) + TimeSpan::FromDays(seconds < 0 ? 1 : 0);
}

void NotificationMgr::StartNotification() {
    m_noti->StartNotification();
    SetActivityStatus(true);
}

void NotificationMgr::SetActivityStatus(bool b_foreground) {
    if (m_noti) m_noti->SetActivityStatus(b_foreground);
}

void NotificationMgr::ReserveOnce(int id, int n_sec, std::string_view title, std::string_view body, bool b_allow_night,
                                  bool b_allow_ingame_ui, bool b_small_icon, bool b_force_night) {
    const TimeSpan delay = TimeSpan::FromSeconds(n_sec);
    const bool at_night = b_force_night || IsNight((Device::LocalTime() + delay).Hour());
    if (at_night && !b_allow_night) return CancelNotification(id);
    m_noti->SendCustom(ParamsOf(id, delay, title, body, b_small_icon), at_night, b_allow_ingame_ui);
}

void NotificationMgr::ReserveRepeat(int id, int n_repeat_time, std::string_view title, std::string_view body,
                                    bool b_allow_night, bool b_allow_ingame_ui, bool b_small_icon) {
    const bool at_night = IsNight(n_repeat_time);
    if (at_night && !b_allow_night) return CancelNotification(id);
    LocalNotificationParams params =
        ParamsOf(id, DelayUntilHour(Device::LocalTime(), n_repeat_time), title, body, b_small_icon);
    params.Repeat = true;
    params.RepeatInterval = TimeSpan::FromDays(1);
    m_noti->SendCustom(params, at_night, b_allow_ingame_ui);
}

void NotificationMgr::OnRegistered(const std::string& reg_id) {
    m_reg_id = Text::Trim(reg_id);
    m_complete_load = true;
}

}  // namespace Kiln
