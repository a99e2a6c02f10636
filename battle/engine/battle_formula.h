// The damage formulas. Each turns one hit into its record and applies it to the victim.
#pragma once

#include "battle/engine/skill_desc.h"

namespace BattleEngine {

// One hit of a skill.
struct DamageDescParam {
    BeChar* m_attacker = nullptr;
    BeChar* m_victim = nullptr;
    BE_SKILL_TYPE m_skill_type{};
    // The base damage includes the added damage.
    float m_f_base_dmg = 0;
    float m_f_add_dmg = 0;
    int m_n_extra_dp_p = 0;
    bool m_b_ignore_shield = false;
    bool m_b_ignore_dp = false;
    bool m_b_must_cri = false;
    BaseDmgType m_base_dmg_type = BaseDmgType::NORMAL;
};

// The ticks of a damage-over-time status, with the stats that its giver had when it was laid.
struct DotDamageDescParam {
    BeChar* m_victim = nullptr;
    float m_f_base_dmg = 0;
    DAMAGE_TYPE m_dot_dmg_type = DAMAGE_TYPE::NORMAL;
    int m_attacker_inst_id = 0;
    int m_n_extra_dp_p = 0;
    int m_n_attacker_stat_defpr = 0;
    float m_f_attacker_stat_dmgincr = 0;
    float m_f_attacker_stat_crir = 0;
    float m_f_attacker_stat_cridmgr = 0;
    bool m_b_ignore_shield = false;
    bool m_b_ignore_dmg_dec = false;
    bool m_b_ignore_dp = false;
};

namespace BattleFormula {

// An ordinary hit: hooks, defence, increase and decrease, critical, the bonuses of the situation, shields.
MDamageDesc GetDamageDesc(BattleCaster& bc, const DamageDescParam& param);

// A hit that nothing but the hooks of a normal attack can change.
MDamageDesc GetDamageDescPureDamage(const DamageDescParam& param);

// A hit that only shields can lessen. It does not count as the victim's last damage.
MDamageDesc GetDamageDescForReflect(const DamageDescParam& param);

// One tick, or none for a victim that has fallen.
std::optional<MDamageDesc> GetDamageDescForDot(BattleCaster& bc, const DotDamageDescParam& param);

}  // namespace BattleFormula
}  // namespace BattleEngine
