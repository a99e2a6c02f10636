// A participant of a battle.
#pragma once

#include <string>
#include <vector>

#include "battle/engine/bchar_open_param.h"

namespace BattleEngine {

ENUM(AiMode, FULL_RANDOM, CLASS_COUNTER);

// The player or the computer behind one side. All that it decides in the engine: an enemy user who is not the
// computer switches off the automatic choice of the enemy's active skills.
struct BeUser {
    // Readies the user for the pool. Who it is and which side it was on stay.
    void Recycle() {
        m_ai_mode = AiMode::FULL_RANDOM;
        m_n_mana = 0;
        m_b_is_ai = false;
        l_own_bchar_param.clear();
        l_own_hands.clear();
        l_own_decks.clear();
    }

    bool m_b_is_me = false;
    std::string m_user_id;
    BE_CHAR_SIDE m_side = BE_CHAR_SIDE::ALLY;
    bool m_b_is_ai = false;
    AiMode m_ai_mode = AiMode::FULL_RANDOM;
    int m_n_mana = 0;
    std::vector<BCharOpenParam> l_own_bchar_param;
    std::vector<BeASkillBase*> l_own_hands;
    std::vector<BeASkillBase*> l_own_decks;
};

}  // namespace BattleEngine
