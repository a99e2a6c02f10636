// How a character takes, counts down and loses its statuses.
#include "battle/engine/battle_caster.h"
#include "battle/engine/be_char.h"
#include "battle/engine/statuses/special_statuses.h"

namespace BattleEngine {
namespace {

using enum AlteredStatusType;

auto OfType(AlteredStatusType type) {
    return [type](const AlteredStatus& status) { return status.m_type == type; };
}

auto OfCategory(AlteredStatusCategory category) {
    return [category](const AlteredStatus& status) { return status.HasCategory(category); };
}

// A new status has no start turn yet, so it only ever equals one that began in turn 0. A stolen one brings its own.
bool IsRepeatOf(const AlteredStatus& held, const AlteredStatus& offered) {
    return !offered.IsInfinite() && held.m_n_affect_start_turn == offered.m_n_affect_start_turn &&
           held.m_n_turn_cnt == offered.m_n_turn_cnt;
}

}  // namespace

int BeChar::GetAlteredStatusCount(AlteredStatusCategory category) const {
    return GetAlteredStatusCount(OfCategory(category));
}

StatusSnapshot BeChar::GetAlteredStatusList(AlteredStatusType type) const {
    // A type that is not held yields an empty snapshot without a walk through the list.
    return ExistsAlteredStatus(type) ? GetAlteredStatusList(OfType(type)) : NewSnapshot();
}

StatusSnapshot BeChar::GetAlteredStatusList(AlteredStatusCategory category) const {
    return GetAlteredStatusList(OfCategory(category));
}

// Starts empty and takes its memory from the caster's pool, so the character must already have its
// battle caster.
StatusSnapshot BeChar::NewSnapshot() const {
    return StatusSnapshot(&m_battle_caster->pool());
}

AlteredStatus* BeChar::GetAlteredStatus(AlteredStatusType type) const {
    return ExistsAlteredStatus(type) ? FindFirst(m_l_altered_status, OfType(type)) : nullptr;
}

// Adds through WrapAdd, because an overflow of plain signed addition would be undefined. A type
// that is not held gives 0.
int BeChar::SumOfValues(AlteredStatusType type) const {
    int sum = 0;
    for (const AlteredStatus* status : m_l_altered_status) {
        if (status->m_type == type) sum = WrapAdd(sum, status->m_n_value);
    }
    return sum;
}

// Shares are added, not compounded: 0.25 and 0.5 give 0.75.
float BeChar::SumOfPercentages(AlteredStatusType type) const {
    float sum = 0;
    for (const AlteredStatus* status : m_l_altered_status) {
        if (status->m_type == type) sum += status->m_f_percentage_value;
    }
    return sum;
}

bool BeChar::AddAlteredStatus(AlteredStatus& newAlteredStatus) {
    if (!newAlteredStatus.IsApplyable()) return false;
    AlteredStatus* replaced = FindReplacedBy(newAlteredStatus);
    // Nobody is main and sub of links at once.
    if (newAlteredStatus.m_type == LINK_SUB) DelAlteredStatus(LINK_MAIN);

    if (replaced && replaced->m_type == LINK_MAIN) {
        // The old one's bonus stays on, and the new one takes it back in the end.
        m_l_altered_status.Remove(*replaced);
    } else {
        // Refused before anything is taken off the held status. If that began in turn 0 with a
        // count of 2, an offer with start 0 and count 2 is dropped, while one with count 3
        // replaces it.
        if (replaced && IsRepeatOf(*replaced, newAlteredStatus)) return false;
        // Infinity is respected here, so a held infinite status stays and the new one is added
        // beside it.
        if (replaced) DelAlteredStatus(*replaced, false, true);
        newAlteredStatus.Apply();
    }
    // Appended only after Apply, so a search of the list during Apply does not find the new status
    // yet.
    m_l_altered_status.Append(newAlteredStatus);
    return true;
}

// A character holds one LINK_SUB, whoever it came from. Other types are matched by type, character
// id and skill id together, so the same type from skills 10 and 11 of one character stands side by
// side.
AlteredStatus* BeChar::FindReplacedBy(const AlteredStatus& status) const {
    if (status.m_type == LINK_SUB) return GetAlteredStatus(LINK_SUB);
    return FindFirst(m_l_altered_status, [&](const AlteredStatus& held) {
        return held.m_type == status.m_type && held.m_n_affect_char_inst_id == status.m_n_affect_char_inst_id &&
               held.m_n_affect_skill_db_id == status.m_n_affect_skill_db_id;
    });
}

void BeChar::DelAlteredStatus(AlteredStatus& status, bool b_ignore_infinity, bool b_enable_desc) {
    if (status.IsInfinite() && !b_ignore_infinity) return;
    MSkillDesc* current = m_battle_caster->m_current_desc;
    // The removal is recorded while the status is still held, and only if a descriptor is current.
    if (b_enable_desc && current) current->AddDeleteAlteredStatusDesc(*this, status.m_type, current->EnsureAfter());
    status.End();
    m_l_altered_status.Remove(status);
}

void BeChar::DelAlteredStatus(AlteredStatusType type, bool b_ignore_infinity) {
    if (!ExistsAlteredStatus(type)) return;
    // The callback removes entries during the walk. Going from the back, a removal does not shift
    // those still to be visited.
    WalkBackwards(m_l_altered_status, [&](AlteredStatus& status) {
        if (status.m_type == type) DelAlteredStatus(status, b_ignore_infinity, true);
    });
}

void BeChar::DelAlteredStatus(AlteredStatusCategory category, bool b_ignore_infinity) {
    WalkBackwards(m_l_altered_status, [&](AlteredStatus& status) {
        if (status.HasCategory(category)) DelAlteredStatus(status, b_ignore_infinity, true);
    });
}

bool BeChar::CallAlteredStatusOnTurnStart(DamageList& l_mdd_collector) {
    if (m_l_altered_status.empty()) return false;
    StatusSnapshot expired = NewSnapshot();
    WalkByIndex(m_l_altered_status, [&](AlteredStatus& status) {
        // Ticking statuses are counted down here and the others in ProcAlteredStatusTurn, so that
        // none loses two counts in one turn.
        if (!status.IsTicking()) return;
        // A status that runs out is dismissed first and ticks afterwards.
        if (!status.IsInfinite() && status.CountDown(1)) {
            // Removal waits until the walk is over, because taking an entry out of a list that is
            // walked forwards by index would make it skip the next one.
            expired.push_back(&status);
            status.End();
        }
        // Reached by infinite statuses too, and by one that has just ended, which so ticks a last
        // time.
        if (const std::optional<MDamageDesc> tick = status.OnTurnStart()) l_mdd_collector.push_back(*tick);
    });
    for (AlteredStatus* status : expired) m_l_altered_status.Remove(*status);
    return !expired.empty();
}

void BeChar::ProcAlteredStatusTurn(DamageList& l_dmg_desc) {
    bool lost_a_status = false;
    WalkBackwards(m_l_altered_status, [&](AlteredStatus& status) {
        // A true result leaves the removal to the caller, which is why it follows at once.
        if (!DecreaseAlteredStatusTurn(status, 1, l_dmg_desc, false)) return;
        m_l_altered_status.Remove(status);
        lost_a_status = true;
    });
    // One report covers all the statuses lost in this walk.
    if (lost_a_status) m_battle_caster->Report().OnUpdateAlteredStatusEffect(*this, NONE);
}

bool BeChar::DecreaseAlteredStatusTurn(AlteredStatus& sb, int n_decrease_val, DamageList& l_dmg_desc,
                                       bool b_ignore_turn_start) {
    if (sb.IsTicking() || sb.IsInfinite()) return false;
    // A status that starts in a later turn does not lose a count yet. With a start turn of 5, it
    // is passed over while the turn count is 4 and counted down from 5 on. OnTurnEnd raises that
    // count only after this walk.
    if (!b_ignore_turn_start && sb.m_n_affect_start_turn > m_battle_caster->m_world.m_n_passed_turn_count) return false;
    if (!sb.CountDown(n_decrease_val)) return false;
    if (const std::optional<MDamageDesc> damage = sb.RunOut()) l_dmg_desc.push_back(*damage);
    return true;
}

void BeChar::ResetAllAlteredStatus() {
    // Copies the ids, because they are needed after the links that list them have ended.
    PoolList<int> unlinked_ids(&m_battle_caster->pool());
    WalkBackwards(m_l_altered_status, [&](AlteredStatus& status) {
        if (status.IsInfinite()) return;
        m_l_altered_status.Remove(status);
        if (status.m_type == LINK_MAIN && !status.m_b_dismissed) {
            // The cast relies on every LINK_MAIN status being a LinkMainStatus.
            const IntList& ids = static_cast<LinkMainStatus&>(status).m_l_linked_sub_inst_id;
            unlinked_ids.insert(unlinked_ids.end(), ids.begin(), ids.end());
        }
        status.End();
    });

    IMotionHandle& handle = m_battle_caster->Report();
    // Reported only after the walk, when the links have ended. A partner may have left the battle
    // by then, so each id is looked up afresh and may yield null.
    for (int id : unlinked_ids) {
        BeChar* unlinked = m_battle_caster->GetBeCharInBattle(id);
        if (unlinked && !unlinked->isCompletelyDead()) handle.OnUpdateAlteredStatusEffect(*unlinked, NONE);
    }
    handle.OnUpdateAlteredStatusEffect(*this, NONE);
}

void BeChar::UnLink() {
    LinkMainStatus* link = GetAlteredStatus<LinkMainStatus>();
    // A link in the middle of its dismissal is left alone, so a call that comes back here from
    // there does not start it again.
    if (link && !link->dismissing) link->UnLink();
}

}  // namespace BattleEngine
