/*
 * Translates the game's notification parameters into the platform notifier's form and passes the
 * notifier's answers on to NotificationMgr. Calls go out directly, while answers come back as
 * operations addressed by node name, which is why StartNotification and the callback text both
 * carry that name. Apart from whether it has been started, the component keeps no state of its
 * own.
 */
#include "core/native/notification.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "core/native/notification_mgr.h"
#include "core/settings/current_bundle_version.h"
#include "platform/native/native_messages.h"
#include "platform/native/notifier.h"

namespace Kiln {

REGISTER_COMPONENT(AndroidNotification);
namespace {

constexpr std::string_view LOG_TAG = "AndNotification";

// Makes these methods reachable for the notifier by their names, so renaming one changes what it
// can be called by.
NATIVE_OPERATION(AndroidNotification, OnMessage);
NATIVE_OPERATION(AndroidNotification, OnRegistered);
NATIVE_OPERATION(AndroidNotification, OnUnregistered);

int To24Bits(Color color) {
    // Shares outside 0 to 1 are clamped first, so a channel cannot spill into its neighbour's
    // bits. A share of 0.5 gives 127.5, which rounds to the even 128.
    const auto byte = [](float share) { return RoundHalfEven(std::clamp(share, 0.0f, 1.0f) * 255); };
    // Red takes the highest byte, and alpha is dropped. Red 1, green 0.5 and blue 0 give 0xFF8000.
    return byte(color.r) << 16 | byte(color.g) << 8 | byte(color.b);
}

// Joins the lengths with commas, so the default pattern becomes "1000,1000"; an empty list gives
// an empty text.
std::string PatternText(const std::vector<int>& milliseconds) {
    std::vector<std::string> texts;
    for (const int length : milliseconds) texts.push_back(Text::Format(length));
    return Text::Join(texts, ",");
}

}  // namespace

void AndroidNotification::StartNotification() {
    m_b_started = true;
    Notifier::Start(GetNode().Name());
}

void AndroidNotification::SendCustom(const LocalNotificationParams& params, bool b_night, bool b_allow_ingame_ui) {
    // Designated initialisers must keep the order in which the struct declares its fields. The
    // interval is sent as 0 unless the notification repeats. The callback text names node,
    // operation and message, then the in-game flag and the night flag: for the message Hi, allowed
    // in the game and not marked as night, it ends in "OnLocalMessage:Hi:1:0".
    Notifier::Schedule({
        .id = params.Id,
        .group_name = params.GroupName,
        .group_summary = params.GroupSummary,
        .channel_id = params.ChannelId,
        .channel_name = params.ChannelName,
        .delay_ms = params.Delay.WholeMilliseconds(),
        .repeat = params.Repeat,
        .repeat_interval_ms = params.Repeat ? params.RepeatInterval.WholeMilliseconds() : 0,
        .title = params.Title,
        .message = params.Message,
        .ticker = params.Ticker,
        .multiline = params.Multiline,
        .sound = params.Sound,
        .custom_sound = params.CustomSound,
        .vibrate = params.Vibrate,
        .vibration_pattern = PatternText(params.Vibration),
        .light = params.Light,
        .light_on_ms = params.LightOnMs,
        .light_off_ms = params.LightOffMs,
        .light_color = To24Bits(params.LightColor),
        .large_icon = params.LargeIcon,
        .small_icon = params.SmallIcon,
        .small_icon_color = To24Bits(params.SmallIconColor),
        .execute_mode = params.ExecuteMode,
        .callback_data = Text::Fill("{0}:OnLocalMessage:{1}:{2}:{3}", GetNode().Name(), params.Message,
                                    int{b_allow_ingame_ui}, int{b_night}),
        .main_activity = Text::Fill("{0}.PlayerActivity", CurrentBundleVersion::bundleIdentifier),
    });
}

void AndroidNotification::SetActivityStatus(bool b_foreground) {
    // A change that comes before StartNotification is dropped, not remembered.
    if (m_b_started) Notifier::SetForeground(b_foreground);
}

void AndroidNotification::Cancel(int id) {
    // The id is the one that SendCustom passed on as params.Id.
    Notifier::Cancel(id);
}

void AndroidNotification::CancelAll() {
    Notifier::CancelAll();
}

void AndroidNotification::CancelAllDisplayed() {
    Notifier::CancelShown();
}

void AndroidNotification::CancelNight() {
    Notifier::CancelNight();
}

void AndroidNotification::OnRegistered(const std::string& reg_id) {
    NotificationMgr::inst()->OnRegistered(reg_id);
}

void AndroidNotification::OnUnregistered(const std::string& msg) {
    Log::Warning("[{0}::OnUnregistered] : Register Fail with msg = {1}", LOG_TAG, msg);
    NotificationMgr::inst()->UnRegistered(msg);
}

void AndroidNotification::OnMessage(const std::string& msg) {
    NotificationMgr::inst()->OnRemoteMessage(msg);
}

}  // namespace Kiln
