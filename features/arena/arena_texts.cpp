/*
 * Turns battle records, ages in seconds and tier conditions into localized texts.
 */
#include "features/arena/arena_texts.h"

#include <algorithm>

#include "base/numbers.h"
#include "features/common/shared_texts.h"

namespace {

constexpr UiText RANKS_FROM_TO{1931};
constexpr UiText FROM_SCORE{1939};
constexpr UiText MINUTES_AGO{1976};
constexpr UiText HOURS_AGO{1977};
constexpr UiText DAYS_AGO{1978};
constexpr UiText WINS_AND_LOSSES{2003};

constexpr int64_t MINUTE = 60;
constexpr int64_t HOUR = 60 * MINUTE;
constexpr int64_t DAY = 24 * HOUR;

}  // namespace

std::string RecordText(const Arena::TotalBattleHistory& record) {
    const int battles = record.m_n_total_battle_count;
    // Without battles the share is 0, which avoids a division by zero. With 2 wins in 3 battles it
    // is 0.666, shown as 66, next to 1 loss.
    const float share = battles > 0 ? static_cast<float>(record.m_n_win_count) / static_cast<float>(battles) : 0;
    return WINS_AND_LOSSES(record.m_n_win_count, WrapSub(battles, record.m_n_win_count), RoundDown(share * 100));
}

std::string TimeAgoText(int64_t seconds) {
    // 90000 seconds give 1 day and 7200 give 2 hours. Anything under a minute, even a negative age
    // from clocks that differ, is raised to 60 seconds and gives 1 minute.
    if (seconds >= DAY) return DAYS_AGO(seconds / DAY);
    return seconds >= HOUR ? HOURS_AGO(seconds / HOUR) : MINUTES_AGO(std::max(seconds, MINUTE) / MINUTE);
}

std::string QualificationText(const GameData::JoArenaRewardRow& tier) {
    // Ranks go before scores. Without ranks the first score is the lower bound, and a missing or
    // negative one is shown as 0.
    if (tier.ranks.empty()) return FROM_SCORE(tier.scores.empty() ? 0 : std::max(tier.scores.front(), 0));
    // A single rank stands alone; otherwise the first two entries are the ends of the range.
    return tier.ranks.size() == 1 ? RANK_NUMBER(tier.ranks[0]) : RANKS_FROM_TO(tier.ranks[0], tier.ranks[1]);
}
