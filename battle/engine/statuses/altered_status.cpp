// Opening, banning and ending a status, and the stats that it changes.
#include "battle/engine/statuses/altered_status.h"

#include <algorithm>
#include <type_traits>

#include "base/log.h"
#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

using enum AlteredStatusType;

// Carries a status through its life: it is opened with its numbers and categories, tested against
// the bans of its character, and dismissed once. Opening must come first, since it sets the
// caster, the character and the table row that the test reads. The categories decide which general
// bans apply, while a type's own ban applies whatever its categories are. ChangeStats works in
// both directions by its sign, so a change can be taken back with the opposite one.
struct CategoryBan {
    AlteredStatusCategory category;
    AlteredStatusType ban;
};

// One match is enough to refuse a status, so one with two categories has to get past both bans.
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
        // Both burns answer to the same ban.
        case BURN:
        case BURN_EX: return BAN_DOT_BURN_ALL;
        case DEC_DOT_IMMUNITY: return BAN_DEC_DOT_IMMUNITY;
        case IRONBLOOD_WILL: return IMMORTAL;
        default: return NONE;
    }
}

// The category that a type keeps even when it is infinite.
AlteredStatusCategory LastingCategoryOf(AlteredStatusType type) {
    switch (type) {
        case INC_RECEIVE_DMG:
        case INC_RECEIVE_DMG_CRI:
        case INC_RECEIVE_DMG_HIDE:
        case INC_RECEIVE_DMG_HIDE_NONE: return AlteredStatusCategory::INC_RECEIVE_DMG;
        default: return AlteredStatusCategory::NONE;
    }
}

}  // namespace

AlteredStatus::AlteredStatus(AlteredStatusType type, const Loan& numbers)
    : m_type(type), m_numbers(numbers), m_category(LastingCategoryOf(type)) {}

void AlteredStatus::Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                         int n_turn_cnt, int n_value) {
    OpenCommon(bc, src_char, affect_char_inst_id, affect_skill_db_id, n_turn_cnt);
    // Only the integer payload is set here, and only the real one in the other overload.
    // ChangeStats picks by the stat's type, so the caller has to choose the overload that suits
    // the status.
    m_n_value = n_value;
}

void AlteredStatus::Open(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                         int n_turn_cnt, float f_percentage_value) {
    OpenCommon(bc, src_char, affect_char_inst_id, affect_skill_db_id, n_turn_cnt);
    m_f_percentage_value = f_percentage_value;
}

void AlteredStatus::OpenCommon(BattleCaster& bc, BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id,
                               int n_turn_cnt) {
    m_bc = &bc;
    // Has to precede Reset, which copies it into the remaining turns.
    m_n_org_turn_cnt = n_turn_cnt;
    Reset(src_char, affect_char_inst_id, affect_skill_db_id);
    m_row = bc.m_lgd->GetAlteredStatusData(m_type);
    // Without a row the status keeps only its lasting category, and IsApplyable refuses it.
    if (!m_row) return Log::Error("Status {0} of skill {1} is not in the status table", m_type, affect_skill_db_id);
    const bool is_infinite = n_turn_cnt >= INFINITE_FROM_TURNS;
    // An infinite status gets INFINITY_ in place of its table categories, so a ban on buffs or
    // debuffs no longer matches it through them. The category from the constructor survives: an
    // infinite INC_RECEIVE_DMG has both INFINITY_ and INC_RECEIVE_DMG.
    m_category = m_category | (is_infinite ? AlteredStatusCategory::INFINITY_ : m_row->category_1 | m_row->category_2);
}

void AlteredStatus::Reset(BeChar& src_char, int affect_char_inst_id, int affect_skill_db_id) {
    // This is the character that bears the status: its bans are asked and its stats are changed.
    m_src_char = &src_char;
    Reset(affect_char_inst_id, affect_skill_db_id);
}

void AlteredStatus::Reset(int affect_char_inst_id, int affect_skill_db_id) {
    m_n_affect_char_inst_id = affect_char_inst_id;
    m_n_affect_skill_db_id = affect_skill_db_id;
    m_n_turn_cnt = m_n_org_turn_cnt;
    // Lets a status that has ended be dismissed again after its next use.
    m_b_dismissed = false;
}

