// The base of the active skills.
#pragma once

#include <optional>

#include "battle/engine/be_skill_base.h"

namespace BattleEngine {

// A skill that costs mana. It is reserved and paid, cast from the rule's queue at the end of a turn, and then cools
// down until all of its side's have. A member overrides Emit, fills Desc() and returns it.
class BeASkillBase : public BeSkillBase {
public:
    // The cost that means all the mana of the side.
    static constexpr int ALL_MANA = -1;

    void Open(BattleCaster& bc, BeChar& src, const SkillSetup& setup) override;

    // It is affordable, has a target and is not cooling down.
    bool IsEmittable() const override { return IsManaEnough() && IsTargetable() && !inCoolTime; }

    // It has a main target that has not fallen.
    virtual bool IsTargetable() const;

    // What it costs now.
    int NeedMana() const;
    bool IsNeedAllMana() const { return orgNeedMana == ALL_MANA; }
    bool IsManaEnough() const;

    // Lowers the cost without a limit, so that it may come to mean all mana.
    void ReduceManaPoint(int n_mana_point);

    void UpdateMainTargetChar(BeChar& wantTargetChar);

    // Marks it as reserved at its present cost. The rule takes the mana.
    void SetReserve();

    void SetInCoolTime() { inCoolTime = true; }
    void SetOutCoolTime() { inCoolTime = false; }

    // Its own descriptor, and the parts of it that are shown before and after the cast.
    MSkillDesc& Desc() const { return *m_skill_desc; }
    MSkillDesc& BeforePart() const { return *m_skill_desc->m_before_attack_desc; }
    MSkillDesc& AfterPart() const { return *m_skill_desc->m_after_attack_desc; }

    int orgNeedMana = 0;
    int m_n_reserved_mana = 0;
    int totalUsedMana = 0;
    BE_CHAR_SIDE m_own_side = BE_CHAR_SIDE::ALLY;
    // The owner's instance id, by which the skill is reserved.
    int m_n_inst_id = 0;
    // Its place among its side's active skills.
    int m_n_skill_order = 0;
    bool m_b_is_reserved = false;
    bool inCoolTime = false;
    // From its cast until BattleCaster::EndMotion.
    bool m_b_is_motion_playing = false;
    // The main target, and where it stood when it was chosen. Both are set whenever Emit runs.
    BeChar* m_main_target_char = nullptr;
    std::optional<NPoint> m_main_target_position;
};

}  // namespace BattleEngine
