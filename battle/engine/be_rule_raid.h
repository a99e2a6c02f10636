// The rule of the solo raid.
#pragma once

#include "battle/engine/be_rule_base.h"

namespace BattleEngine {

// A party against one large boss, the first of the enemies, which acts before every ally. The allies aim at its hit
// cells, dummies that pass on what they receive, and grow stronger with every earlier try.
class BeRuleRaid final : public BeRuleBase {
public:
    static constexpr int FIRST_DUMMY_ID = 600;

    using BeRuleBase::BeRuleBase;

    void Recycle() override;
    void EmitReservedActiveSkill() override;

private:
    void OnOpen() override;
    void ProbeResult() override;
    bool TakesTurns(const BeChar& bchar) const override;
    BeChar* PickNextTurn() override;
    void OnNormalAttack(MSkillDesc& desc) override;
    void OpenActiveFromChars(BE_CHAR_SIDE side) override;

    BeChar& Boss() const { return *beWorld.m_l_enemies.front(); }
    void SetDummyChars();
    void SetBossTryBuff(int n_try_count);

    // The boss goes round three attack motions.
    BE_SKILL_TYPE m_last_casted_normal_type = BE_SKILL_TYPE::NORMAL_3;
};

}  // namespace BattleEngine
