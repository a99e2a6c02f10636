#include "base/log.h"

#include <gmock/gmock.h>

#include "tests/support/log_capture.h"

namespace {

TEST(Log, AnEntryMadeInsideAListenerIsNotAnnounced) {
    const Log::Listener chatty([](const Log::Entry&) { Log::Error("inner"); });
    const LogCapture log;
    Log::Error("no bundle {0}", "atl_ui");
    Log::Info("{{as it stands}}");
    EXPECT_THAT(log.all, testing::ElementsAre("no bundle atl_ui", "{{as it stands}}"));
}

TEST(Log, AListenerMayRemoveTheNextOneOrFail) {
    std::optional<Log::Listener> second;
    const Log::Listener first([&](const Log::Entry&) {
        second.reset();
        throw std::runtime_error("broken");
    });
    second.emplace([](const Log::Entry&) { ADD_FAILURE(); });
    const LogCapture log;
    Log::Warning("heard");
    EXPECT_THAT(log.all, testing::ElementsAre("heard"));
}

TEST(Log, AddressesLoseTheirPasswords) {
    const std::pair<const char*, const char*> cases[] = {
        {"The reply of https://me:p@ss word@a.org:80/x@y can't be read",
         "The reply of https://a.org:80/x@y can't be read"},
        {"from http://me:secret@a.org?q=b@c to http://you:secret@b.org", "from http://a.org?q=b@c to http://b.org"},
        {"http://a.org\nme@b.org", "http://a.org\nme@b.org"},
        {"://", "://"},
    };
    const LogCapture log;
    for (const auto& [message, expected] : cases) {
        Log::Info(message);
        EXPECT_EQ(log.all.back(), expected);
    }
}

}  // namespace
