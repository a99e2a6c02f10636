// The state of practice battles.
#pragma once

#include <memory>
#include <vector>

#include "battle/view/content_state.h"

// The player's PVP party against an enemy party of the player's own characters, both set up in the party editor. No
// screen of the game leads here. It also has the fields of a battle between two users, for a match service to fill.
class LaneBattleState : public ContentState {
public:
    COMPONENT(LaneBattleState, ContentState);

    void OnEnter(GAME_STATE_TYPE prevState) override;
    void OnLeave(GAME_STATE_TYPE nextState) override;
    BattleOpenParam MakeBattle() override;

    // Fights that party.
    void PlayPracticeBattle(const PartyInfo& enemies);
    // Makes the enemy party of characters that stand in no party, if the player owns more than one party's worth.
    void SetEnemyPartyInfo();

    // Of each list the first counts.
    std::vector<std::shared_ptr<BattleEngine::BeUser>> l_first_turn_beuser;
    std::vector<std::shared_ptr<BattleEngine::BeUser>> l_second_turn_beuser;
    int m_n_rand_seed = 0;
    bool m_b_use_network = false;

private:
    BattleOpenParam MakePractice();
    BattleOpenParam MakeNetworkBattle();

    PartyInfo m_enemy_party{PartyType::ENEMY};
};
