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

class Notifications : public PlatformTest {
protected:
    // The callback data of the one notification that waits, which is then cancelled.
    std::string TakeScheduled() {
        const std::vector<LocalNotification> all = Notifier::Scheduled();
        manager->CancelAllNotification();
        return all.empty() ? "dropped" : all.front().callback_data.substr(31);
    }

    Ref<NotificationMgr> manager = Node::Create("NotificationMgr")->Add<NotificationMgr>();
};

TEST_F(Notifications, TheNightIsKeptFreeUnlessItIsAllowed) {
    for (const auto [hour, is_night] : {std::pair(7, true), {8, false}, {20, false}, {21, true}, {0, true}}) {
        const int seconds = NotificationMgr::DelayUntilHour(Device::LocalTime(), hour).TotalSeconds() + 1800;
        for (const bool is_allowed : {false, true}) {
            const std::string expected = !is_night ? "Hi:1:0" : is_allowed ? "Hi:1:1" : "dropped";
            manager->ReserveOnce(9, seconds, "", "Hi", is_allowed, true, false, false);
            EXPECT_EQ(TakeScheduled(), expected) << hour;
            manager->ReserveRepeat(1, hour, "", "Hi", is_allowed, true, false);
            EXPECT_EQ(TakeScheduled(), expected) << hour;
            manager->ReserveOnce(9, seconds, "", "Hi", is_allowed, false, false, true);
            EXPECT_EQ(TakeScheduled(), is_allowed ? "Hi:0:1" : "dropped") << hour;
        }
    }
}

TEST_F(Notifications, ADailyOneWaitsForItsHour) {
    EXPECT_EQ(NotificationMgr::DelayUntilHour({2024, 3, 1, 12}, 12).TotalSeconds(), 0);
    EXPECT_EQ(NotificationMgr::DelayUntilHour({2024, 3, 1, 12, 0, 1}, 12).TotalSeconds(), 86'399);
    EXPECT_EQ(NotificationMgr::DelayUntilHour({2024, 3, 1, 11, 30}, 18).TotalSeconds(), 23'400);

    manager->ReserveRepeat(2, 12, "Noon", "Lunch", false, true, true);
    const LocalNotification sent = Notifier::Scheduled().at(0);
    EXPECT_EQ(std::tie(sent.repeat_interval_ms, sent.vibration_pattern, sent.light_color, sent.small_icon_color,
                       sent.large_icon, sent.ticker),
              std::tuple(86'400'000, "1000,1000", 0xFFFFFF, 0, "", "Lunch"));
}

TEST_F(Notifications, MessagesComeBackWhileTheGameIsInFront) {
    std::vector<std::string> pushed;
    manager->m_on_push.Add(
        [&](const std::string& text, bool local) { pushed.push_back((local ? "L " : "R ") + text); });
    manager->StartNotification();
    manager->ReserveOnce(5, 1, "", "back at 12:30", true, true, false, false);
    manager->ReserveOnce(6, 2, "", "in the background", true, true, false, false);
    Notifier::Push("news");
    StepSeconds(1.5);
    manager->SetActivityStatus(false);
    StepSeconds(1);
    EXPECT_THAT(pushed, ElementsAre("R news", "L back at 12:30"));
    EXPECT_TRUE(manager->completeLoad());
    EXPECT_THAT(log.all, testing::Contains(
                             testing::StartsWith("[AndNotification::OnUnregistered] : Register Fail with msg = ")));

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
        Restart();
        Brightness::Set(0.5f);
        DimmerAdapter::Open();
        DimmerAdapter::unconditionalChangeBrightness = unconditional;
        DimmerAdapter::ChangeBrightness(0.3f);
        Loop::Raise(AppEvent::FocusLost);
        EXPECT_EQ(Brightness::Get(), 0.5f);
        Brightness::Set(meanwhile);
        Loop::Raise(AppEvent::FocusGained);
        EXPECT_EQ(Brightness::Get(), expected);
    }
}

}  // namespace
