/*
 * Works out short scores, the order of the boss rewards, and the player and tier of a ranking
 * entry. The functions keep no state of their own.
 */
#include "features/raid/raid_rules.h"

#include <algorithm>
#include <utility>

#include "base/texts.h"
#include "state/present.h"

using GameData::JoSoloRaidBossStatRow;

namespace {

constexpr UiText THOUSANDS{3171};
constexpr UiText MILLIONS{3172};

constexpr int64_t THOUSAND = 1'000;
constexpr int64_t MILLION = 1'000'000;

std::string InUnits(int64_t score, int64_t unit, UiText name) {
    // Integer division cuts instead of rounding: 12,399 in thousands gives 123 tenths, shown as
    // 12.3. Thus 999,999 stays at 999.9 and never reads as 1000.
    const int64_t tenths = score / (unit / 10);
    return Text::Format(static_cast<float>(tenths) / 10) + name();
}

}  // namespace

std::string ConvertScore(int64_t score) {
    if (score >= MILLION) return InUnits(score, MILLION, MILLIONS);
    return score >= THOUSAND ? InUnits(score, THOUSAND, THOUSANDS) : Text::Format(score);
}

GameData::RowList<JoSoloRaidBossStatRow> ClearRewardsOf(int boss_id, int cleared_level) {
    auto rows = Tables().GetSoloRaidBossList(boss_id);
    std::erase_if(rows, [](const JoSoloRaidBossStatRow* row) { return row->m_clear_reward.m_rcode.empty(); });
    std::ranges::stable_sort(rows, {}, [&](const JoSoloRaidBossStatRow* row) {
        // False sorts before true, so open levels come first, each group by rising level: with
        // level 2 cleared, levels 1 to 4 become 3, 4, 1, 2.
        return std::pair(row->m_n_boss_level <= cleared_level, row->m_n_boss_level);
    });
    return rows;
}

Arena::ArenaUser RaiderOf(const SoloRaid::Rank& entry) {
    return Arena::ArenaUser::From({.rank = entry.rank,
                                   .nickname = entry.nickname,
                                   .level = entry.level,
                                   .avatar = entry.avatar,
                                   .joined_guild = entry.joined_guild});
}

GameData::TierType TierOf(const SoloRaid::Rank& entry) {
    const GameData::JoSoloRaidRewardRow* row = Tables().GetSoloRaidReward(entry.rank, entry.tier);
    // An entry whose rank and boss level have no row counts as BEGINNER.
    return row ? row->m_tier : GameData::TierType::BEGINNER;
}
