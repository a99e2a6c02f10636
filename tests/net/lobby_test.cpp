// From the login to the lobby, against the stand-in.
#include "base/locale_ruler.h"
#include "base/record_json.h"
#include "base/record_tools.h"
#include "base/utility_time.h"
#include "net/account/account_requests.h"
#include "net/account/blob_requests.h"
#include "net/dormant/requests.h"
#include "net/lobby/lobby_requests.h"
#include "net/social/mail_requests.h"
#include "platform/native/notifier.h"
#include "protocol/attendance.h"
#include "state/progress/content_open.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using testing::_;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

class Lobby : public GameTest {
protected:
    using GameTest::GameTest;

    static PartyInfo& Party(PartyType type, int index = 0) { return Player().parties.GetPartyInfo(type, index); }
    // The place is the present number of members, so characters line up in the order in which they
    // join.
    static void Join(PartyInfo& party, int64_t id) {
        party.JoinParty(Player().roster.Find(id), {0, party.GetPartyCharCount()});
        party.Validation();
    }
    void ExpectAgreement() {
        EXPECT_THAT(local.Differences(), IsEmpty());
        EXPECT_EQ(Player().stamina().value(), game.Player().stamina.val);
        EXPECT_EQ(Player().m_inven_revision, game.Player().revision);
        EXPECT_EQ(Player().profile().nickname, game.Player().profile.nickname);
    }
};

TEST_F(Lobby, EveryAccountArrivesWholePlainOrCompressed) {
    // Each account is tried both ways, since a compressed reply must give the same state as a
    // plain one.
    for (const bool compresses : {false, true}) {
        local.server.compresses = compresses;
        for (const auto& [account, last_stage] : {std::pair{"new", 1}, {"novice", 2}, {"veteran", 10}}) {
            SCOPED_TRACE(account);
            SignIn(account);
            EXPECT_TRUE(Await(local.FetchLobby()));
            ExpectAgreement();
            EXPECT_EQ(Player().m_dungeons.m_n_last_dungeon_stage_id, last_stage);
            // The veteran's last stage, 10, opens the rune dungeon; 1 and 2 do not.
            EXPECT_EQ(CheckContentOpen(GameData::ContentsType::RUNE_DUNGEON), last_stage == 10);
            EXPECT_EQ(Player().m_save_points.CheckTutorial(GameData::TutorialType::ARTIFACT_RECYCLE), last_stage > 1);
            EXPECT_FALSE(CheckEventDungeonEmpty());
            // The blobs are read after the lobby's reply, and the event requests come last. Taking
            // the list also empties it for the next account.
            EXPECT_THAT(http.TakeRequests(), ElementsAre("api/tutorial/info", "api/lobby", "api/blob/read",
                                                         "api/event/mission/info", "api/event/openfestival/info",
                                                         "api/event/shop/package/info", "api/event/shop/hotdeal/info"));
        }
    }
}

TEST_F(Lobby, TheCachedListsLastUntilTheRevisionMoves) {
    EnterLobby("veteran");
    Join(Party(PartyType::NORMAL_DUNGEON), 2);
    Player().parties.AddRemoteSaveParty(PartyType::NORMAL_DUNGEON);
    // Only a list that is not rebuilt can keep this.
    Player().roster.Find(3)->m_b_lock = true;
    RestartClient();
    EnterLobby();
    // Being told of character 3 is the wanted result here: the lock was set in the client alone,
    // so it shows that the lists came from the cache.
    EXPECT_THAT(local.Differences(), ElementsAre(HasSubstr("character 3")));
    EXPECT_THAT(Party(PartyType::NORMAL_DUNGEON).MemberIds(), ElementsAre(2));

    // The edit moves the server's revision. The lists are then built anew and the false lock
    // disappears, but the saved party must remain.
    game.Edit("rune 11");
    RestartClient();
    EnterLobby();
    ExpectAgreement();
    EXPECT_THAT(Party(PartyType::NORMAL_DUNGEON).MemberIds(), ElementsAre(2));
    // After a rebuild only the rune that was not there before may count as new.
    EXPECT_EQ(std::ranges::count_if(Player().runes.m_l_own_rune, [](auto& rune) { return rune->m_b_is_new; }), 1);
}

TEST_F(Lobby, WhatAnotherDeviceHasWonArrivesWithTheNextStart) {
    EnterLobby("new");
    game.Edit("character 3");
    // This reply's revision already counts character 3, which the client has never been sent.
    // Taking that revision as proof of complete lists would lose the character at the next start.
    EXPECT_TRUE(Await(ReqMailReceive(MailType::Normal, {1})));
    RestartClient();
    EnterLobby();
    ExpectAgreement();
}

