// The rule of every battle but the solo raid.
#pragma once

#include "battle/engine/be_rule_base.h"

namespace BattleEngine {

// Two sides take turns character by character; what is left of the larger side acts at the end of the round. The
// battle is lost when no ally is left, and else won when no enemy is, or when the boss of a boss stage has fallen.
class BeRuleLane final : public BeRuleBase {
public:
    using BeRuleBase::BeRuleBase;

private:
    void ProbeResult() override;
    bool TakesTurns(const BeChar& bchar) const override;
    void OnDisappeared() override { StandInLineTokenChars(); }
    BeChar* PickNextTurn() override;
    void OnRoundOver() override { m_last_turn_side = Opposite(FirstSide()); }

    bool IsWorldBossGone() const;
};

}  // namespace BattleEngine
