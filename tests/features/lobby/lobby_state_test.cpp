/*
 * Moves the client between its states and checks what the lobby decides on the way: whether a
 * content may be opened, whether a new day has begun and where a finished battle leads. The tests
 * set the shared GameStates directly, above all the pending content, then call the lobby's checks
 * or enter a state and look at the panel that results. A refusal or a new day opens a dialog,
 * which has to be confirmed before the test goes on. Several tests end by counting the camera's
 * holds, which must be back at zero.
 */
#include "features/common/states/game_state_mgr.h"
#include "features/lobby/door.h"
#include "features/stage/door.h"
#include "tests/features/states_test.h"
#include "ui/input_lock.h"

using GameData::ContentsType;
using LobbyStateTest = StatesTest;

TEST_F(LobbyStateTest, AStateMayEnterItselfAndLeavesTheLockAsItWas) {
    Forward(State::LobbyState);
    EXPECT_EQ(GameStates::Get().CurState, State::LobbyState);
    EXPECT_EQ(KUCamera::HoldCount(), 0);
    EXPECT_FALSE(GameStateMgr::inst()->GetStateBase(State::None));
    // Relies on the states being numbered without gaps from 1 up to EventState. A state added
    // after that one would not be covered.
    for (int number = 1; number <= NumberOf(State::EventState); ++number) {
        EXPECT_TRUE(GameStateMgr::inst()->GetStateBase(State{number})) << number;
    }
}

TEST_F(LobbyStateTest, ARefusedContentIsExplainedAndNoLongerPending) {
    // A reference, so the checks below see each change that CheckContents makes to it.
    ContentsType& pending = GameStates::Get().lobby.m_goto_content_type;
    pending = ContentsType::WHITE_RUNE_DUNGEON;
    // Asking about NONE succeeds and leaves the pending content alone.
    EXPECT_TRUE(Lobby::CheckContents(ContentsType::NONE));
    EXPECT_EQ(pending, ContentsType::WHITE_RUNE_DUNGEON);

    // The refusal clears whatever is pending, even though that is a different content from the one
    // asked about.
    EXPECT_FALSE(Lobby::CheckContents(ContentsType::BLACK_RUNE_DUNGEON));
    EXPECT_EQ(pending, ContentsType::NONE);
    Confirm("not open today");

    Player().m_arena.m_b_registered_arena_def_party = false;
    EXPECT_FALSE(Lobby::CheckContents(ContentsType::CRUSADE));
    Confirm("defence party");

    // At this later time the dungeon refused above is the open one, so the answer depends on the
    // clock and not on the content alone.
    SkipTo({2024, 3, 6, 20, 1});
    EXPECT_EQ(Stage::GetOpenRundungeon(), ContentsType::BLACK_RUNE_DUNGEON);
}

TEST_F(LobbyStateTest, TheNewDayIsToldAtTheSecondAskingAndLeadsToTheLobby) {
    Forward(State::WorldState);
    EXPECT_FALSE(Lobby::CheckDaySpan());
    SkipTo({2024, 3, 6, 20, 1});
    // The first asking after the change still answers false, and only the next one reports the new
    // day. A caller that asks just once would miss it.
    EXPECT_FALSE(Lobby::CheckDaySpan());
    EXPECT_TRUE(Lobby::CheckDaySpan());
    Confirm("A new day");
    EXPECT_EQ(GameStates::Get().CurState, State::LobbyState);
    player.Play("expect no panel CHAPTER_MAP");
}

TEST_F(LobbyStateTest, TheNewDayLeavesNoCoverOverALobbyThatWasShownAllAlong) {
    // The first round has a pop-up open over the lobby, the second only the lobby itself. Each
    // round skips to a day of its own.
    for (const bool is_under_pop_up : {true, false}) {
        if (is_under_pop_up) player.Play("tap btn_image_battle");
        player.Play("skip 24");
        EXPECT_FALSE(Lobby::CheckDaySpan());
        EXPECT_TRUE(Lobby::CheckDaySpan());
        Confirm("A new day");
        player.GoToLobby();
        player.Play("attend \n expect panel LOBBY");
        // A hold left over here would mean that the cover taken for the new day was not given
        // back.
        EXPECT_EQ(KUCamera::HoldCount(), 0);
        EXPECT_FALSE(Lobby::CheckDaySpan()) << "the lobby has fetched the new day";
    }
}

TEST_F(LobbyStateTest, ABattleReturnsToThePendingContentUnlessThatIsGone) {
    SeatOwnParty(PartyType::NORMAL_DUNGEON);
    GameStates::Get().world.m_n_current_stage_id = 2;
    for (const auto& [pending, panel] :
         {std::pair(ContentsType::GUILD, "LOBBY"), std::pair(ContentsType::CHAPTER, "CHAPTER_MAP")}) {
        Forward(State::WorldState);
        OpenBattle();
        // Set once the battle is open and before it closes, since closing it is what uses both
        // values.
        GameStates::Get().m_state_after_battle = State::LobbyState;
        GameStates::Get().lobby.m_goto_content_type = pending;
        CloseBattle();
        player.Play(Text::Fill("expect panel {0}", panel));
        EXPECT_EQ(KUCamera::HoldCount(), 0);
    }
}

TEST_F(LobbyStateTest, WithoutTheFirstTutorialsTheEntryLeavesTheWayToThem) {
    // The server has to be changed before the start, so that the login already brings the altered
    // tutorials.
    server.Edit("tutorials all but=STORY_1_2");
    player.Play("start \n tap btn_guest \n tap btn_yes");
    // The login may lead straight into the lobby, and then there is no title screen left to tap.
    if (GameStates::Get().CurState != State::LobbyState) player.Play("hastily tap btn_touch");
    // Waits for the flag to rise and only then for it to fall. Waiting just for the fall would
    // succeed at once, before the entry had begun.
    EXPECT_TRUE(player.RunUntil([] { return GameStates::Get().lobby.m_b_tutorial; }, 5));
    EXPECT_TRUE(player.RunUntil([] { return !GameStates::Get().lobby.m_b_tutorial; }, 5));
    player.Play("wait 2 \n expect no panel LOBBY");
}
