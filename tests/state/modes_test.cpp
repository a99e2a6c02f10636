// The rules of shop limits, raid seasons, pacts and guild names.
#include "base/locale_ruler.h"
#include "protocol/deltas.h"
#include "state/dormant/own_counts.h"
#include "state/dormant/records.h"
#include "tests/state/player_test.h"

namespace {

using GameData::ShopType;
using UtilityTime::ConvertToUnixTimestamp;
using Modes = PlayerTest;

TEST_F(Modes, AShopLimitStartsAgainWithItsGameDayWeekOrMonth) {
    // Product 1 restarts daily, 7 weekly and 6 monthly, at 20:00 UTC. The 3rd is a Sunday, so a
    // purchase at 19:00 lasts one hour more and one at 21:00 a whole week. On the 31st of January
    // 21:00 already counts as February, which ends at 20:00 on the 29th.
    const struct {
        int product;
        DateTime bought, restart;
    } cases[] = {
        {1, {2024, 3, 6, 19, 59}, {2024, 3, 6, 20}}, {1, {2024, 3, 6, 20}, {2024, 3, 7, 20}},
        {7, {2024, 3, 3, 21}, {2024, 3, 10, 20}},    {7, {2024, 3, 3, 19}, {2024, 3, 3, 20}},
        {6, {2024, 1, 31, 21}, {2024, 2, 29, 20}},
    };
    constexpr int NEVER_RESET = 4;
    BoughtInfo& shop = Player().m_shop.Open(ShopType::SHOP_DIAMOND);
    for (const auto& [product, bought, restart] : cases) {
        SCOPED_TRACE(bought.ToString());
        for (const int id : {product, NEVER_RESET}) shop.Product(id) = {id, 2, ConvertToUnixTimestamp(bought)};
        for (const bool is_over : {false, true}) {
            // One second before the restart both purchases still count, and at the restart they
            // are gone without any call but the reading.
            now = restart.AddSeconds(is_over ? 0 : -1);
            EXPECT_EQ(shop.BoughtCount(product), is_over ? 0 : 2);
            EXPECT_EQ(shop.BoughtCount(NEVER_RESET), 2);
        }
    }
}

TEST_F(Modes, RaidSeasonsRepeatEveryYearAndTurnWithTheGameDay) {
    SoloRaid& raid = Player().m_solo_raid;
    // At 20:00 on the last day of December the game day is the 1st of January, which is season 1
    // again.
    const int64_t new_year = ConvertToUnixTimestamp({2024, 12, 31, 20});
    EXPECT_EQ(SoloRaid::GetSeasonId(new_year), 1);
    raid.m_n_season_id = 12;
    EXPECT_TRUE(raid.CheckInSeason(new_year - 1));
    EXPECT_FALSE(raid.CheckInSeason(-1));
    // The last season ends on the same date whether it is asked about in December or on New Year's
    // Day, when it must not jump a year ahead.
    for (const DateTime today : {DateTime(2024, 12, 15), DateTime(2025, 1, 1)}) {
        now = today;
        EXPECT_EQ(GetEndDateTime(raid), DateTime(2025, 1, 1));
    }
}

TEST_F(Modes, ThePlayerTakesTheLastRowOfAFullRaidRanking) {
    std::vector<SoloRaid::Rank> ranking;
    for (int rank = 1; rank <= 100; ++rank) ranking.push_back({.rank = rank, .score = 1000 - rank, .user_id = -rank});
    Player().parties.GetPartyInfo(PartyType::SOLO_RAID).JoinParty(Gain(7, 12), {0, 0});
    // The score of 997 ties with rank 3, and the player goes in behind it at index 3. The second
    // call must not add another row or push one more out.
    for (int again = 0; again < 2; ++again) CompareRank(997, 4, 5, ranking);

    ASSERT_EQ(ranking.size(), 100u);
    EXPECT_EQ(ranking[3].user_id, USER_ID);
    EXPECT_EQ(ranking[3].party.at(0).char_no, 7);
    // The row of rank 100 made way for the player.
    EXPECT_EQ(ranking.back().rank, 99);
}

TEST_F(Modes, APactTermIsAnnouncedOnlyWhenItIsReached) {
    GameData::JoPactRow& pact = *Tables().GetPactRow(1);
    GameData::TermInfo& item_term = pact.m_l_terms.at(0);
    int notices = 0;
    // Notices of other quest types add 0.
    StateHooks::on_quest_notice.Add(
        app.Get(), [&](const QuestNotice& notice) { notices += notice.type == GameData::QuestType::PACT; });
    const auto change = [&](int amount) {
        // The quantity is always positive, and the list it is put in tells a gain from a loss.
        protos::InventoryDelta delta;
        (amount > 0 ? delta.item_added
                    : delta.item_removed) = {{.item_id = "GOLD_ITEM:1", .quantity = std::abs(amount)}};
        Player().ApplyInvenDelta(delta);
        return std::pair(item_term.m_b_cleared, notices);
    };
    // The term wants three: two are too few, the third clears it with a notice, and a fourth adds
    // none. Losing two takes the term back silently.
    EXPECT_EQ(change(2), std::pair(false, 0));
    EXPECT_EQ(change(1), std::pair(true, 1));
    EXPECT_EQ(change(1), std::pair(true, 1));
    EXPECT_EQ(change(-2), std::pair(false, 1));

    // A term that the reset lists as completed is cleared again without a second notice.
    Player().m_pacts.Reset({{.id = 1, .completed_terms = {1}}});
    EXPECT_EQ(change(1), std::pair(true, 1));
    const protos::QuestDelta::Count stamina{.event_ = protos::QuestEventID::Q_USE_STAMINA, .count = 120};
    Player().m_quests.ApplyQuestDelta(protos::QuestDelta{.count = {stamina}});
    // The stamina term was not in that list, so reaching it is announced.
    EXPECT_EQ(notices, 2);

    Player().m_pacts.RefreshPactInfo(2);
    EXPECT_TRUE(Player().m_pacts.m_b_active_pact_btn);
    // Refreshing with 1 marks this pact as summoned, which switches the button off.
    Player().m_pacts.RefreshPactInfo(1);
    EXPECT_TRUE(pact.m_b_summoned);
    EXPECT_FALSE(Player().m_pacts.m_b_active_pact_btn);
}

}  // namespace
