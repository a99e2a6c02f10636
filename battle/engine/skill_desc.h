// The records in which the engine tells the presentation what a cast did. When they are read, all of it has happened.
#pragma once

#include <optional>

#include "battle/engine/battle_types.h"
#include "battle/engine/pool.h"

namespace BattleEngine {

// How a damage record is shown.
ENUM(DAMAGE_TYPE, NORMAL, COUNTER, REFLECT, PROVOKE, LINK, DMG_SPREAD, JUMP_ATTACK_DEFENCE, BACK_ATTACK_DEFENCE,
     ADD_DMG, HEAL, BLEEDING, BURN, POISON, SHOCK, DEATH_HEAL, EX_BURN, INFECTION);
ENUM(EXTRA_TYPE, COMBOPOINT, HP);

// A status that was given (m_type), or a category or type that was deleted. With none of the three, the character's
// statuses only have to be drawn again.
struct MAlteredStatusDesc {
    BE_SKILL_TYPE m_cast_skill_type{};
    AlteredStatusType m_type = AlteredStatusType::NONE;
    int m_dst_inst_id = 0;
    // How many records for the same character stand before this one in its list.
    int m_applied_index = 0;
    AlteredStatusCategory m_del_category = AlteredStatusCategory::NONE;
    AlteredStatusType m_del_type = AlteredStatusType::NONE;
};

// One hit, tick or heal.
struct MDamageDesc {
    // Offers an opened status to the character and, when it is taken, attaches its record to this one.
    void AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& statusBase, const BattleCaster& bc);

    int m_n_total_dmg = 0;
    // The part of the total that counts as added damage.
    int m_n_extra_dmg = 0;
    // What HP shields took.
    int m_n_absorb_dmg = 0;
    DAMAGE_TYPE m_type = DAMAGE_TYPE::NORMAL;
    bool m_target_is_dead = false;
    int m_dst_inst_id = 0;
    bool m_b_critical = false;
    bool m_b_is_guarded = false;
    // A defence against jump or back attacks lowered the damage.
    bool m_b_applied_battle_type = false;
    std::optional<MAlteredStatusDesc> m_alteredstatus{};
    // For a redirected hit: why, and whom it was aimed at.
    DAMAGE_TYPE m_sub_type = DAMAGE_TYPE::NORMAL;
    int m_org_dst_inst_id = 0;
};

using DamageList = PoolList<MDamageDesc>;

// The hits and heals of one cast, in the order in which they were applied.
struct MDamageOrder {
    DamageList m_l_dmgs;
};

struct MReviveDesc {
    int m_n_dst_inst_id = 0;
};

struct MExtraDesc {
    EXTRA_TYPE m_type = EXTRA_TYPE::COMBOPOINT;
    int m_n_dst_inst_id = 0;
    int m_n_value = 0;
};

// The whole outcome of one cast, with nested descriptors for what is shown just before and just after it. It is good
// until the next step; a presentation keeps it in a Kept for as long as its motion plays.
class MSkillDesc final : public Pooled {
public:
    // Descriptors are made by BattleCaster::NewSkillDesc.
    MSkillDesc(Pool& pool, int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src);

    // Empties this descriptor and the nested ones, which stay attached, for another cast.
    void Init();

    // The nested descriptor. When it is missing, it is made with this skill id, type and source.
    MSkillDesc& EnsureBefore(int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src);
    MSkillDesc& EnsureAfter(int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src);

    // The same, made with this descriptor's own skill id, type and source.
    MSkillDesc& EnsureBefore() { return EnsureBefore(m_skill_db_id, m_skill_type, m_src); }
    MSkillDesc& EnsureAfter() { return EnsureAfter(m_skill_db_id, m_skill_type, m_src); }

    // Records in skillDesc that a status of this type, which the character still holds, is about to be deleted.
    void AddDeleteAlteredStatusDesc(const BeChar& targetChar, AlteredStatusType asType, MSkillDesc& skillDesc) const;

    // Appends a record of deletion, unless there is one for that character and category already. Deletions by type
    // have no category, so only the first of them is kept for a character.
    void AddDeletion(const MAlteredStatusDesc& deletion);

    // 0 for the normal attack.
    int m_skill_db_id;
    BE_SKILL_TYPE m_skill_type;
    BeChar* m_src;
    // The cast is shown as one effect over the whole field.
    bool m_b_is_global = false;
    int m_n_enemy_aoe_key = 0;
    NPoint m_enemy_aoe_center_point;
    int m_n_ally_aoe_key = 0;
    NPoint m_ally_aoe_center_point;
    // What has to be drawn again once the cast has been shown.
    bool m_b_need_mana_update = false;
    bool m_b_need_char_thumbs_update = false;
    bool m_b_need_alteredstatus_update = false;
    PoolList<BeChar*> m_l_target_bchar;
    MDamageOrder m_dmg_order;
    PoolList<MAlteredStatusDesc> m_l_altered_status;
    PoolList<MReviveDesc> m_l_revive_desc;
    PoolList<MExtraDesc> m_l_extra_desc;
    Kept<MSkillDesc> m_before_attack_desc;
    Kept<MSkillDesc> m_after_attack_desc;
};

}  // namespace BattleEngine
