// The only channel from the engine to whatever shows a battle.
#pragma once

#include <span>
#include <string_view>

#include "battle/engine/skill_desc.h"

namespace BattleEngine {

// Each TokenOver of a running battle reports exactly one step, and any number of notifications around it. The
// presentation shows the step and then asks for the next. Lists and descriptors are good until that next step.
// Every operation does nothing unless it is overridden.
class IMotionHandle {
public:
    virtual ~IMotionHandle() = default;

    // The steps.

    virtual void OnStartBattle() {}
    virtual void OnRoundStart() {}
    // A character's turn begins.
    virtual void OnBegin(int /*inst_id*/) {}
    // Every character's damage and healing over time, and the characters that lost a status by it.
    virtual void OnDotMotion(std::span<const MDamageDesc> /*ticks*/, std::span<const int> /*changed_inst_ids*/) {}
    // A normal attack, an on-hit or on-death pass or an active skill. Once it is shown: BattleCaster::EndMotion.
    virtual void OnSkill(MSkillDesc& /*desc*/) {}
    // A reserved skill came up, but its owner is dead, it is cooling down, or it has no target.
    virtual void OnFailCastActiveSkill(BeASkillBase& /*skill*/) {}
    // A character's turn ends, with the damage of the statuses that ran out.
    virtual void OnTurnEnd(int /*inst_id*/, std::span<const MDamageDesc> /*damages*/) {}
    // The dead leave the field.
    virtual void OnDisAppear(std::span<BeChar* const> /*chars*/) {}
    // A step with nothing to show.
    virtual void OnSkip() {}
    virtual void OnFinishBattle() {}

    // The notifications, which need no answer.

    virtual void OnLog(std::string_view /*text*/) {}
    virtual void OnOpenBattle() {}
    virtual void OnCloseBattle() {}
    // The character's statuses have to be drawn again. The engine always passes NONE, for all of them.
    virtual void OnUpdateAlteredStatusEffect(BeChar& /*bchar*/, AlteredStatusType /*type*/) {}
    virtual void OnUpdateMana(bool /*is_coop*/) {}
    // A reserved skill has left the queue and cools down.
    virtual void OnUpdateSkillCoolTime(BeASkillBase& /*skill*/) {}
    // All cool times of one side were lifted.
    virtual void OnUpdateActiveThumbs(bool /*is_ally*/) {}
    // A skill was reserved and paid.
    virtual void OnUpdateReserveActive(BeASkillBase& /*skill*/, bool /*is_coop*/) {}

    // The presentation's own events, which never come from the engine.

    virtual void OnUpdateHp(BeChar& /*bchar*/, bool /*make_new_bar*/) {}
    virtual void OnUpdateHpShield(BeChar& /*bchar*/) {}
    virtual void OnMotionEnd() {}
};

}  // namespace BattleEngine
