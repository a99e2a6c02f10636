// The base of the states from which a battle begins, and what their battles have in common.
#pragma once

#include <vector>

#include "battle/engine/battle_open_param.h"
#include "features/common/states/assistant_game_state.h"
#include "state/party/party_info.h"

// A state that chooses opponents. When it is left for StageState, that asks it for the battle.
class ContentState : public AssistantGameState {
public:
    COMPONENT(ContentState, AssistantGameState);

    using BattleOpenParam = BattleEngine::BattleOpenParam;
    using Side = std::vector<BattleEngine::BCharOpenParam>;

    // The record that opens the battle against them. Each call makes its own, since closing a battle wears one out.
    virtual BattleOpenParam MakeBattle() { return {}; }

    // Both also for modes that make their battles themselves. The player's saved party of a kind.
    static Side Allies(PartyType kind);
    // A lane battle between the player and a side that the computer leads. The side with more first-attack points
    // begins; on a tie, the attacker.
    static BattleOpenParam MakeDuel(Side allies, Side enemies, bool is_defence = false);
};
