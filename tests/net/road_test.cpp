// The road that every request takes: answers, failures, retries and the ways out.
#include <snappy.h>

#include "core/schedule_mgr.h"
#include "net/account/account_requests.h"
#include "net/dormant/requests.h"
#include "platform/device/prefs.h"
#include "protocol/blob.h"
#include "protocol/login.h"
#include "protocol/publisher_chat.h"
#include "state/game_states.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr std::string_view PATH = BlobWriteRequest::PATH;

class Road : public GameTest {
protected:
    explicit Road(LocalGame::Setup setup = {}) : GameTest(std::move(setup)) { SignIn(); }

    // A request that notes how it ends, and answers how often its key has been written.
    Request<int64_t> Write(const std::string& key) {
        const Request<int64_t> request = Send(BlobWriteRequest{.key = key}, [](auto& reply) { return reply.revision; });
        request.Then([this, key](const Answer<int64_t>& answer) {
            events.push_back(answer ? Text::Fill("{0} {1}", key, *answer) : key + " failed");
        });
        return request;
    }
    // The dialog that has been asked for; there must be exactly one.
    OpenDialog TakeDialog() {
        Settle();
        EXPECT_EQ(dialogs.size(), 1u);
        TakeErrors();
        return std::exchange(dialogs, {}).at(0);
    }
    std::vector<std::string> TakeEvents() {
        Settle();
        return std::exchange(events, {});
    }
    static std::string Imported(int key) { return LocaleText(LocaleSheet::IMPORTED, key); }

    void RetriesAfter(std::string_view how, const std::string& answer) {
        SCOPED_TRACE(how);
        ASSERT_TRUE(local.Fail(PATH, how));
        const Request<int64_t> request = Write(std::string(how));
        const OpenDialog dialog = TakeDialog();
        EXPECT_EQ(dialog.message, Imported(30));
        EXPECT_TRUE(request.trouble.IsDone() && !request.IsDone());
        dialog.answer.Finish(true);
        EXPECT_THAT(TakeEvents(), ElementsAre(answer));
    }

    std::vector<std::string> events;
    std::optional<Request<>> cover;

private:
    HookLoan<NetHooks::cover_until> m_cover{[this](const Request<>& request) { cover = request; }};
    HookLoan<NetHooks::leave_for_lobby> m_lobby{[this] { events.push_back("lobby"); }};
    HookLoan<NetHooks::leave_for_login> m_login{[this] { events.push_back("login"); }};
};

TEST_F(Road, ARefusalGetsTheFallBackUnlessItIsTaken) {
    const auto refused = [&](auto handler) {
        game.Refuse(PATH, ResultCode::CONFLICT);
        Write("a").Then(handler);
        Settle();
        return std::exchange(untaken, {}).size() + TakeErrors().size();
    };
    EXPECT_EQ(refused([](const Outcome& answer) { EXPECT_EQ(answer.Code(), ResultCode::CONFLICT); }), 2u);
    EXPECT_EQ(refused([](const Outcome& answer) { EXPECT_FALSE(answer.Take(ResultCode::SHOP_CLOSED)); }), 2u);
    EXPECT_EQ(refused([](const Outcome& answer) { EXPECT_TRUE(answer.Take(ResultCode::CONFLICT)); }), 0u);
    EXPECT_EQ(refused([](const Outcome& answer) { answer.TakeCode(); }), 0u);
}

Routine TakeLate(Request<> request, ResultCode* code) {
    const Answer<> answer = co_await request;
    co_await Wait::Seconds(1);
    *code = answer.TakeCode();
}

TEST_F(Road, ARoutineMayTakeARefusalLaterButNotWhenItsOwnerIsGone) {
    ResultCode code = ResultCode::OK;
    auto owner = std::make_unique<Object>();
    game.Refuse("platform/resetmara", ResultCode::ALREADY_DONE_ERROR);
    Start(*owner, TakeLate(ReqResetMara(), &code));
    StepSeconds(2);
    EXPECT_EQ(code, ResultCode::ALREADY_DONE_ERROR);
    EXPECT_THAT(untaken, IsEmpty());

    game.Refuse("platform/resetmara", ResultCode::CONFLICT);
    Start(*owner, TakeLate(ReqResetMara(), &code));
    owner.reset();
    StepSeconds(2);
    EXPECT_THAT(untaken, ElementsAre(ResultCode::CONFLICT));
    EXPECT_THAT(TakeErrors(), ElementsAre("platform/resetmara was refused: CONFLICT"));
}

TEST_F(Road, AnErrorWhileApplyingEndsTheRequest) {
    EXPECT_FALSE(Await(Send(BlobWriteRequest(), [](auto&) { throw std::logic_error("Oops"); })));
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Oops")));
    EXPECT_THAT(dialogs, IsEmpty());
}

