// What every family of skills is written with.
#pragma once

#include "battle/engine/battle_caster.h"
#include "battle/engine/be_a_skill_base.h"
#include "battle/skills/verbs/effects.h"

namespace BattleEngine::Skills {

// The battle as a skill's owner sees it, beside the effects that the skill can have. Each family's base joins this to
// its base in the engine. Stats and groups are read at the moment of the call, and all arithmetic on them is in 32-bit
// reals, in the order written: both are part of a battle's result.
class SkillVerbs : protected Effects {
protected:
    using Effects::Effects;

    BeChar& Self() const { return *m_skill.m_src; }
    int Ap() const { return Self().m_stat_cur_AP(); }
    int BaseAp() const { return Self().m_stat_base_AP; }
    int MaxHp() const { return Self().m_stat_max_HP; }
    float Cri() const { return Self().m_stat_cur_CRI(); }
    int Round() const { return Battle().m_n_current_round(); }
    // Shares of the owner's stats, rounded up.
    int OfMyAp(float share) const { return RoundUp(Ap() * share); }
    int OfMyMaxHp(float share) const { return RoundUp(MaxHp() * share); }
    // Damage that is measured on a victim's HP, limited to a multiple of the owner's AP.
    float Capped(float damage) const { return m_skill.GetCalculatedDmgByEnemyHp(damage); }

    // Everyone that a side has brought: the fallen, a raid boss and its hit cells too. Charm reverses none of these.
    Group OwnList() const;
    Group OtherList() const;
    // Those of a side who stand, the owner and the hidden included. Against a raid boss the opponents are its cells.
    Group Allies() const { return Battle().GetOwnSideCharList(Self().m_side, false); }
    Group Opponents() const { return Battle().GetOppositeSideCharList(Self().m_side, false, true); }
    // Both sides, in the order of their turns.
    Group TurnOrder() const { return Battle().m_l_token_chars(); }
    // The others of the owner's side in that order, the dying included.
    Group Companions() const { return TurnOrder().OnSideOf(Self()).Without(Self()); }
    // How many have fallen on both sides.
    int DeathCount() const { return OwnList().Fallen().Count() + OtherList().Fallen().Count(); }

    // The ally that the skill's target order picks, or null.
    BeChar* BestAlly() const;
    // The same, shown as the centre of the skill's ally area.
    BeChar* AimAtBestAlly() const;
    // Who stands in that area. Nobody, when there is no best ally or the owner has no ally area.
    Group AllyArea() const;
    // The allies in the cross around the owner, which is shown as the centre.
    Group Cross() const;
    void CentreOnSelf() const { CastDesc().m_ally_aoe_center_point = Self().position(); }

    BE_CHAR_SIDE OtherSide() const { return Opposite(Self().m_side); }
    // Adds to the mana of a side's next regeneration, or of a later one.
    void EarnMana(int mana, BE_CHAR_SIDE side, int regenerations_later = 0) const;
    void EarnMana(int mana) const { EarnMana(mana, Self().m_side); }

    // The first active skill that this character owns among those of a side, or null.
    BeASkillBase* ActiveSkillOf(const BeChar& owner, BE_CHAR_SIDE side) const;
    // Takes all active skills of a side out of their cool time.
    void ReadyActiveSkills(BE_CHAR_SIDE side) const;

    enum class Stopping { ReadySkills, ReadySkillsAndTheirMana, AnySkills };
    // Sends the active skill of each victim who stands into its cool time. A raid boss loses one, whichever is ready.
    void StopActiveSkills(const Group& victims, Stopping stopping) const;

    // The statuses that a skill declares: some always, and more after them from the first awakening on.
    StatusTypes Awakened(const StatusTypes& more) const { return Awakened({}, more); }
    StatusTypes Awakened(StatusTypes always, const StatusTypes& more) const;

private:
    BattleCaster& Battle() const { return *m_skill.m_bc; }
    const ActiveSkillList& ActiveSkills(BE_CHAR_SIDE side) const;
    Group AlliesAround(const BeChar& centre, int area_id) const;
};

}  // namespace BattleEngine::Skills
