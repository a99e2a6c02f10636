/*
 * Listens to a battle and keeps the highest counts instead of showing anything. OnOpenBattle
 * empties the records, OnStartBattle feeds the birth casts through OnSkill, and each cast is then
 * counted by its hits and revives and by the statuses it gives. Raise keeps the largest single
 * value, so casts of 2, 5 and 3 hits leave 5.
 */
#include "battle/view/handles/collect_motion_handle.h"

#include <algorithm>

#include "battle/engine/battle_caster.h"

namespace BattleEngine {
namespace {

// The skins below it count as the usual look.
constexpr int FIRST_OWN_SKIN = 20000;

void Raise(int& most, size_t count) {
    most = std::max(most, static_cast<int>(count));
}

// The cast and its parts before and after the attack are counted together. A note with a delete
// category is no gift of a status, and is left out.
std::vector<AlteredStatusType> StatusesGivenBy(const MSkillDesc& desc) {
    std::vector<AlteredStatusType> given;
    const auto add = [&](const MSkillDesc& part) {
        for (const MAlteredStatusDesc& note : part.m_l_altered_status) {
            const bool gives = note.m_type != AlteredStatusType::NONE;
            if (gives && note.m_del_category == AlteredStatusCategory::NONE) given.push_back(note.m_type);
        }
    };
    add(desc);
    if (desc.m_before_attack_desc) add(*desc.m_before_attack_desc);
    if (desc.m_after_attack_desc) add(*desc.m_after_attack_desc);
    return given;
}

}  // namespace

void CollectMotionHandle::OnOpenBattle() {
    m_l_skill_history.clear();
    m_l_as_history.clear();
    m_n_death_count_onetime = 0;
}

void CollectMotionHandle::OnStartBattle() {
    for (const auto& desc : m_caster.Rule().m_l_birth_appear_skill_desc) OnSkill(*desc);
}

void CollectMotionHandle::OnSkill(MSkillDesc& desc) {
    CountHits(desc);
    CountStatuses(desc);
}

void CollectMotionHandle::OnDisAppear(std::span<BeChar* const> chars) {
    Raise(m_n_death_count_onetime, chars.size());
}

void CollectMotionHandle::CountHits(const MSkillDesc& desc) {
    const int char_id = desc.m_src->m_n_db_id;
    const int worn = m_caster.GetBCharParam(desc.m_src->m_side, char_id).m_n_applied_skin_id;
    // Skins below 20000 all become 0, so changing between them makes no second record.
    const int skin = worn < FIRST_OWN_SKIN ? 0 : worn;
    auto record = std::ranges::find_if(m_l_skill_history, [&](const SkillHistory& known) {
        return known.m_n_skill_id == desc.m_skill_db_id && known.m_n_char_id == char_id && known.m_n_skin_id == skin;
    });
    if (record == m_l_skill_history.end()) {
        // A birth cast starts no record of hits, but CountStatuses still counts what it gives.
        if (desc.m_skill_type == BE_SKILL_TYPE::ON_BIRTH) return;
        record = m_l_skill_history.insert(record, {desc.m_skill_type, desc.m_skill_db_id, char_id, skin});
    }
    Raise(record->m_n_max_hit_count, desc.m_dmg_order.m_l_dmgs.size());
    Raise(record->m_n_max_revive_count, desc.m_l_revive_desc.size());
}

void CollectMotionHandle::CountStatuses(const MSkillDesc& desc) {
    constexpr BE_SKILL_TYPE BIRTH = BE_SKILL_TYPE::ON_BIRTH;
    const std::vector<AlteredStatusType> given = StatusesGivenBy(desc);
    for (const AlteredStatusType type : given) {
        auto record = std::ranges::find_if(m_l_as_history, [&](const AlteredStatusHistory& known) {
            // A birth cast looks for a birth record only, while any other cast raises the first
            // record of the status, even one begun at birth.
            return known.m_as_type == type && (desc.m_skill_type != BIRTH || known.m_skill_type == BIRTH);
        });
        if (record == m_l_as_history.end()) record = m_l_as_history.insert(record, {type, desc.m_skill_type});
        // For A, A, B the record of A is raised to 2 twice, and the second time changes nothing.
        Raise(record->m_n_max_count, std::ranges::count(given, type));
    }
}

}  // namespace BattleEngine
