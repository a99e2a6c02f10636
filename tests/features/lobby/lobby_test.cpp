// The lobby's routes, its entry sequence and its expeditions, on the whole client.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/local_game_data.h"
#include "features/lobby/conditions.h"
#include "features/lobby/door.h"
#include "features/lobby/dormant/si_contents_select_wdgt.h"
#include "features/lobby/entrances.h"
#include "features/lobby/entry_sequence.h"
#include "protocol/arena.h"
#include "protocol/explore.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

using GameData::ContentsType;
using Kind = GAME_PANEL_TYPE;

namespace {

// The tests enter by themselves, as each needs a different account: one returning, one new, one
// far advanced.
class LobbyTest : public testing::Test {
protected:
    // Returned by reference, so a test can both set the pending content and check that it was
    // cleared.
    static ContentsType& Pending() { return GameStates::Get().lobby.m_goto_content_type; }

    // Hides the lobby and comes back to it, as from any other screen.
    void Reenter() {
        // The panels have to be hidden first, so that the route shows the lobby anew and its entry
        // sequence runs again.
        HideAllPanels();
        Lobby::Route(ContentsType::LOBBY);
        player.Settle();
    }

    // Closes what the entry sequence shows, until the buttons can be tapped.
    void DismissPopUps() {
        // One pop-up may follow another after a pause, so the loop goes through all 20 rounds and
        // doesn't stop at the first sight of the lobby. It goes back only while something else is
        // on top.
        for (int i = 0; i < 20; ++i) {
            player.Run(1);
            if (CurrentPanelType() != Kind::LOBBY) player.Play("back");
        }
        player.Play("expect tap btn_image_adventure");
    }

    // An expedition of one character, of which the server knows nothing.
    static void SendAway(int seconds) {
        // The slot is set in the client's state alone. A finish time of now plus 0 seconds makes
        // it due at once, and any finish request needs an answer prepared by the test.
        ExploreSlots::Slot slot{.party_id = 1, .explore_id = 1};
        slot.start_at.emplace();
        slot.finish_at.emplace().seconds = UtilityTime::curUnixTime() + seconds;
        Player().m_explore.Begin(slot);
    }