// Neither moves the revision, so a client that is killed may keep the wrong ones.
TEST_F(Lobby, TheReplyDecidesWhoIsAwayAndWhatIsWornAlsoInCachedLists) {
    SignIn("veteran");
    game.Edit("give SKIN:501 1");
    EnterLobby();
    // The skin and the exploring flag are set in the client only, so the server knows of neither
    // and its reply has to win.
    Player().skins.ApplySkin(1, 501, false);
    Player().roster.FindByNumber(1)->m_b_explore = true;
    RestartClient();
    EnterLobby();
    EXPECT_EQ(Player().skins.WornBy(1), 0);
    EXPECT_EQ(Player().roster.FindByNumber(1)->m_n_applied_skin_id, 0);
    EXPECT_FALSE(Player().roster.FindByNumber(1)->m_b_explore);
}

TEST_F(Lobby, APresetComesBackUnderItsKeyAndADamagedOneIsSkipped) {
    EnterLobby("novice");
    PartyInfo& preset = Party(PartyType::PRESET, 3);
    preset.m_name = "Hedge cutters";
    Join(preset, 3);
    Join(preset, 1);
    // JSON that breaks off in the middle must cost only preset 2 and an error in the log, not the
    // login.
    Await(ReqBlobWriteWithString(PresetKey(2), "{\"m_party_name"));
    // Preset 3 is written under the key of 5. The key decides where it comes back, and 3 is empty
    // because nothing was written under its own key.
    Await(ReqBlobWriteWithString(PresetKey(5), ToJson(preset.GetRemotePartyInfo())));

    EnterLobby();
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("The preset 2 can't be read")));
    EXPECT_THAT(Party(PartyType::PRESET, 3).MemberIds(), IsEmpty());
    EXPECT_THAT(Party(PartyType::PRESET, 5).MemberIds(), ElementsAre(3, 1));
    EXPECT_EQ(Party(PartyType::PRESET, 5).m_name, "Hedge cutters");
}

TEST_F(Lobby, AttendancePaysOnceAGameDay) {
    EnterLobby("novice");
    // 7.9 hours are still the same game day, and the 0.2 after them cross its end.
    local.Skip(7.9);
    EXPECT_EQ(Await(ReqAttendance()).Code(), ResultCode::ATTENDANCE_ALREADY);
    local.Skip(0.2);
    EnterLobby();
    EXPECT_TRUE(UtilityTime::CheckDaysOver(Player().m_attendance.m_n_attend_last_date));
    const int64_t revision = game.Player().revision;
    EXPECT_TRUE(Await(ReqAttendance()));
    EXPECT_EQ(Player().m_attendance.m_n_attend_day, 2);
    EXPECT_GE(Player().m_inven_revision, revision);
    EXPECT_EQ(Await(ReqAttendance()).Code(), ResultCode::ATTENDANCE_ALREADY);
    ExpectAgreement();
}

TEST_F(Lobby, TheClientsClockIsNeverAheadOfTheRules) {
    // Skip counts in hours, so a tenth of a second is 0.1 / 3600.
    constexpr double TENTH_OF_A_SECOND = 0.1 / 3600;
    EnterLobby("novice");
    // Each reply arrives at another fraction of a second and is then followed for a whole second.
    // A client that rounds the server's time up would be ahead in some of these steps.
    for (int told = 0; told < 10; ++told) {
        local.Skip(TENTH_OF_A_SECOND);
        EXPECT_TRUE(Await(RequestLobbyQuick()));
        for (int later = 0; later < 10; ++later) {
            EXPECT_LE(UtilityTime::curUnixTime(), UtilityTime::ConvertToUnixTimestamp(local.Now()));
            local.Skip(TENTH_OF_A_SECOND);
        }
    }
}

TEST_F(Lobby, AClockThatWasSetBackTakesNothingAndKeepsNobodyWaiting) {
    EnterLobby("veteran");
    game.Edit("have STAMINA:0 40");
    // The clock goes back a whole day. Stamina must not shrink for the negative time, and the next
    // point must come six minutes later and not after the lost day.
    local.Skip(-24);
    EnterLobby();
    ExpectAgreement();
    EXPECT_EQ(Player().stamina().value(), 40);
    local.Skip(0.1);
    EXPECT_EQ(Player().stamina().value(), 41);
    local.Skip(24);
    EnterLobby();
    EXPECT_TRUE(UtilityTime::CheckDaysOver(Player().m_attendance.m_n_attend_last_date));
}

