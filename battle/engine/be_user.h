// A participant of a battle.
#pragma once

#include <string>
#include <vector>

#include "battle/engine/bchar_open_param.h"

namespace BattleEngine {

// The player or the computer behind one side. All that it decides in the engine: an enemy user who is not the
// computer switches off the automatic choice of the enemy's active skills.
struct BeUser {
    // Readies the user for another battle. Who it is and which side it was on stay.
    void Recycle() {
        m_b_is_ai = false;
        l_own_bchar_param.clear();
    }

    std::string m_user_id;
    BE_CHAR_SIDE m_side = BE_CHAR_SIDE::ALLY;
    bool m_b_is_ai = false;
    // The party that it brings to a match between players.
    std::vector<BCharOpenParam> l_own_bchar_param;
};

}  // namespace BattleEngine
