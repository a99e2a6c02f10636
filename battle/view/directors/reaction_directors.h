// The directors of the skills that fire without an attack of their own. They have no camera work, dash or cut-in.
#pragma once

#include "battle/view/directors/me_skill_base.h"

// A skill that answers a blow, such as a counter.
class Me_OnHit : public MeSkillBase {
public:
    COMPONENT(Me_OnHit, MeSkillBase);

    static constexpr std::string_view HIT_EFFECT = "eff_nor_pub_hit_blow_2";
    static constexpr std::string_view HIT_SOUND = "snd_efx_hit_counterattack";

private:
    Routine CoPerform() override;
    void StrikeBack();
};

// A skill of one who falls, such as a revival.
class Me_OnDeath : public MeSkillBase {
public:
    COMPONENT(Me_OnDeath, MeSkillBase);

private:
    Routine CoPerform() override;
    static Routine CoRevive(int inst_id);
};

// A skill of one who enters the battle.
class Me_PassiveCommon : public MeSkillBase {
public:
    COMPONENT(Me_PassiveCommon, MeSkillBase);

private:
    Routine CoPerform() override;
};