TEST_F(Lobby, MealsAreRemindedOfUnlessThePlayerObjects) {
    // Collected in a map, so the reminders are compared in the order of their ids.
    const auto reminders = [] {
        std::map<int, std::string> titles;
        for (const LocalNotification& meal : Notifier::Scheduled()) titles[meal.id] = meal.title;
        return titles;
    };
    const auto travel = [](const char* zone) {
        // The C library reads TZ again only when tzset is called.
        setenv("TZ", zone, 1);
        tzset();
    };
    // The same moment anywhere: lunch is at noon by the lobby's clock.
    travel("UTC0");
    EnterLobby("novice");
    const double abroad = Notifier::Scheduled().at(1).delay.TotalSeconds();
    // POSIX zones count westwards, so this one lies nine hours east of UTC. The delay until lunch
    // must stay the same within a minute.
    travel("UTC-9");
    EnterLobby();
    EXPECT_NEAR(Notifier::Scheduled().at(1).delay.TotalSeconds(), abroad, 60);
    EXPECT_THAT(reminders(), ElementsAre(Pair(1, LocaleText(LocaleSheet::UI_TEXT, 101)), Pair(2, _), Pair(3, _),
                                         Pair(4, LocaleText(LocaleSheet::UI_TEXT, 107))));
    LocalData().m_b_not_push_remote_night = true;
    LocalData().Save();
    EnterLobby();
    // The objection to pushes at night removes reminder 4 alone, while the one to stamina pushes
    // removes them all.
    EXPECT_THAT(reminders(), ElementsAre(Pair(1, _), Pair(2, _), Pair(3, _)));
    LocalData().m_b_not_push_stamina = true;
    LocalData().Save();
    EnterLobby();
    EXPECT_THAT(reminders(), IsEmpty());
    travel("");
}

TEST_F(Lobby, WaitingMailIsToldWithoutTouchingTheMailbox) {
    EnterLobby("novice");
    // The whole player is written out before and after, so any field that the mail check touches
    // would show.
    const std::string before = Dump(Player());
    for (const auto& [normal, permanent] : {std::pair{0, 0}, {1, 0}, {0, 1}}) {
        game.Script<LobbyRequest>({.news = News{.normal = normal, .permanent = permanent}, .now = Timestamp()});
        EXPECT_EQ(*Await(ReqCheckMail()), normal + permanent > 0);
    }
    EXPECT_EQ(Dump(Player()), before);
}

