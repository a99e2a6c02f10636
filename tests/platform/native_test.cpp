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
    void OnLocalMessage(const std::string& text) { heard.push_back("local " + text); }
    void OnUnregistered() { heard.push_back("unregistered"); }
    // Left out of the list below on purpose, so that a message to it must fail.
    void NotListed() { heard.push_back("not listed"); }

    std::vector<std::string> heard;
};
REGISTER_COMPONENT(NativeEar);

NATIVE_OPERATION(NativeEar, OnMessage);
NATIVE_OPERATION(NativeEar, OnLocalMessage);
NATIVE_OPERATION(NativeEar, OnUnregistered);

class Native : public PlatformTest {
protected:
    // Lets the time pass, then hands over what was heard and leaves the list empty for the next
    // call.
    std::vector<std::string> HeardAfter(double seconds) {
        StepSeconds(seconds);
        return std::exchange(ear->heard, {});
    }

    // Messages are addressed by this node name.
    Ref<NativeEar> ear = Node::Create("ear")->Add<NativeEar>();
};

TEST_F(Native, MessagesReachOnlyListedOperationsAndOnlyInTheNextFrame) {
    // The sending thread has ended before anything is checked, so an empty list means the message
    // is waiting for the frame, not for the thread.
    std::thread(NativeMessages::Send, "ear", "OnMessage", "hello").join();
    NativeMessages::Send("ear", "NotListed");
    NativeMessages::Send("nobody", "OnMessage");
    EXPECT_THAT(ear->heard, ElementsAre());
    EXPECT_THAT(HeardAfter(FRAME_SECONDS), ElementsAre("hello"));
    // One error for the operation that is not listed and one for the unknown node.
    EXPECT_EQ(TakeErrors().size(), 2u);
}

TEST_F(Native, NotificationsAreToldInTheGameOrShown) {
    // Pushed before Start, so it never reaches the ear.
    Notifier::Push("too early");
    Notifier::Start("ear");
    Notifier::SetForeground(true);
    Notifier::Push("pushed");
    const TimeSpan second = TimeSpan::FromSeconds(1);
    Notifier::Schedule({.id = 1, .delay = second, .message = "replaced", .in_game = true});
    // Takes the place of the entry with the same id. It is due after 1 second and then every 2, so
    // at 1 and 3.
    Notifier::Schedule(
        {.id = 1, .delay = second, .repeat_interval = second + second, .message = "back", .in_game = true});
    Notifier::Schedule({.id = 2, .delay = second, .message = "not in the game"});
    Notifier::Schedule({.id = 3, .delay = second, .message = "at night", .in_game = true, .at_night = true});
    // Removes the entry with id 3 before it is due.
    Notifier::CancelNight();

    EXPECT_THAT(HeardAfter(0.9), ElementsAre("unregistered", "pushed"));
    // At 1.1 seconds the first entry is told in the game. The second is not meant for the game, so
    // it is shown by the device even though the game is in front.
    EXPECT_THAT(HeardAfter(0.2), ElementsAre("local back"));
    EXPECT_THAT(Notifier::Shown(), ElementsAre(Field(&LocalNotification::id, 2)));

    Notifier::SetForeground(false);
    // At 3.1 seconds the repeat has come due, but in the background it is shown instead of told.
    // It stays scheduled because it repeats.
    EXPECT_THAT(HeardAfter(2), ElementsAre());
    EXPECT_THAT(Notifier::Shown(), ElementsAre(Field(&LocalNotification::id, 1), Field(&LocalNotification::id, 2)));
    EXPECT_THAT(Notifier::Scheduled(), ElementsAre(Field(&LocalNotification::id, 1)));
}

TEST_F(Native, SignInAlwaysAnswers) {
    // A counterpart that throws must still lead to a finished job with a failed result; the error
    // is reported once.
    SignIn::SetCounterpart(SignInService::GooglePlay, [](bool) -> SignInResult { throw std::runtime_error("broken"); });
    for (const SignInService service : ValuesOf<SignInService>()) {
        const Job<SignInResult> job = SignIn::Begin(service, true);
        Step();
        ASSERT_TRUE(job.IsDone());
        // Only the guest sign-in succeeds here, with the device identifier as its token.
        EXPECT_EQ(job.Result().success, service == SignInService::Guest);
        // An error text is present exactly when the sign-in failed.
        EXPECT_EQ(job.Result().error.empty(), job.Result().success);
        EXPECT_EQ(SignIn::Token(service), job.Result().success ? Device::Identifier() : "");
        // Also called after a failed sign-in, where the token is empty already and stays so.
        SignIn::SignOut(service);
        EXPECT_EQ(SignIn::Token(service), "");
    }
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Native, TheBrowserTakesWebAndStoreAddressesOnly) {
    std::vector<std::string> opened;
    Browser::OnOpen().Add([&](const std::string& address) { opened.push_back(address); });
    // The scheme is matched without regard to case. Local files, scripts, and texts that look like
    // a command option or a path are refused, each with an error of its own.
    for (const char* address :
         {"HTTPS://a/", "market://details", "file:///bin/sh", "javascript:x", "--help", "/tmp/x"}) {
        Browser::Open(address);
    }
    EXPECT_THAT(opened, ElementsAre("HTTPS://a/", "market://details"));
    EXPECT_EQ(TakeErrors().size(), 4u);
}

}  // namespace
