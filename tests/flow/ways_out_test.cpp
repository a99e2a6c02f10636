/*
 * Breaks off a running battle by each of the two ways out, and checks that the battle is closed
 * and the right state reached.
 */
#include "net/http_req_mgr.h"
#include "tests/features/states_test.h"

using WaysOutTest = StatesTest;

TEST_F(WaysOutTest, TheyLeadFromABattleToTheLobbyAndToTheLogin) {
    const auto fight = [&] {
        SeatOwnParty(PartyType::NORMAL_DUNGEON);
        GameStates::Get().world.m_n_current_stage_id = 2;
        Forward(State::WorldState);
        OpenBattle();
    };
    fight();
    HttpReqMgr::inst()->GotoLobby();
    player.Play("expect panel LOBBY");
    player.Settle();
    EXPECT_EQ(GameStates::Get().CurState, State::LobbyState);
    EXPECT_FALSE(BattleMgr::inst()->m_b_is_opened);

    // The first fight has left its party seated, so it is emptied before the second one seats it
    // again.
    Player().parties.GetPartyInfo(PartyType::NORMAL_DUNGEON).ClearParty();
    fight();
    HttpReqMgr::inst()->GotoLogin();
    player.Play("expect tap btn_guest");
    EXPECT_EQ(GameStates::Get().CurState, State::LoginState);
    EXPECT_FALSE(BattleMgr::inst()->m_b_is_opened);
}