TEST_F(Lobby, AReplyNeedsItsFixedRecordsAndNothingElse) {
    SignIn();
    const LobbyResponse whole{.profile = protos::UserProfile(),
                              .wallet = Wallet(),
                              .stamina = Stamina(),
                              .now = Timestamp{.seconds = 1'800'000'000}};
    // The plus turns each lambda into a plain function pointer. Without it the two have different
    // types and can't share one list.
    for (const auto drop :
         {+[](LobbyResponse& reply) { reply.now.reset(); }, +[](LobbyResponse& reply) { reply.profile.reset(); }}) {
        LobbyResponse lacking = whole;
        drop(lacking);
        // The lacking reply is used up first, and the whole one waits for the retry.
        game.Script<LobbyRequest>(lacking);
        game.Script<LobbyRequest>(whole);
        const Request<> lobby = RequestLobby();
        Settle();
        EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("CutOff")));
        // Nothing of a lacking reply may be taken over, not even the records that did arrive.
        EXPECT_EQ(Player().profile().level, 0);
        // Confirming the dialog sends the request again. The list is emptied so that the second
        // round finds its own dialog at the front.
        std::exchange(dialogs, {}).at(0).answer.Finish(true);
        EXPECT_TRUE(Await(lobby));
    }
    EXPECT_NEAR(UtilityTime::curUnixTime(), 1'800'000'000, 2);
}

// The retry sends the old request, while the revision is in doubt already.
TEST_F(Lobby, ALostReplyCostsNoneOfTheCachedLists) {
    EnterLobby("veteran");
    RestartClient();
    SignIn();
    local.Fail("api/lobby", "cut");
    const Request<> lobby = local.FetchLobby();
    Settle();
    TakeErrors();
    dialogs.at(0).answer.Finish(true);
    EXPECT_TRUE(Await(lobby));
    ExpectAgreement();
    // A second restart is needed to see that the lists saved after the lost reply are right as
    // well.
    RestartClient();
    EnterLobby();
    ExpectAgreement();
}

TEST_F(Lobby, CachedListsThatFailTheLoginAreFetchedAnew) {
    EnterLobby("veteran");
    Join(Party(PartyType::NORMAL_DUNGEON), 2);
    Player().parties.AddRemoteSaveParty(PartyType::NORMAL_DUNGEON);
    // Character 3 is spoilt in the cached list, so the login can't use that list. The party saved
    // beside it must survive all the same.
    Player().roster.Find(3)->m_arr_basic_stat.clear();
    RestartClient();
    EnterLobby();
    TakeErrors();
    ExpectAgreement();
    EXPECT_THAT(Party(PartyType::NORMAL_DUNGEON).MemberIds(), ElementsAre(2));
}

TEST_F(Lobby, ARefusedReplyLeadsToTheLogin) {
    SignIn();
    game.Refuse("api/lobby", ResultCode::TEMPORARY_ERROR);
    RequestLobby();
    Settle();
    EXPECT_THAT(untaken, IsEmpty());
    // A refused lobby must not leave the client thinking that a full one is still under way.
    EXPECT_FALSE(HttpReqMgr::inst()->m_b_req_full_lobby);
    ASSERT_EQ(dialogs.size(), 1u);
    dialogs[0].answer.Finish(true);
    EXPECT_EQ(GlobalApp::inst()->m_login_state, GlobalApp::LoginState::NONE);
}

TEST_F(Lobby, LeavingDuringTheEventProcessEndsTheRequest) {
    SignIn();
    // The lobby itself has arrived by now, and it is a later event request that loses the session.
    local.Fail("api/event/openfestival/info", "401");
    const Request<> lobby = RequestLobby();
    Settle();
    // Clears what was sent so far, so that the last check sees only what follows the dialog's
    // answer.
    http.TakeRequests();
    dialogs.at(0).answer.Finish(true);
    EXPECT_TRUE(Await(lobby).IsGivenUp());
    EXPECT_THAT(http.TakeRequests(), IsEmpty());
}

TEST_F(Lobby, TheQuickFormTakesAChangedDefenceAlongEveryTenMinutes) {
    EnterLobby("veteran");
    Join(Party(PartyType::ARENA_DEF), 1);
    // Waits the given minutes, asks for the quick lobby and tells whether the defence was in the
    // request. Skip wants hours, hence the 60.
    const auto takes_it_along = [&](double minutes_later) {
        local.Skip(minutes_later / 60);
        RequestLobbyQuick();
        Settle();
        return static_cast<bool>(Sent<LobbyRequest>().defense_party);
    };
    Player().m_arena.m_b_change_arena_def = true;
    game.Refuse("api/lobby", ResultCode::TEMPORARY_ERROR);
    EXPECT_TRUE(takes_it_along(0));
    // The first request was refused, so the change counts as unsent and goes along again at once.
    EXPECT_TRUE(takes_it_along(0));
    EXPECT_FALSE(takes_it_along(11));
    Player().m_arena.m_b_change_arena_def = true;
    EXPECT_TRUE(takes_it_along(0));
    Player().m_arena.m_b_change_arena_def = true;
    // The ten minutes run from the last time the defence was sent. 9 are too few, and 9 + 1.1 are
    // enough.
    EXPECT_FALSE(takes_it_along(9));
    EXPECT_TRUE(takes_it_along(1.1));
}

// Telling all of it again moves no event, and a refusal is made up for at the next return.
TEST_F(Lobby, TheFirstReturnOfAGameDayAsksForEverything) {
    EnterLobby("veteran");
    // A request that isn't quick is one that asks for everything.
    const auto asks_for_everything = [&](double hours_later) {
        local.Skip(hours_later);
        Await(RequestLobbyQuick());
        return !Sent<LobbyRequest>().quick;
    };
    const auto festival = [] { return Dump(*Tables().GetEventScheduleInfo(GameData::EventSheetType::OPEN_FESTIVAL)); };
    const std::string festival_before = festival();
    EXPECT_FALSE(asks_for_everything(7.9));
    local.Skip(0.2);
    game.Edit("deed Q_USE_STAMINA 5");
    game.Refuse("api/lobby", ResultCode::TEMPORARY_ERROR);
    EXPECT_TRUE(asks_for_everything(0));
    // The refused request did not count, so the next one asks for everything again. An hour later
    // the quick form is back.
    EXPECT_TRUE(asks_for_everything(0));
    EXPECT_FALSE(asks_for_everything(1));
    EXPECT_EQ(Player().m_quests.GetDailyQuest(QuestEventID::Q_USE_STAMINA)->m_n_count, 5);
    EXPECT_EQ(festival(), festival_before);
}

TEST_F(Lobby, AResetAccountStartsAnewUnderTheSameId) {
    EnterLobby("veteran");
    const int64_t user_id = Player().m_user_info.userid;
    EXPECT_TRUE(Await(ReqResetMara()));
    // The restart drops the state in memory, so the level of 1 below comes from the new login.
    RestartClient();
    EnterLobby();
    EXPECT_EQ(Player().m_user_info.userid, user_id);
    EXPECT_EQ(Player().profile().level, 1);
    ExpectAgreement();
}

// Runs the fixture over real sockets. The constructor that takes these options is inherited
// through Lobby's using declaration.
class LobbyOnSockets : public Lobby {
protected:
    LobbyOnSockets() : Lobby({.reach = StandInServer::Reach::Sockets}) {}
};

TEST_F(LobbyOnSockets, ArrivesWhole) {
    local.server.compresses = true;
    EnterLobby("veteran");
    ExpectAgreement();
}

}  // namespace