TEST_F(Road, NothingButTheLoginGoesOutBeforeIt) {
    GlobalApp::inst()->m_login_state = GlobalApp::LoginState::NONE;
    EXPECT_TRUE(Write("a").IsDone());
    EXPECT_THAT(TakeErrors(), ElementsAre("YOU're not login user!! PLZ Login First!!, method : api/blob/write"));
    EXPECT_EQ(Await(Send(LoginPlatformRequest())).Code(), ResultCode::EXPIRE_ERROR);
    EXPECT_TRUE(Await(Send(BlobReadRequest(), [](auto&) {}, [](auto&) {}, ServerType::AUTH_SERVER)));
    EXPECT_THAT(http.TakeRequests(), ElementsAre("kelv/login/platform", "api/blob/read"));
}

TEST_F(Road, TroubleOnTheWayIsRetried) {
    for (const std::string how : {"drop", "stall", "400", "500"}) RetriesAfter(how, how + " 1");
    // These have reached the server, which does no work twice.
    for (const std::string how : {"cut", "damage", "delay 16"}) RetriesAfter(how, how + " 1");
    local.server.compresses = true;
    RetriesAfter("damage", "damage 2");
    local.Fail(PATH, "delay 14");
    EXPECT_TRUE(Await(Write("slow")));
}

TEST_F(Road, TheFourthFailureOffersOnlyTheLogin) {
    Device::OverrideNetworkReachable(false);
    HttpReqMgr::inst()->m_b_auto_skip_network_error = true;
    EXPECT_TRUE(Write("a").trouble.IsDone());
    for (int retry = 0; retry < 3; ++retry) {
        const OpenDialog dialog = TakeDialog();
        EXPECT_TRUE(dialog.confirms_itself);
        dialog.answer.Finish(true);
    }
    const OpenDialog last = TakeDialog();
    EXPECT_EQ(last.message, Imported(32));
    EXPECT_FALSE(last.is_question || last.confirms_itself);
    last.answer.Finish(true);
    EXPECT_THAT(TakeEvents(), ElementsAre("a failed", "login"));
    EXPECT_THAT(untaken, IsEmpty());
}

TEST_F(Road, SomeStatusesLeadToTheLogin) {
    const std::pair<std::string, std::string> cases[] = {
        {"401", Imported(60)}, {"403", Imported(57)}, {"502", Imported(39)}, {"404", "UNKNOWN_ERROR : 404"}};
    for (const auto& [status, message] : cases) {
        SignIn();
        local.Fail(PATH, status);
        Write("a");
        const OpenDialog dialog = TakeDialog();
        EXPECT_EQ(dialog.message, message);
        EXPECT_TRUE(Kiln::ScheduleMgr::inst()->paused());
        Write("held");
        dialog.answer.Finish(true);
        EXPECT_THAT(TakeEvents(), ElementsAre("a failed", "held failed", "login"));
        EXPECT_EQ(http.TakeRequests().size(), 1u);
        EXPECT_EQ(GlobalApp::inst()->m_login_state, GlobalApp::LoginState::NONE);
        EXPECT_FALSE(Kiln::ScheduleMgr::inst()->paused());
    }
}

TEST_F(Road, TheServersOwnStatusesLeadToTheLobbyOrNowhereOnceThatIsLoaded) {
    for (const std::string how : {"991", "992 The gate is shut."}) {
        local.Fail(PATH, how);
        Write("early");
        const OpenDialog dialog = TakeDialog();
        EXPECT_FALSE(dialog.is_question);
        dialog.answer.Finish(true);
        EXPECT_THAT(TakeEvents(), ElementsAre("early failed", "login"));
        SignIn();
    }
    HttpReqMgr::inst()->m_b_req_full_lobby = true;
    local.Fail(PATH, "992 The gate is shut.");
    Write("a");
    OpenDialog dialog = TakeDialog();
    EXPECT_EQ(dialog.message, "The gate is shut.");
    Write("meanwhile");
    EXPECT_THAT(TakeEvents(), ElementsAre("meanwhile 1"));
    dialog.answer.Finish(false);
    EXPECT_THAT(TakeEvents(), ElementsAre("a failed"));

    local.Fail(PATH, "991");
    GameStates::Get().lobby.m_goto_content_type = GameData::ContentsType::ARENA;
    Write("b");
    dialog = TakeDialog();
    EXPECT_EQ(dialog.message, Imported(33));
    dialog.answer.Finish(true);
    EXPECT_THAT(TakeEvents(), ElementsAre("b failed", "lobby"));
    EXPECT_EQ(GameStates::Get().lobby.m_goto_content_type, GameData::ContentsType::NONE);
}

