// The bootstrap reply, tokens, and the services that a desktop doesn't have.
#include <gmock/gmock.h>

#include "base/base64.h"
#include "base/utility_time.h"
#include "flow/account/id_token.h"
#include "flow/account/platform_mgr.h"
#include "flow/door.h"
#include "flow/dormant/publisher_services.h"
#include "flow/dormant/score_board_adapter.h"
#include "platform/native/sign_in.h"
#include "protocol/result_codes.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"

namespace {

using enum PlatformServiceType;

std::string TokenThatExpiresAt(int64_t time) {
    std::string payload = Base64::Encode(Text::Fill(R"({"exp":{0},"sub":"???>>>"})", time));
    payload = Text::Replace(Text::Replace(Text::Replace(payload, "+", "-"), "/", "_"), "=", "");
    return "head." + payload + ".signature";
}

TEST(AddressInfos, KeepTheReplysOrderAndSkipWhatIsBadOrDouble) {
    const LogCapture log;
    const auto entry = [](const char* country, const char* more = "") {
        return Text::Fill(R"({"country":"{0}","needUpdate":false,"isMaintenance":true,)"
                          R"("patchAddress":"p","gameAddress":"g/","authAddress":"a/"{1}})",
                          country, more);
    };
    const std::vector<AddressInfo> infos =
        ParseAddressInfos(Text::Fill(R"({"infos":[{0},{1},{"country":"US"},7,{2},{3}]})", entry("JP"), entry("Mars"),
                                     entry("KR", R"(,"maybeDoneAt":"86400","isReview":true)"), entry("JP")));
    ASSERT_EQ(infos.size(), 2u);
    EXPECT_EQ(log.errors, std::vector<std::string>{"The bootstrap reply has 4 bad or double entries"});
    EXPECT_TRUE(infos[0].country == Country::JP && infos[0].m_b_maintenance && !infos[0].m_b_review);
    EXPECT_EQ(infos[0].m_maybe_done_at, DateTime(1970, 1, 1));
    EXPECT_TRUE(infos[1].country == Country::KR && infos[1].m_b_review);
    EXPECT_EQ(infos[1].m_maybe_done_at, DateTime(1970, 1, 2));
}

TEST(IdToken, HoldsThroughItsLastSecondAndNeverReachesTheLog) {
    const LogCapture log;
    EXPECT_TRUE(IsIdTokenValid(TokenThatExpiresAt(1000), 1000));
    EXPECT_FALSE(IsIdTokenValid(TokenThatExpiresAt(1000), 1001));
    for (const char* bad : {"", "secret.two", "secret.12345.three", "secret.bm8.three"}) {
        EXPECT_FALSE(IsIdTokenValid(bad, 0)) << bad;
    }
    EXPECT_THAT(log.errors,
                testing::ElementsAre("Token must consist from 3 delimited by dot parts", "Illegal base64url string!"));
}

// A client on a device that has Google Play Games.
class Services : public testing::Test {
protected:
    Services() {
        player.on_launch.Add([this] {
            SignIn::SetCounterpart(SignInService::GooglePlay, [this](bool silent) {
                silences.push_back(silent);
                return google;
            });
        });
    }

    Flow::LinkResult Link() {
        const Job<Flow::LinkResult> link = Flow::LinkAccount(GooglePlay);
        EXPECT_TRUE(player.RunUntil([&] { return link.IsDone(); }, 20));
        return link.Result();
    }

