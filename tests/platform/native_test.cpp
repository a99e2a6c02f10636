// The doors to the device's own services.

#include <gmock/gmock.h>

#include "platform/native/browser.h"
#include "platform/native/native_messages.h"
#include "platform/native/notifier.h"
#include "platform/native/sign_in.h"
#include "tests/support/platform_test.h"

namespace {

using testing::ElementsAre;
using testing::Field;

class NativeEar : public Component {
public:
    COMPONENT(NativeEar, Component);

    void OnMessage(const std::string& text) { heard.push_back(text); }
    void OnUnregistered() { heard.push_back("unregistered"); }
    void NotListed() { heard.push_back("not listed"); }

    std::vector<std::string> heard;
};
REGISTER_COMPONENT(NativeEar);

NATIVE_OPERATION(NativeEar, OnMessage);
NATIVE_OPERATION(NativeEar, OnUnregistered);

class Native : public PlatformTest {
protected:
    std::vector<std::string> HeardAfter(double seconds) {
        StepSeconds(seconds);
        return std::exchange(ear->heard, {});
    }

    static void Schedule(int id, std::string callback_data, bool repeat = false) {
        LocalNotification notification;
        notification.id = id;
        notification.delay_ms = 1000;
        notification.repeat = repeat;
        notification.repeat_interval_ms = 2000;
        notification.callback_data = std::move(callback_data);
        Notifier::Schedule(notification);
    }

    Ref<NativeEar> ear = Node::Create("ear")->Add<NativeEar>();
};

TEST_F(Native, MessagesReachOnlyListedOperationsAndOnlyInTheNextFrame) {
    std::thread(NativeMessages::Send, "ear", "OnMessage", "hello").join();
    NativeMessages::Send("ear", "NotListed");
    NativeMessages::Send("nobody", "OnMessage");
    EXPECT_THAT(ear->heard, ElementsAre());
    EXPECT_THAT(HeardAfter(FRAME_SECONDS), ElementsAre("hello"));
    EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(Native, NotificationsAreToldInTheGameOrShown) {
    Notifier::Push("too early");
    Notifier::Start("ear");
    Notifier::SetForeground(true);
    Notifier::Push("pushed");
    Schedule(1, "ear:OnMessage:replaced:1:0");
    Schedule(1, "ear:OnMessage:Back at 12:00:1:0", true);
    Schedule(2, "ear:OnMessage:not in the game:0:0");
    Schedule(3, "ear:OnMessage:at night:1:1");
    Notifier::CancelNight();

    EXPECT_THAT(HeardAfter(0.9), ElementsAre("unregistered", "pushed"));
    EXPECT_THAT(HeardAfter(0.2), ElementsAre("Back at 12:00"));
    EXPECT_THAT(Notifier::Shown(), ElementsAre(Field(&LocalNotification::id, 2)));

    Notifier::CancelShown();
    Notifier::SetForeground(false);
    EXPECT_THAT(HeardAfter(2), ElementsAre());
    EXPECT_THAT(Notifier::Shown(), ElementsAre(Field(&LocalNotification::id, 1)));
    EXPECT_THAT(Notifier::Scheduled(), ElementsAre(Field(&LocalNotification::id, 1)));
}

TEST_F(Native, SignInAlwaysAnswers) {
    SignIn::SetCounterpart(SignInService::GooglePlay, [](bool) -> SignInResult { throw std::runtime_error("broken"); });
    for (const SignInService service : ValuesOf<SignInService>()) {
        const Job<SignInResult> job = SignIn::Begin(service, true);
        Step();
        ASSERT_TRUE(job.IsDone());
        EXPECT_EQ(job.Result().success, service == SignInService::Guest);
        EXPECT_EQ(job.Result().error.empty(), job.Result().success);
        EXPECT_EQ(SignIn::Token(service), job.Result().success ? Device::Identifier() : "");
        SignIn::SignOut(service);
        EXPECT_EQ(SignIn::Token(service), "");
    }
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Native, TheBrowserTakesWebAndStoreAddressesOnly) {
    std::vector<std::string> opened;
    Browser::OnOpen().Add([&](const std::string& address) { opened.push_back(address); });
    for (const char* address :
         {"HTTPS://a/", "market://details", "file:///bin/sh", "javascript:x", "--help", "/tmp/x"}) {
        Browser::Open(address);
    }
    EXPECT_THAT(opened, ElementsAre("HTTPS://a/", "market://details"));
    EXPECT_EQ(TakeErrors().size(), 4u);
}

}  // namespace