TEST_F(Road, OnlyTheFifthTooManyRequestsInARowIsTold) {
    const auto refuse = [&](int times) {
        for (int i = 0; i < times; ++i) {
            local.Fail(PATH, "429");
            EXPECT_EQ(Await(Write("a")).Code(), ResultCode::TEMPORARY_ERROR);
        }
    };
    refuse(4);
    Await(Write("a"));
    refuse(4);
    Settle();
    EXPECT_THAT(dialogs, IsEmpty());
    EXPECT_THAT(untaken, IsEmpty());
    events.clear();
    RetriesAfter("429", "429 1");
}

TEST_F(Road, FailuresOfTheIgnoredPathsShowNothing) {
    EXPECT_TRUE(Await(Send(BrightvaleChatForDummyRequest())).IsGivenUp());
    EXPECT_THAT(dialogs, IsEmpty());
    EXPECT_THAT(TakeErrors(), ElementsAre("The stand-in doesn't serve brightvale/chat/dummy."));
}

TEST_F(Road, OneRetryAnswersAllThatWaitInOrderAndOnce) {
    local.Fail(PATH, "drop");
    local.Fail(PATH, "500");
    Write("a");
    Write("b");
    const OpenDialog dialog = TakeDialog();
    Write("c");
    dialog.answer.Finish(true);
    Write("d");
    EXPECT_FALSE(cover->IsDone());
    EXPECT_THAT(TakeEvents(), ElementsAre("a 1", "b 1", "c 1", "d 1"));
    EXPECT_TRUE(cover->IsDone());
    EXPECT_THAT(dialogs, IsEmpty());
}

Routine WaitForEver() {
    co_await Wait::Until([] { return false; });
}

TEST_F(Road, TheLoginIsEnteredOnlyWhenAllOfTheOldSessionHasEnded) {
    std::optional<Request<>> sign_in;
    const HookLoan<NetHooks::leave_for_login> login([&] { sign_in = local.SignIn(); });
    const Request<> run = HttpReqMgr::inst()->Run(WaitForEver());
    Write("a");
    LocalData().m_b_snd_bgm = true;
    HttpReqMgr::inst()->GotoLogin();
    EXPECT_TRUE(run.IsDone() && run.Result().IsGivenUp());
    EXPECT_TRUE(Await(*sign_in));
    EXPECT_THAT(events, ElementsAre("a failed"));
    EXPECT_TRUE(LocalData().m_b_snd_bgm);
}

TEST_F(Road, TakesOnlyTheSnappyThatIsAnnouncedAndOfASoundLength) {
    std::string packed;
    snappy::Compress("hello", 5, &packed);
    HttpResponse response;
    const LocalServer server("http://other/", [&](const HttpRequest&) { return LocalReply{response}; });
    const auto ask = [&](int status, std::string compression, std::string body) {
        response = {status, "", {{"Comp", compression}}, body};
        return SendText("http://other/hello", "", [](const std::string&) { return true; });
    };
    EXPECT_EQ(*Await(ask(304, "s", packed)), "hello");
    EXPECT_EQ(*Await(ask(201, "S", packed)), packed);
    ask(200, "s", "\xff\xff\xff\xff\x0f");
    Settle();
    EXPECT_THAT(log.errors, Contains(HasSubstr("can't be unpacked")));
    EXPECT_EQ(TakeDialog().message, Imported(30));
}

TEST_F(Road, TheDevelopersLoginOpensAnotherUsersSession) {
    LocalData().m_n_recent_entrance_chapter_id = 5;
    game.Script<LoginGlobalRequest>({.userid = 9, .nick = "Ida"});
    EXPECT_EQ(*Await(ReqLogin("ida", "secret")), 9);
    EXPECT_EQ(Sent<LoginGlobalRequest>().version, "1.0.18");
    EXPECT_EQ(Player().m_user_info.userid, 9);
    EXPECT_EQ(Player().profile().nickname, "Ida");
    EXPECT_EQ(LocalData().m_n_recent_entrance_chapter_id, -1);
    EXPECT_EQ(Prefs::GetText("GAME_SERVER_URL"), http.Address());
}

class RoadOnSockets : public Road {
protected:
    RoadOnSockets() : Road({.reach = StandInServer::Reach::Sockets}) {}
};

TEST_F(RoadOnSockets, KeepsItsSessionAndRetries) {
    RetriesAfter("drop", "drop 1");
    RetriesAfter("cut", "cut 1");
    local.server.compresses = true;
    RetriesAfter("damage", "damage 1");

    Http::ClearCookies();
    Write("a");
    EXPECT_EQ(TakeDialog().message, Imported(60));
}

}  // namespace