    Driver player;
};

// A screen that has no class gets a dialog in its place.
TEST_F(LobbyTest, EveryButtonLeadsToItsScreen) {
    const std::pair<const char*, Kind> WAYS[] = {
        {"tap btn_image_adventure", Kind::CHAPTER_MAP},
        {"tap btn_image_battle \n tap btn_rune_atk", Kind::CHAPTER_MAP},
        {"tap btn_image_arena", Kind::ARENA},
        {"tap btn_image_event", Kind::EVENT_DUNGEON_SELECT},
        {"tap btn_image_battle \n tap btn_raid", Kind::SOLO_RAID},
        {"tap btn_team_edit", Kind::TEAM_EDIT_GATE},
        {"tap btn_inventory \n tap btn_material", Kind::INVENTORY},
        {"tap btn_inventory \n tap btn_artifact", Kind::INVENTORY},
        {"tap btn_inventory \n tap btn_rune", Kind::INVENTORY},
        {"tap btn_inventory \n tap btn_combine", Kind::COMBINE},
        {"tap btn_gacha \n tap btn_summons", Kind::GACHA_CHAR},
        {"tap btn_gacha \n tap btn_wpn_summons", Kind::GACHA_ARTI},
        {"tap btn_gacha \n tap btn_arm_summons", Kind::GACHA_ARTI},
        {"tap btn_shop \n tap btn_contents", Kind::SHOP},
        {"tap btn_shop \n tap btn_dia", Kind::SHOP},
        {"tap btn_shop \n tap btn_limited", Kind::LIMIT_SHOP},
        {"tap btn_quest", Kind::QUEST},
        {"tap btn_guild", Kind::GUILD_CREATE},
        {"tap btn_user_info", Kind::USER_INFO},
        {"tap btn_setting", Kind::USER_INFO},
        {"tap btn_pact", Kind::GACHA_CHAR},
        {"tap btn_explore", Kind::EXPLORE},
        {"tap btn_mail", Kind::MAIL},
        {"tap btn_main_help", Kind::GUIDE},
        {"tap btn_info \n tap btn_help", Kind::GUIDE},
        {"tap btn_info \n tap btn_story", Kind::STORY_MAIN},
        {"tap btn_info \n tap btn_book", Kind::BOOK},
        {"tap btn_festival_open", Kind::FESTIVAL},
    };
    for (const auto& [taps, kind] : WAYS) {
        SCOPED_TRACE(taps);
        // Every way starts from a new login, so that no menu or panel left open by the previous
        // one can help or hinder it.
        player.Enter("veteran");
        player.Play(Text::Fill("{0} \n expect panel {1}", taps, kind));
        player.Finish();
        // A button goes to its screen directly and must leave nothing pending, or the next entry
        // to the lobby would lead away again.
        EXPECT_EQ(Pending(), ContentsType::NONE);
    }
}

TEST_F(LobbyTest, APendingContentIsReachedOnceAfterTheIntro) {
    player.Enter("veteran");
    HideAllPanels();
    // Has to be set before the lobby is shown, because its entry sequence reads it. The second
    // entry stays in the lobby, which shows that the value was used up.
    Pending() = ContentsType::MISSION;
    GotoPanel(Kind::LOBBY);
    player.Play("expect panel CONTENTS_SELECT \n tap btn_back");
    Reenter();
    player.Play("wait 2 \n expect panel LOBBY");
    player.Finish();
}

TEST_F(LobbyTest, AContentWithoutARouteLeadsBackToTheLobby) {
    player.Enter("veteran");
    Lobby::Route(ContentsType::QUEST_DAILY);
    // The dialog names the content that has no route. After it is confirmed, the lobby's buttons
    // must work again.
    player.Play("expect text \"QUEST_DAILY\" \n tap btn_confirm \n expect tap btn_image_adventure");
    EXPECT_EQ(Pending(), ContentsType::NONE);
    player.Finish();
}

TEST_F(LobbyTest, AttendanceIsCollectedOnceADay) {
    player.Enter("returning");
    DismissPopUps();
    // A second entry on the same day must not send either request again, so both counts stay at 1.
    Reenter();
    EXPECT_EQ(player.TimesSent("api/attendance"), 1);
    EXPECT_EQ(player.TimesSent("api/comeback"), 1);
    EXPECT_EQ(Player().m_attendance.m_n_comeback_day, 7);

    // The seventh day was the last of the comeback.
    player.Play("skip 24");
    // Marked on the client only. When the new day is fetched this has to be overwritten, which the
    // last check confirms.
    Player().m_quests.GetDailyQuest(1).m_b_rewarded = true;
    Reenter();
    DismissPopUps();
    EXPECT_EQ(player.TimesSent("api/attendance"), 2);
    EXPECT_EQ(player.TimesSent("api/comeback"), 1);
    EXPECT_FALSE(Player().m_quests.GetDailyQuest(1).m_b_rewarded);
    player.Finish();
}

TEST_F(LobbyTest, AFailedAttendanceIsTriedAgainUnlessItWasDone) {
    // ATTENDANCE_ALREADY counts as done, so two entries send one request. After BAD_REQUEST the
    // attendance is still due and the second entry sends another.
    for (const auto& [failure, times] : {std::pair{"ATTENDANCE_ALREADY", 1}, {"BAD_REQUEST", 2}}) {
        player.Enter("veteran");
        player.Play(Text::Fill("skip 24 \n fail api/attendance {0}", failure));
        Reenter();
        DismissPopUps();
        Reenter();
        DismissPopUps();
        EXPECT_EQ(player.TimesSent("api/attendance"), times);
        player.Finish();
    }
}

TEST_F(LobbyTest, AnAttendanceWhoseReplyIsLostDoesNotStopTheIntro) {
    player.Enter("veteran");
    // Here the reply is cut off instead of being a refusal, so the client has no result code to go
    // by. The player gets a dialog, and the intro goes on after it.
    player.Play("skip 24 \n fail api/attendance cut");
    Reenter();
    player.Play("expect panel NOTICE \n back \n expect panel COMMON_DLG_1 \n tap \"OK\"");
    DismissPopUps();
    player.Finish();
}

TEST_F(LobbyTest, ARefusedExpeditionLetsTheIntroGoOnAndIsTriedAgain) {
    player.Enter("veteran");
    // Due at once, so the entry sequence tries to finish it and meets the refusal prepared in the
    // next line.
    SendAway(0);
    player.Fail("api/explore/finish", "BAD_REQUEST");
    Reenter();
    player.Run(3);
    if (CurrentPanelType() != Kind::LOBBY) player.Play("back");
    // The time label must still be there: a refused finish keeps the expedition in its slot, or
    // there would be nothing to try again.
    player.Play("expect tap btn_image_adventure \n expect node lbl_explore_time");
    EXPECT_EQ(player.TimesSent("api/explore/finish"), 1);

    // Prepares a successful answer, since the server has no such expedition and would refuse it by
    // itself. The retry must then come without another entry to the lobby.
    player.local.server.game.Script<protos::ExploreFinishRequest>({});
    player.Play("expect sent api/explore/finish times 2 within 15");
    DismissPopUps();
    player.Play("expect no node lbl_explore_time");
    player.Finish();
}

TEST_F(LobbyTest, TheArenaIsAskedOnlyWhenWhatIsKnownIsStale) {
    player.Enter("veteran");
    Arena& arena = Player().m_arena;
    // Sets how old the known data is and the rank, then tells whether a request went to the given
    // path. The count is taken before the call, so earlier requests to the same path don't matter.
    const auto asks_for = [&](const std::string& path, int64_t fetched, int rank) {
        arena.m_n_last_info_time = fetched;
        arena.m_n_current_rank = rank;
        const int before = player.TimesSent(path);
        const Request<> request = Lobby::CallArenaInfo().Quietly();
        // A call that needs no request is done at once, and then no failure is prepared. Otherwise
        // the request is made to fail, which ends it without new arena data.
        if (!request.IsDone()) player.Fail(path, "BAD_REQUEST");
        player.RunUntil([&] { return request.IsDone(); }, 10);
        return player.TimesSent(path) > before;
    };
    const int64_t now = UtilityTime::curUnixTime();
    // Data never fetched, or a week old, is asked for in full. With fresh data only the statistics
    // may be asked for, and only for a rank from 1 to 100: 101 is too low, and 0 means there is no
    // rank.
    EXPECT_TRUE(asks_for("api/arena/info", 0, 0));
    EXPECT_TRUE(asks_for("api/arena/info", now - 7 * 86400, 150));
    EXPECT_TRUE(asks_for("api/arena/info/stat", now, 100));
    EXPECT_FALSE(asks_for("api/arena/info/stat", now, 101));
    EXPECT_FALSE(asks_for("api/arena/info/stat", now, 0));
}

TEST_F(LobbyTest, ARowOfContentsShowsItsLockOrItsTickets) {
    player.Enter("novice");
    const Ref<SiContentsSelectWdgt> row =
        CreateWidget<SiContentsSelectWdgt>("wdgt_si_contents_select", &FindPanel(Kind::LOBBY)->GetNode());
    row->UpdateView(ContentsType::ARENA);
    SetShown(row, true);
    player.Play("expect label lbl_soldout \"Opens after stage 5\" \n expect no node grp_count");

    // The limit is inclusive: having stage 5 as the last one is enough to open the arena. The row
    // has to be updated again to show it.
    Player().m_dungeons.m_n_last_dungeon_stage_id = 5;
    row->UpdateView(ContentsType::ARENA);
    player.Play("expect label lbl_min \"5\" \n expect no node lbl_soldout");
}

TEST(LimitShopReset, IsTheNextHourOrSixAfterTheLast) {
    const auto at = [](int hour, int minute) { return DateTime(2024, 3, 6, hour, minute); };
    // Hour 24 is allowed in the list and becomes midnight of the next day.
    EXPECT_EQ(Lobby::NextLimitShopReset(at(19, 30), std::array{6, 12, 18, 24}), DateTime(2024, 3, 7));
    // The next hour must be strictly later: at 12:00 sharp the reset at 12 has passed, and 18 is
    // next.
    EXPECT_EQ(Lobby::NextLimitShopReset(at(12, 0), std::array{6, 12, 18, 24}), at(18, 0));
    // No listed hour is left after 11:00, so six hours are added to the last one: 10 + 6 = 16.
    // With an empty list they are added to the present time, 11 + 6 = 17.
    EXPECT_EQ(Lobby::NextLimitShopReset(at(11, 0), std::array{4, 10}), at(16, 0));
    EXPECT_EQ(Lobby::NextLimitShopReset(at(11, 0), {}), at(17, 0));
}

}  // namespace