    Driver player;
    SignInResult google{.success = true, .token = TokenThatExpiresAt(INT32_MAX)};
    std::vector<bool> silences;
};

TEST_F(Services, ALinkedGuestIsSignedInSilentlyUntilTheLogOut) {
    player.Enter("novice");
    const int64_t user = PlatformMgr::inst()->userId();
    EXPECT_TRUE(Flow::IsGuestAccount());

    player.Fail("link", "LINK_ALREADY_USED");
    EXPECT_EQ(Link().server, ResultCode::LINK_ALREADY_USED);
    EXPECT_TRUE(Flow::IsGuestAccount());
    EXPECT_EQ(Link().server, ResultCode::OK);
    EXPECT_EQ(Link().sign_in, AuthCode::LINKED_PLATFORM_ACCOUNT);
    EXPECT_EQ(player.TimesSent("link"), 2);
    EXPECT_EQ(Prefs::GetText("AutoLogin"), "KR|GooglePlay");
    EXPECT_EQ(PlatformMgr::inst()->auth.UnLinkAccount(GooglePlay).nresult, AuthCode::NOT_ENOUGH_MULTI_ACCOUNT);

    player.Play("start \n expect tap btn_touch \n expect sent auth/google \n expect sent auth/guest times 1");
    EXPECT_THAT(silences, testing::ElementsAre(false, false, true));
    EXPECT_EQ(PlatformMgr::inst()->userId(), user);
    EXPECT_FALSE(Flow::IsGuestAccount());

    player.Play("tap btn_exit \n start \n expect tap btn_guest");
    EXPECT_EQ(silences.size(), 3u);
    player.Finish();
}

TEST_F(Services, ASilentLoginIsOnlyForItsCountryAndIsTriedOnce) {
    player.Play("start novice");
    for (const char* stored : {"US|GooglePlay", "KR|None", "KR|Pigeon", "KR|AppleGameCenter", "KR"}) {
        Prefs::SetText("AutoLogin", stored);
        EXPECT_FALSE(PlatformMgr::inst()->AutoLogin()) << stored;
        EXPECT_EQ(Prefs::GetText("AutoLogin"), stored);
    }
    Prefs::SetText("AutoLogin", "KR|GooglePlay");
    google = {.error = "Authentication canceled"};
    player.Play("start \n expect panel TITLE \n expect tap btn_guest \n start");
    EXPECT_THAT(silences, testing::ElementsAre(true));
    player.Finish();
}

TEST_F(Services, ATokenThatIsOfNoUseEndsInTheQuestionToRetry) {
    player.Play("start novice");
    for (const std::string& token : {TokenThatExpiresAt(5), std::string()}) {
        google.token = token;
        player.Play("tap btn_google \n expect text \"could not be signed in\" \n tap btn_cancel");
        EXPECT_FALSE(Flow::IsSignedIn(GooglePlay));
    }
    EXPECT_EQ(player.TimesSent("auth/google"), 0);
    player.Finish();
}

TEST_F(Services, ATokenThatComesLateIsVerifiedOnce) {
    player.Play("start novice");
    const std::string token = std::exchange(google.token, {});
    player.Play("hastily tap btn_google \n wait 3 \n expect no sent auth/google");
    google.token = token;
    SignIn::Begin(SignInService::GooglePlay, true);
    player.Play("expect tap btn_touch \n expect sent auth/google times 1");
    player.Finish();
}

TEST_F(Services, TheScoreBoardsWantASignIn) {
    using namespace Larch::Auth::ScoreBoard;
    struct Boards : Service {
        Job<bool> ReportProgress(const std::string&, double percentage) override {
            reported.push_back(percentage);
            const Job<bool> job;
            job.Finish(true);
            return job;
        }
        std::vector<double> reported;
    } boards;

    player.Enter("novice");
    ScoreBoardAdapter adapter(PlatformMgr::inst()->auth, boards);
    EXPECT_EQ(adapter.UnlockAchievement("first", true).Result().msg, "Login First");
    Link();
    EXPECT_EQ(adapter.UnlockAchievement("first", false).Result().nresult, Code::SUCCESS);
    EXPECT_THAT(boards.reported, testing::ElementsAre(0));
    EXPECT_EQ(adapter.UpdateLeaderBoard("best", 1).Result().nresult, Code::UNKNOWN_ERROR);
    EXPECT_EQ(adapter.LoadAchievementData().Result().nresult, Code::EMPTY);
}

// Nothing in this client calls them.
TEST(PublisherServices, SendWhatTheyAreGivenAndHandOnAnyReply) {
    using namespace protos;
    Driver player;
    player.Enter("novice");
    const auto expect = [&]<class Message>(const Message& sent, const Request<typename Message::Response>& request) {
        EXPECT_TRUE(player.RunUntil([&] { return request.IsDone(); }, 5)) << Message::PATH;
        EXPECT_EQ(request.Result()->result, ResultCode::EXPIRE_ERROR) << Message::PATH;
        EXPECT_THAT(player.local.server.game.Received(Message::PATH), testing::ElementsAre(ToWire(sent)));
    };
    for (const std::string_view path :
         {BrightvaleChatAuthRequest::PATH, BrightvaleChatForDummyRequest::PATH, BrightvaleChatWhisperRequest::PATH,
          BrightvaleChatChannelRequest::PATH, BrightvaleChatMoveRequest::PATH, BrightvaleChatJoinRequest::PATH,
          BrightvaleChatLeaveRequest::PATH, BrightvaleNoticeListRequest::PATH, BrightvaleInstallRequest::PATH}) {
        player.local.server.game.Refuse(path, ResultCode::EXPIRE_ERROR);
    }
    expect(BrightvaleChatAuthRequest{.nid_token = "a", .nickname = "b"}, Publisher::BHReqChatAuth("a", "b"));
    expect(BrightvaleChatForDummyRequest(), Publisher::BHReqChatAuthDummy());
    expect(BrightvaleChatWhisperRequest{.nid = "a", .msg = "b"}, Publisher::BHReqChatWhisper("a", "b"));
    expect(BrightvaleChatChannelRequest{.msg = "a", .channel = "c", .raw_msg = "b"},
           Publisher::BHReqChatChannel("a", "b", "c"));
    expect(BrightvaleChatMoveRequest{.channel_from = "a", .channel_to = "b"},
           Publisher::BHReqChatMoveChannel("a", "b"));
    expect(BrightvaleChatJoinRequest{.channel = "a"}, Publisher::BHReqChatJoinChannel("a"));
    expect(BrightvaleChatLeaveRequest{.channel = "a"}, Publisher::BHReqChatLeaveChannel("a"));
    expect(BrightvaleNoticeListRequest{.os = "b", .lang = "a"}, Publisher::BHReqNoticeList("a", "b"));
    expect(BrightvaleInstallRequest(), Publisher::BHReqInstall());
    player.Finish();
}

}  // namespace