bool AlteredStatus::IsApplyable() const {
    // The type's own ban is asked apart from the categories, which is why it also stops an
    // infinite status.
    if (!m_row || m_src_char->ExistsAlteredStatus(OwnBanOf(m_type))) return false;
    // Hiding is refused when this list has fewer than two characters.
    if (m_type == HIDE && m_bc->GetOwnSideCharList(m_src_char->m_side, false).size() < 2) return false;
    return std::ranges::none_of(CATEGORY_BANS, [this](const CategoryBan& entry) {
        return HasCategory(entry.category) && m_src_char->ExistsAlteredStatus(entry.ban);
    });
}

void AlteredStatus::End() {
    // End and RunOut share this flag, so whichever comes second does nothing. Otherwise a stat
    // change could be taken back twice.
    if (m_b_dismissed) return;
    Dismiss();
    m_b_dismissed = true;
}

std::optional<MDamageDesc> AlteredStatus::RunOut() {
    if (m_b_dismissed) return std::nullopt;
    // The flag is set only after this call, so the status does not yet count as dismissed while it
    // runs.
    const std::optional<MDamageDesc> damage = DismissWithDamage();
    m_b_dismissed = true;
    return damage;
}

std::optional<MDamageDesc> AlteredStatus::DismissWithDamage() {
    // No damage comes from here; the empty result tells RunOut's caller that there is none to
    // show.
    Dismiss();
    return std::nullopt;
}

// An integer stat changes by the integer payload, and a real one by the real payload.
void AlteredStatus::ChangeStats(int sign) const {
    BeChar& holder = *m_src_char;
    const auto raise = [&](auto& stat, int by = 1) {
        // The stat's own type picks the payload at compile time, so changing a stat from int to
        // float also changes which payload it reads.
        if constexpr (std::is_same_v<decltype(stat), int&>) {
            // With a payload of 50, raising at sign 1 adds 50 and at sign -1 takes 50 away;
            // lowering does the reverse. Plain signed arithmetic would be undefined on overflow.
            stat = WrapAdd(stat, WrapMul(sign * by, m_n_value));
        } else {
            stat += static_cast<float>(sign * by) * m_f_percentage_value;
        }
    };
    const auto lower = [&](auto& stat) { raise(stat, -1); };
    switch (m_type) {
        case INC_AP: return raise(holder.m_stat_extra_AP);
        case DEC_AP: return lower(holder.m_stat_extra_AP);
        case INC_DP:
        case PETRIFICATION: return raise(holder.m_stat_extra_DP);
        case DEC_DP: return lower(holder.m_stat_extra_DP);
        case INC_DP_P: return raise(holder.m_stat_extra_DP_P);
        case DEC_DP_P: return lower(holder.m_stat_extra_DP_P);
        case INC_CRI: return raise(holder.m_stat_extra_CRI);
        case DEC_CRI: return lower(holder.m_stat_extra_CRI);
        case INC_CRI_DMG: return raise(holder.m_stat_extra_CRI_DMG);
        case DEC_CRI_DMG: return lower(holder.m_stat_extra_CRI_DMG);
        case INC_DMG_INC: return raise(holder.m_stat_extra_DMG_INC);
        case DEC_DMG_INC: return lower(holder.m_stat_extra_DMG_INC);
        case INC_DMG_DEC:
        case LINK_MAIN: return raise(holder.m_stat_extra_DMG_DEC);
        case DEC_DMG_DEC:
        case PARALYSIS: return lower(holder.m_stat_extra_DMG_DEC);
        // Two stats change by different numbers: AP drops by the payload and DP rises by the
        // loan's amount. Both follow the sign, so with an amount of 40 sign 1 adds 40 DP and sign
        // -1 takes it back.
        case IRON_WALL:
            lower(holder.m_stat_extra_AP);
            holder.m_stat_extra_DP = WrapAdd(holder.m_stat_extra_DP, WrapMul(sign, m_numbers.amount));
            return;
        // Types without a stat of their own end up here and change nothing.
        default: return;
    }
}

}  // namespace BattleEngine
