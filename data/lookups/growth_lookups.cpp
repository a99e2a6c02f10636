// Experience, and the growth of characters, equipment, artifacts and runes.
#include <algorithm>

#include "base/numbers.h"
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

// The answer of FindIndexInCharAccumExp for experience above the last sum. It is a fixed number
// and does not follow the table's length.
constexpr int LEVEL_BEYOND_TABLE = 90;

// The entry at level - 1 is the total needed to reach that level. Level 1 and below need 0 and
// never touch the table. With 60 sums, level 60 reads the last entry and level 61 gives -1, which
// callers must not take for an amount of experience.
template <class Sum>
Sum Accumulated(const std::vector<Sum>& sums, int level) {
    if (level < 2) return 0;
    // The signed size keeps the comparison between signed numbers. Levels below 2 have already
    // left, so the index cannot be negative.
    return level > std::ssize(sums) ? -1 : sums[static_cast<size_t>(level - 1)];
}

// Rarity N has its own column of sums, and the other rarities share one. Both directions of the
// conversion use this choice, so they agree on the column.
const std::vector<int>& SumsFor(const JoCharExp& table, Rarity rarity) {
    return rarity == Rarity::N ? table.m_l_accumulate_exp_n : table.m_l_accumulate_exp;
}

}  // namespace

// Looks up the row of the level to be reached, not the current one. This is the single step, while
// GetUserAccumulateExp gives the total from the start.
int LocalGameData::GetUserDeltaExp(int next_level) const {
    return FieldOrNothing(First(m_user_info, Is(&JoUserInfoRow::user_level, next_level)), &JoUserInfoRow::user_exp);
}

int64_t LocalGameData::GetUserAccumulateExp(int next_level) const {
    return Accumulated(m_user_info.m_l_accumulate_exp, next_level);
}

int LocalGameData::GetGuildDeltaExp(int next_level) const {
    return FieldOrNothing(GetGuildInfoRow(next_level), &JoGuildInfoRow::m_n_exp);
}

int64_t LocalGameData::GetGuildAccumulateExp(int next_level) const {
    return Accumulated(m_guild_info.m_l_accumulate_exp, next_level);
}

// The level must have a row, since the result carries no sign of a miss. GetCharAccumulateExp
// instead answers -1 above the table.
int LocalGameData::GetCharExpDelta(int level, Rarity rarity) const {
    const JoCharExpRow& row = Existing(First(m_char_exp, Is(&JoCharExpRow::m_n_level, level)), level);
    return rarity == Rarity::N ? row.m_n_exp_n_delta : row.m_n_exp_delta;
}

int LocalGameData::GetCharAccumulateExp(int next_level, Rarity rarity) const {
    return Accumulated(SumsFor(m_char_exp, rarity), next_level);
}

// Turns total experience into a level counted from 1, the reverse of GetCharAccumulateExp. The
// sums must be in ascending order, because the search stops at the first one that is at least exp.
// With sums 0, 100 and 300, an exp of 100 gives 2, 150 also gives 2, 300 gives 3, and 301 gives
// LEVEL_BEYOND_TABLE.
int LocalGameData::FindIndexInCharAccumExp(int exp, Rarity rarity) const {
    const std::vector<int>& sums = SumsFor(m_char_exp, rarity);
    const auto reached = std::ranges::find_if(sums, [&](int sum) { return sum >= exp; });
    if (reached == sums.end()) return LEVEL_BEYOND_TABLE;
    const int position = static_cast<int>(reached - sums.begin());
    // An exact match has just reached the level at this position, which counted from 1 is position
    // + 1. Otherwise the sum found is still ahead, and the level before it has the number
    // position.
    return *reached == exp ? position + 1 : position;
}

// Rows are taken by position, star 1 being the first, so the table must list the stars in order
// without gaps.
const JoCharMaxLvRow& LocalGameData::GetCharMaxLvRow(int star) const {
    return ExistingAt(m_char_max_lv.m_rows, WrapSub(star, 1));
}

const JoExpPotionRow* LocalGameData::GetExpPotionRow(std::string_view rcode) const {
    return First(m_exp_potion, Is(&JoExpPotionRow::rcode, rcode));
}

const JoCharTypeNormalRecycleRow* LocalGameData::GetNormalRecycle(Rarity rarity, int star) const {
    using Row = JoCharTypeNormalRecycleRow;
    // Rarity and star must match on the same row; neither of them picks a row by itself.
    return First(m_char_type_normal_recycle, Is(&Row::rarity, rarity), Is(&Row::star, star));
}

const JoCharArtifactArmorStatRow* LocalGameData::GetArtiArmorStatRow(ClassType class_type, Rarity rarity) const {
    using Row = JoCharArtifactArmorStatRow;
    return First(m_char_arti_stat, Is(&Row::class_type, class_type), Is(&Row::rarity, rarity));
}

const JoCharArtifactStarUpRow* LocalGameData::GetArtiStarUpRow(int star) const {
    return First(m_arti_star_up, Is(&JoCharArtifactStarUpRow::want_star, star));
}

const JoCharArtifactUnmountRow* LocalGameData::GetArtiUnmountRow(Rarity rarity) const {
    return First(m_arti_unmount, Is(&JoCharArtifactUnmountRow::rarity, rarity));
}

const JoCharArtifactLvUpRow* LocalGameData::GetArtiLvUpRow(int level) const {
    return First(m_arti_level_up, Is(&JoCharArtifactLvUpRow::level, level));
}

const JoCharArtifactStatRow* LocalGameData::GetArtiStatRow(Rarity rarity, int star) const {
    return First(m_arti_stat, Is(&JoCharArtifactStatRow::rarity, rarity), Is(&JoCharArtifactStatRow::star, star));
}

const JoArtiRecycleRow* LocalGameData::GetArtiRecycleRow(Rarity rarity) const {
    return First(m_arti_recycle, Is(&JoArtiRecycleRow::m_rarity, rarity));
}

const JoRuneRow* LocalGameData::GetRuneInfo(int rune_no) const {
    return First(m_rune, Is(&JoRuneRow::rune_no, rune_no));
}

// Finds a rune by kind and rarity when its number is not known. If several runes share both, the
// caller still gets a single row.
const JoRuneRow* LocalGameData::GetRuneInfo(RuneCategory category, Rarity rarity) const {
    return First(m_rune, Is(&JoRuneRow::rune_category, category), Is(&JoRuneRow::rarity, rarity));
}

const JoRuneRecycleRow* LocalGameData::GetRuneRecycleInfo(Rarity rarity) const {
    return First(m_rune_recycle, Is(&JoRuneRecycleRow::rarity, rarity));
}

const JoRuneSetRow* LocalGameData::GetRuneSetInfo(RuneCategory category) const {
    return First(m_rune_set, Is(&JoRuneSetRow::category, category));
}

const JoRuneGrowRow* LocalGameData::GetRuneGrowInfo(Stat stat, Rarity rarity, bool is_percent) const {
    using Row = JoRuneGrowRow;
    // The percent flag is part of the match, so one stat and rarity can have separate growth rows
    // for percent and non-percent values.
    return First(m_rune_grow, Is(&Row::stat_type, stat), Is(&Row::rarity, rarity), Is(&Row::b_is_percent, is_percent));
}

const JoRuneEnchantRow* LocalGameData::GetRuneEnchantCostInfo(int enchant) const {
    return First(m_rune_enchant, Is(&JoRuneEnchantRow::rune_enchant, enchant));
}

}  // namespace GameData
