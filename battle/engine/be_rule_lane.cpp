// Turn order and result of a lane battle.
#include "battle/engine/be_rule_lane.h"

namespace BattleEngine {

void BeRuleLane::ProbeResult() {
    // The allies are looked at first, so a battle in which both sides fall together is lost.
    if (!IsStanding(BE_CHAR_SIDE::ALLY)) return Finish(BATTLE_RESULT::LOSE);
    if (!IsStanding(BE_CHAR_SIDE::ENEMY) || IsWorldBossGone()) Finish(BATTLE_RESULT::WIN);
}

bool BeRuleLane::IsWorldBossGone() const {
    return beWorld.m_b_use_force_end_game_by_worldboss &&
           FindFirst(beWorld.m_l_enemies, [](const BeChar& c) { return c.m_b_world_boss && HasDisappeared(c); });
}

bool BeRuleLane::TakesTurns(const BeChar& bchar) const {
    return !bchar.isCompletelyDead() || bchar.m_phase == BE_CHAR_PHASE::ON_DEATH_SKILL;
}

BeChar* BeRuleLane::PickNextTurn() {
    // OnRoundOver sets m_last_turn_side to the opposite of the first side, so that this line
    // offers the first side the opening turn of the next round.
    BeChar* next = FirstWaiting(Opposite(m_last_turn_side));
    return next ? next : FirstWaiting(m_last_turn_side);
}

}  // namespace BattleEngine
