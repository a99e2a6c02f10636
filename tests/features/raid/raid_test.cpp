// The raid's numbers and the end of its season, on the whole client.
#include <gtest/gtest.h>

#include "features/raid/raid_rules.h"
#include "tests/drive/driver.h"

namespace {

TEST(Raid, ScoresAreCutOffAndClearedLevelsComeLast) {
    Driver player;
    player.Enter("veteran");
    // Digits are cut and not rounded: 1299 gives 1.2K, and 999,999 stays at 999.9K instead of
    // becoming 1000K.
    const std::pair<int64_t, const char*> SCORES[] = {{999, "999"},        {1000, "1K"},      {1299, "1.2K"},
                                                      {999'999, "999.9K"}, {1'000'000, "1M"}, {12'345'678, "12.3M"}};
    for (const auto& [score, text] : SCORES) EXPECT_EQ(ConvertScore(score), text);

    const auto rows = ClearRewardsOf(5001, 5);
    // Level 5 is cleared, so levels 6 to 60 fill rows 0 to 54, and the cleared 1 to 5 follow in
    // rows 55 to 59.
    ASSERT_EQ(rows.size(), 60u);
    EXPECT_EQ(rows.front()->m_n_boss_level, 6);
    EXPECT_EQ(rows[55]->m_n_boss_level, 1);
    EXPECT_EQ(rows.back()->m_n_boss_level, 5);
}

}  // namespace
