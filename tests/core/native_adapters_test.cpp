// Notifications and the dimmer.
#include <gmock/gmock.h>

#include "core/native/dimmer_adapter.h"
#include "core/native/notification_mgr.h"
#include "platform/native/brightness.h"
#include "platform/native/native_messages.h"
#include "platform/native/notifier.h"
#include "tests/support/platform_test.h"

namespace {

using Kiln::NotificationMgr;
using testing::ElementsAre;

// Reserves notifications through the manager and looks at what the platform's notifier then holds
// or hands back.
class Notifications : public PlatformTest {
protected:
    // What becomes of a notification that was to wait so long.
    std::string Reserve(TimeSpan delay, bool allows_night, bool is_nightly = false) {
        // Reads the schedule before clearing it, so that the next call finds it empty and front()
        // is its own notification.
        manager->Reserve({.id = 9, .delay = delay, .at_night = is_nightly}, allows_night);
        const std::vector<LocalNotification> all = Notifier::Scheduled();
        Notifier::CancelAll();
        return all.empty() ? "dropped" : all.front().at_night ? "night" : "day";
    }

    Ref<NotificationMgr> manager = Node::Create("NotificationMgr")->Add<NotificationMgr>();
};

TEST_F(Notifications, TheNightIsKeptFreeUnlessItIsAllowed) {
    // The hours lie on both sides of each border: night runs from 21:00 until 8:00, and midnight
    // is inside it.
    for (const auto [hour, is_night] : {std::pair(7, true), {8, false}, {20, false}, {21, true}, {0, true}}) {
        // Counted from the device's present time, so the notification falls in the wanted hour
        // whenever the test runs.
        const TimeSpan delay = NotificationMgr::DelayUntilHour(Device::LocalTime(), hour);
        for (const bool is_allowed : {false, true}) {
            const std::string at_night = is_allowed ? "night" : "dropped";
            EXPECT_EQ(Reserve(delay, is_allowed), is_night ? at_night : "day") << hour;
            // The last minute belongs to its hour as well: 7:59 is still night and 20:59 still
            // day.
            EXPECT_EQ(Reserve(delay + TimeSpan::FromMinutes(59), is_allowed), is_night ? at_night : "day") << hour;
            // A notification marked as nightly is treated as one at any hour, even at 8 or 20.
            EXPECT_EQ(Reserve(delay, is_allowed, true), at_night) << hour;
        }
    }
}

TEST_F(Notifications, TheDelayLeadsToTheNextSuchHour) {
    // Exactly on the hour there is nothing to wait for. One second later the next such hour is a
    // day less a second away, 86,400 - 1; from 11:30 to 18:00 it is 6.5 hours, or 23,400 seconds.
    EXPECT_EQ(NotificationMgr::DelayUntilHour({2024, 3, 1, 12}, 12).TotalSeconds(), 0);
    EXPECT_EQ(NotificationMgr::DelayUntilHour({2024, 3, 1, 12, 0, 1}, 12).TotalSeconds(), 86'399);
    EXPECT_EQ(NotificationMgr::DelayUntilHour({2024, 3, 1, 11, 30}, 18).TotalSeconds(), 23'400);
}

TEST_F(Notifications, MessagesComeBackWhileTheGameIsInFront) {
    std::vector<std::string> pushed;
    manager->m_on_push.Add(
        [&](const std::string& text, bool local) { pushed.push_back((local ? "L " : "R ") + text); });
    manager->StartNotification();
    const TimeSpan second = TimeSpan::FromSeconds(1);
    // The colon in the text checks that the message comes back whole.
    manager->Reserve({.id = 5, .delay = second, .message = "back at 12:30", .in_game = true}, true);
    // Due after 2 seconds, when the game has been in the background since 1.5, so the callback
    // must not hear of it.
    manager->Reserve({.id = 6, .delay = second + second, .message = "in the background", .in_game = true}, true);
    Notifier::Push("news");
    StepSeconds(1.5);
    Notifier::SetForeground(false);
    StepSeconds(1);
    EXPECT_THAT(pushed, ElementsAre("R news", "L back at 12:30"));
    EXPECT_THAT(log.all, testing::Contains(
                             testing::StartsWith("[AndNotification::OnUnregistered] : Register Fail with msg = ")));

    // The blank and the line break around the id have to be trimmed. The message is given a frame
    // to arrive.
    NativeMessages::Send("NotificationMgr", "OnRegistered", " id\n");
    Step();
    EXPECT_EQ(manager->GetRegisterationID(), "id");
}

using NativeAdapters = PlatformTest;

TEST_F(NativeAdapters, TheDimmerGivesTheBrightnessBackOutOfFocus) {
    using Larch::Dimmer::DimmerAdapter;
    // The device starts at 0.5, the game dims to 0.3, and the player sets the second value while away.
    for (const auto [unconditional, meanwhile, expected] :
         {std::tuple(true, 0.9f, 0.9f), {true, 0.5f, 0.5f}, {false, 0.9f, 0.3f}, {false, 0.1f, 0.1f}}) {
        // The adapter's settings are static, so each case starts from a fresh run.
        Restart();
        Brightness::Set(0.5f);
        DimmerAdapter::Open();
        DimmerAdapter::unconditionalChangeBrightness = unconditional;
        DimmerAdapter::ChangeBrightness(0.3f);
        Loop::Raise(AppEvent::FocusLost);
        // Losing the focus gives back the 0.5 from before the dimming, and the player's change
        // comes after that.
        EXPECT_EQ(Brightness::Get(), 0.5f);
        Brightness::Set(meanwhile);
        Loop::Raise(AppEvent::FocusGained);
        EXPECT_EQ(Brightness::Get(), expected);
    }
}

}  // namespace
