/*
 * Opens a practice battle and checks that it is an EXERCISE with at least one enemy, none of them
 * a member of the player's PVP party. That party is seated and saved before the state is entered,
 * and the enemies are chosen before the battle opens.
 */
#include "features/party/dormant/lane_battle_state.h"

#include "features/common/states/game_state_mgr.h"
#include "tests/features/states_test.h"

using LaneBattleStateTest = StatesTest;

TEST_F(LaneBattleStateTest, APracticeIsFoughtAgainstThePlayersOwnBench) {
    SeatOwnParty(PartyType::PVP);
    Player().parties.GetPartyInfo(PartyType::PVP).SaveParty();
    Forward(State::LaneBattleState);
    player.Play("expect panel PARTY_EDIT");
    TheState<LaneBattleState>().SetEnemyPartyInfo();
    const BattleOpenParam battle = OpenBattle();
    EXPECT_EQ(battle.battle_type, BattleEngine::BATTLE_TYPE::EXERCISE);
    EXPECT_FALSE(battle.l_enemies_param->empty());
    for (const BattleEngine::BCharOpenParam& enemy : *battle.l_enemies_param) {
        EXPECT_FALSE(Player().parties.GetPartyInfo(PartyType::PVP).IsinParty(enemy.m_n_inst_id));
    }
}
