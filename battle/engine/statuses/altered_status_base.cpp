// Opening, banning and ending a status.
#include "battle/engine/statuses/altered_status_base.h"

#include <algorithm>

#include "base/log.h"
#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

using enum AlteredStatusType;

// Opens a status on a holder, decides whether the holder's bans keep it away, and ends it. Both
// forms of Open share one path that stores holder, giver and turn count, then looks up the table
// row from which the categories come. IsApplyable judges by that row and those categories, so a
// status has to be opened before it is offered. End and RunOut share the dismissed flag: once
// either has finished, both do nothing until Reset clears it.
struct CategoryBan {
    AlteredStatusCategory category;
    AlteredStatusType ban;
};

// INFINITY_ is not listed, so a whole-battle status, which doesn't take its row's categories,
// isn't stopped by them here. A row of category DOT is kept away by BAN_DOT when opened for 3
// turns, but not for 10000.
constexpr CategoryBan CATEGORY_BANS[] = {
    {AlteredStatusCategory::BUFF, BAN_BUFF}, {AlteredStatusCategory::HEAL, BAN_HEAL},
    {AlteredStatusCategory::MEZ, BAN_MEZ},   {AlteredStatusCategory::DEBUFF, BAN_DEBUFF},
    {AlteredStatusCategory::DOT, BAN_DOT},   {AlteredStatusCategory::BAN, ALL_BAN_IMMUNITY},
};

// The status that keeps this very type away, even when it is infinite; NONE for most.
AlteredStatusType OwnBanOf(AlteredStatusType type) {
    switch (type) {
        case BLIND: return BAN_BLIND;
        case CHARM: return BAN_CHARM;
        case SILENCE: return BAN_SILENCE;
        case STUN: return BAN_STUN;
        // Both burns share one ban, which BurningStatus checks again at every tick.
        case BURN:
        case BURN_EX: return BAN_DOT_BURN_ALL;
        case DEC_DOT_IMMUNITY: return BAN_DEC_DOT_IMMUNITY;
        case IRONBLOOD_WILL: return IMMORTAL;
        // IsApplyable looks this up like any other type, so a holder must never count as having
        // NONE, or most statuses would be refused.
        default: return NONE;
    }
}

}  // namespace

void AlteredStatusBase::Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                             int n_turn_cnt, int n_value) {
    OpenCommon(bc, src_char, affect_char_inst_id, affect_skill_db_id, n_turn_cnt);
    m_n_value = n_value;
}

void AlteredStatusBase::Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                             int n_turn_cnt, float f_percentage_value) {
    OpenCommon(bc, src_char, affect_char_inst_id, affect_skill_db_id, n_turn_cnt);
    m_f_percentage_value = f_percentage_value;
}

void AlteredStatusBase::OpenCommon(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                                   int n_turn_cnt) {
    m_bc = &bc;
    m_n_org_turn_cnt = n_turn_cnt;
    // Reset copies the original turn count into the running one, so that count must be stored
    // first.
    Reset(src_char, affect_char_inst_id, affect_skill_db_id);
    m_row = bc.m_lgd->GetAlteredStatusData(m_type);
    // With no row the status stays unusable: IsApplyable refuses it on the null row.
    if (!m_row) return Log::Error("Status {0} of skill {1} is not in the status table", m_type, affect_skill_db_id);
    const bool is_infinite = n_turn_cnt >= INFINITE_FROM_TURNS;
    // The conditional picks either INFINITY_ or both row categories joined: 999 turns give the
    // row's, 1000 give INFINITY_. The result is added to what m_category already holds, not put in
    // its place.
    m_category = m_category | (is_infinite ? AlteredStatusCategory::INFINITY_ : m_row->category_1 | m_row->category_2);
}

void AlteredStatusBase::Reset(BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id) {
    m_src_char = &src_char;
    Reset(affect_char_inst_id, affect_skill_db_id);
}

void AlteredStatusBase::Reset(int affect_char_inst_id, int affect_skill_db_id) {
    m_n_affect_char_inst_id = affect_char_inst_id;
    m_n_affect_skill_db_id = affect_skill_db_id;
    m_n_turn_cnt = m_n_org_turn_cnt;
    m_b_dismissed = false;
}

bool AlteredStatusBase::IsApplyable() const {
    if (!m_row || m_src_char->ExistsAlteredStatus(OwnBanOf(m_type))) return false;
    return std::ranges::none_of(CATEGORY_BANS, [this](const CategoryBan& entry) {
        return HasCategory(entry.category) && m_src_char->ExistsAlteredStatus(entry.ban);
    });
}

void AlteredStatusBase::End() {
    if (m_b_dismissed) return;
    Dismiss();
    m_b_dismissed = true;
}

// Differs from End in going through DismissWithDamage, so a curse hurts and moves on only here;
// ended early through End, it does neither.
std::optional<MDamageDesc> AlteredStatusBase::RunOut() {
    if (m_b_dismissed) return std::nullopt;
    const std::optional<MDamageDesc> damage = DismissWithDamage();
    m_b_dismissed = true;
    return damage;
}

std::optional<MDamageDesc> AlteredStatusBase::DismissWithDamage() {
    Dismiss();
    return std::nullopt;
}

}  // namespace BattleEngine
