// The indexes, and the look-ups that have a rule of their own.
#include "data/dormant/lookups.h"

#include <gtest/gtest.h>

#include "base/locale_ruler.h"
#include "base/server_clock.h"
#include "data/lookups/query.h"
#include "tests/data/row_fixtures.h"
#include "tests/support/log_capture.h"

using namespace GameData;
using protos::EventClearTermID;
using protos::QuestEventID;

namespace {

// Each test gets a new fixture object, and with it empty tables and an empty log.
class Lookups : public testing::Test {
protected:
    // The clock is shared by the whole process, so a day set by one test would otherwise reach the
    // next.
    void TearDown() override { ServerClock::Reset(); }

    // Game days turn at 20:00 UTC, so this is the first moment of the day.
    static void SetGameDay(int month, int day) {
        // SetGameDay(3, 1) gives 28 February, 20:00 UTC. The lambda captures by value because the
        // clock calls it after this function has returned.
        ServerClock::Reset([=] { return DateTime(2021, month, day).AddHours(-4); });
    }

    LocalGameData data;
    LogCapture log;
};

// A field of a row that may be missing; -1 then.
template <class Row>
int IdOr(const Row* row, int Row::* id) {
    return row ? row->*id : -1;
}

// The numbers are joined without a separator, so the ids 1 and 23 look like 12 and 3. Tests that
// spell out a result therefore use values of one digit.
template <class Row>
std::string Ids(const RowList<Row>& rows, int Row::* id) {
    std::string ids;
    for (const Row* row : rows) ids += std::to_string(row->*id);
    return ids;
}

TEST_F(Lookups, AnIndexAnswersLikeAWalk) {
    for (int i = 0; i < 500; ++i) {
        // As 7 and 90 have no common factor, the boss ids take all values from -20 to 69, each in
        // five or six rows. The loop below goes from -25 to 74 and so also asks for ids that miss
        // on both sides.
        data.m_solo_raid_boss.m_rows.push_back({.m_n_id = i, .m_n_boss_id = i * 7 % 90 - 20, .m_n_boss_level = i % 4});
    }
    // BuildLookups is not called for this copy, so its answers come from walking the rows and
    // serve as the standard.
    LocalGameData walked;
    walked.m_solo_raid_boss = data.m_solo_raid_boss;
    data.BuildLookups();
    // The tables are moved after the indexes were built, so the indexes must still be right in the
    // new object.
    const LocalGameData indexed = std::move(data);

    constexpr auto ID = &JoSoloRaidBossStatRow::m_n_id;
    for (int boss = -25; boss < 75; ++boss) {
        EXPECT_EQ(Ids(indexed.GetSoloRaidBossList(boss), ID), Ids(walked.GetSoloRaidBossList(boss), ID));
        EXPECT_EQ(IdOr(indexed.GetSoloRaidBoss(boss, 2), ID), IdOr(walked.GetSoloRaidBoss(boss, 2), ID));
    }
    // Boss -20 has the rows 0, 90, 180 and so on. Row 90 is the first of them with level 2, since
    // 90 % 4 is 2.
    EXPECT_EQ(IdOr(indexed.GetSoloRaidBoss(-20, 2), ID), 90);
}

TEST_F(Lookups, ByKeyTestOnlyAFewRows) {
    for (int i = 0; i < 4096; ++i) {
        // All steps are multiples of 1024, so their low ten bits are zero and a hash that kept
        // only those would put all rows together. Each row also holds its id twice in its list.
        data.m_quest_guide.m_rows.push_back({.m_n_step = i * 1024, .m_l_guide_info = {{.m_n_id = i}, {.m_n_id = i}}});
    }
    data.BuildLookups();
    ASSERT_EQ(data.m_quest_guide.indexes.size(), 2u);
    for (int i = 0; i < 4096; ++i) {
        // Find goes by the hash alone and may return rows with other keys, which the look-up then
        // has to test. The limit keeps that work small among 4096 rows.
        EXPECT_LE(data.m_quest_guide.indexes[0].Find(HashOfKey(i * 1024)).size(), 16u);
        EXPECT_EQ(data.GetQuestGuideStep(i), i * 1024);
    }
    // Row 9 holds the key twice and must still be found once.
    EXPECT_EQ(All(data.m_quest_guide, HoldsKey(&JoQuestGuideRow::m_l_guide_info, Is(&GuideInfo::m_n_id, 9))).size(),
              1u);

    // Only a walk could find a key that was changed behind the index's back.
    data.m_quest_guide.m_rows[5] = {.m_n_step = -1, .m_l_guide_info = {{.m_n_id = -1}}};
    EXPECT_TRUE(data.GetQuestGuideInfos(-1).empty());
    EXPECT_EQ(data.GetQuestGuideInfo(-1), nullptr);
}

TEST_F(Lookups, SeeRowsThatAreAddedLater) {
    data.m_skill_data.m_rows = {{.id = 1}};
    data.m_aoe.m_rows = {{.id = 1}};
    data.BuildLookups();
    // Adding a row can move the table's storage, so pointers to rows that were taken earlier must
    // not be used afterwards.
    data.m_skill_data.m_rows.push_back({.id = 2});
    data.m_aoe.m_rows.push_back({.id = 2});
    // This row is found although nothing was rebuilt since it was added.
    EXPECT_NE(data.GetAoeData(2), nullptr);
    data.BuildLookups();
    // A second BuildLookups takes in the new row and keeps the old one.
    EXPECT_TRUE(data.GetSkillData(1) && data.GetSkillData(2));
}

// Callers rely on how each look-up misses: with a null pointer, a default value, an empty list or
// an exception, and with or without an error in the log. The calls up to the check for an empty
// log are the silent ones.
TEST_F(Lookups, ThatMissAreSilentLoggedEmptyOrRaised) {
    data.BuildLookups();
    EXPECT_EQ(data.GetCharAllyData(1), nullptr);
    EXPECT_EQ(data.GetSkinData(1, 0), nullptr);
    EXPECT_EQ(GetCharSellCost(data, 1), 0);
    EXPECT_EQ(data.GetEventMissionRowData(1).id, 0);
    EXPECT_EQ(data.GetGuildIconSpriteName(5), "guild_icon_basic");
    EXPECT_TRUE(data.GetHotdealShopDatas(1).empty() && data.GetPackageDatas(1).empty() &&
                data.GetQuestGuideInfos(1).empty() && data.GetHotTimeInfos(1).empty() &&
                GetOpenFestivalDatas(data, 1).empty());
    EXPECT_THROW(data.GetCharRarity(1), std::out_of_range);
    EXPECT_THROW(data.GetCharMaxLvRow(0), std::out_of_range);
    EXPECT_THROW(GetFestivalDatas(data, 1), std::out_of_range);
    EXPECT_THROW(GetMinorRow(data, 0, 0, 0), std::out_of_range);
    EXPECT_TRUE(log.errors.empty());

    EXPECT_EQ(data.GetSkillData(9), nullptr);
    EXPECT_EQ(data.GetItemInfoRow(ItemCategory::GOLD, 0), nullptr);
    // A category without a name is written as its number in the error.
    EXPECT_EQ(data.GetItemInfoRow(ItemCategory{99}, 1), nullptr);
    EXPECT_EQ(data.GetHotTimeid(HotTimeType::DOUBLE_ARENA_POINT), 0);
    // This one both logs and throws.
    EXPECT_THROW(data.GetExploreIdInfo(4), std::out_of_range);
    EXPECT_EQ(log.errors,
              (std::vector<std::string>{"Can't Find Skill Data, SKILL ID : 9", "Can't Find Item Info, RCODE : GOLD:0",
                                        "Can't Find Item Info, RCODE : 99:1",
                                        "HOT_TIME 시트에 [DOUBLE_ARENA_POINT] 타입의 row 정보가 없습니다.",
                                        "Explore ID :4 is not found!!"}));
}

TEST_F(Lookups, ASkinMayBringItsOwnMotions) {
    // Character 1 has motion 10, and only its skin 2 brings another, 20. Motion 30 of character 2
    // has no row.
    data.m_char_ally_master.m_rows = {
        {.id = 1, .prf_motion_id = 10, .l_skin = {{.skin_id = 2, .char_prf_motion_id = 20}, {.skin_id = 3}}},
        {.id = 2, .prf_motion_id = 30}};
    data.m_prf_motion.m_rows = {{.id = 10, .prf_name = "own"}, {.id = 20, .prf_name = "skin"}};
    data.BuildLookups();
    EXPECT_EQ(data.GetCharPrfName(1, 2), "skin");
    // No skin, a skin without a motion and an unknown skin all fall back to the character's own
    // motion.
    for (int skin : {0, 3, 4}) EXPECT_EQ(data.GetCharPrfName(1, skin), "own");
    EXPECT_EQ(data.GetPrfMotionData("skin"), &data.m_prf_motion.m_rows[1]);
    EXPECT_EQ(data.GetCharPrfName(2, 0), "");
    // This stands before the next call so that it sees only the error of GetCharPrfName.
    EXPECT_EQ(Show(log.errors), "[Can't Find MotionData, CHAR_ID : 2 , SKIN_ID : 0]");
    EXPECT_EQ(MessageOf([&] { GetMotionInfoBySkillType(data, 2, {}); }), "There is No CharPrfMotionData by CharId : 2");
}

TEST_F(Lookups, CharacterListsKeepToTheAlbum) {
    // Character 2 differs by being outside the album, 3 by its type, and 4 by having two classes
    // at once.
    data.m_char_ally_master.m_rows = {
        {.id = 1,
         .in_album = true,
         .class_type = ClassType::DEALER,
         .battle_type1 = CharBattleType::JUMP_ATTACK,
         .battle_type2 = CharBattleType::BACK_ATTACK},
        {.id = 2, .in_album = false, .class_type = ClassType::DEALER},
        {.id = 3, .in_album = true, .char_type = CharType::EXP, .class_type = ClassType::DEALER},
        {.id = 4,
         .in_album = true,
         .class_type = ClassType::TANKER | ClassType::SUPPORTER,
         .battle_type1 = CharBattleType::BACK_ATTACK_DEFENCE},
        {.id = 5,
         .in_album = true,
         .class_type = ClassType::TANKER,
         .battle_type1 = CharBattleType::JUMP_ATTACK_DEFENCE},
        {.id = 6, .in_album = true, .class_type = ClassType::SUPPORTER},
    };
    std::vector<std::string> lists;
    for (InfoType type : ValuesOf<InfoType>()) {
        lists.push_back(Ids(data.GetCharListData(type), &JoCharAllyMasterRow::id));
    }
    // One list for each InfoType, in the order of the enum. Character 2 is in none. Character 3 is
    // missing among the dealers because of its type, and 4 is in no class list, so a class must
    // match exactly. Character 1 is listed under both of its battle types.
    EXPECT_EQ(Show(lists), "[13456,1,5,6,3,3,1,1,5,4]");
    // This look-up goes by the type alone, so character 2 is in it although the album leaves it
    // out.
    EXPECT_EQ(Ids(GetAllyDataByTypeAll(data, CharType::NORMAL), &JoCharAllyMasterRow::id), "12456");
}

TEST_F(Lookups, ExperienceAndTiers) {
    data.m_char_exp.m_rows = {{1, 0, 0, 0}, {2, 100, 0, 10}, {3, 200, 0, 20}};
    // The sums are made here from the rows; the look-ups below read them.
    data.m_char_exp.Complete();
    std::vector<int> sums;
    for (int level : {1, 2, 3, 4}) sums.push_back(data.GetCharAccumulateExp(level, Rarity::NONE));
    // The rows hold the cost of each level, so level 3 needs 100 + 200. A level past the table
    // gives -1.
    EXPECT_EQ(Show(sums), "[0,100,300,-1]");
    std::vector<int> levels;
    for (int exp : {0, 50, 100, 299, 300, 301}) levels.push_back(data.FindIndexInCharAccumExp(exp, Rarity::SSR));
    // The level is the last one whose sum is reached: 299 is still level 2, 300 is level 3.
    // Anything above the last sum gives 90, whatever the table's length.
    EXPECT_EQ(Show(levels), "[1,1,2,2,3,90]");
    // Rarity N has the costs 10 and 20, so level 3 begins at 30.
    EXPECT_EQ(data.FindIndexInCharAccumExp(29, Rarity::N), 2);
    EXPECT_EQ(data.GetCharExpDelta(3, Rarity::N), 20);
    data.m_char_arti_exp.m_l_accumulate_exp = {0, 100, 300};
    std::vector<int> positions;
    for (int exp : {0, 1, 100, 101, 301}) positions.push_back(FindIndexInArtiAccumExp(data, exp));
    // Here the search rounds up, unlike that for characters: the result is the position of the
    // first sum that is not below the amount, so 1 already gives position 1. Past the end it is
    // -1.
    EXPECT_EQ(Show(positions), "[0,1,1,2,-1]");

    data.m_char_awaken.m_rows = {{.tier = Tier::ONE, .awaken = 1}, {.tier = Tier::ONE | Tier::TWO, .awaken = 1}};
    // Tiers are flags, and one in common is enough: the second row shares TWO with the request,
    // the first shares nothing.
    EXPECT_EQ(GetCharAwakenRow(data, Tier::TWO | Tier::THREE, 1), &data.m_char_awaken.m_rows[1]);
}

TEST_F(Lookups, RaidRewardsGoByRankThenByBossLevel) {
    // One number is a single rank, two are the first and last of a range, both included.
    data.m_solo_raid_reward.m_rows = {{.m_n_id = 1, .m_ranks = {1}},
                                      {.m_n_id = 2, .m_ranks = {2, 100}},
                                      {.m_n_id = 3, .m_entrance_boss_lvs = {5, 9}},
                                      {.m_n_id = 4, .m_entrance_boss_lvs = {1, 4}}};
    // A rank of 101 or 0 lies in no range, so the boss level decides: 7 falls into 5 to 9, row 3.
    // Level 0 fits neither level range and still gets row 4. A negative rank gets nothing, even
    // with a level that fits.
    const int cases[][3] = {{1, 7, 1}, {2, 7, 2}, {100, 7, 2}, {101, 7, 3},
                            {0, 9, 3}, {0, 0, 4}, {101, 0, 4}, {-1, 7, -1}};
    for (const auto& [rank, level, id] : cases) {
        EXPECT_EQ(IdOr(data.GetSoloRaidReward(rank, level), &JoSoloRaidRewardRow::m_n_id), id) << rank << " " << level;
    }
}

TEST_F(Lookups, ArenaTiersGoByRankThenByScore) {
    data.m_arena_reward.m_rows = {{.id = 1, .ranks = {1}},
                                  {.id = 2, .ranks = {2, 50}},
                                  {.id = 3, .scores = {1000, 9999}},
                                  {.id = 4, .scores = {10, 999}}};
    data.BuildLookups();
    // The limit is derived from the rows: 50 is the largest rank that any of them names.
    EXPECT_EQ(data.ConstData().max_arena_rank, 50);
    // Rank 51 is past the limit, so the score 999 decides and gives row 4, whose next tier begins
    // at 1000. In the top tier the answer is that tier's own start, 1000, and a tier reached by
    // rank gives -1.
    const int cases[][4] = {{1, 10, 1, -1}, {50, 10, 2, -1}, {51, 999, 4, 1000}, {0, 10, 4, 1000}, {0, 5000, 3, 1000}};
    for (const auto& [rank, score, id, next_score] : cases) {
        EXPECT_EQ(IdOr(data.GetArenaRewardByRankOrScore(rank, score), &JoArenaRewardRow::id), id)
            << rank << " " << score;
        EXPECT_EQ(data.GetNextArenaTierScore(rank, score), next_score) << rank << " " << score;
    }
    // A score of 9 is below the lowest tier, which begins at 10.
    EXPECT_THROW(data.GetNextArenaTierScore(0, 9), std::out_of_range);
}

TEST_F(Lookups, SummonsFollowTheGameDay) {
    constexpr ResetTimeType HALF = ResetTimeType::HALF_MONTH;
    data.m_gacha_pickup.m_rows = {
        {GachaPickupType::CHAR_1,
         {{4, 5, 16, HALF}, {3, 4, 9, ResetTimeType::ONE_MONTH}, {2, 3, 16, HALF}, {1, 3, 1, HALF}}}};
    data.m_rotaion_char.m_rows = {{1, {}, 3, 1}, {2, {}, 3, 16}, {3, {}, 4, 1}, {4, {}, 5, 16}};
    // A half month runs from the 1st to the 15th or from the 16th to the month's end. The days
    // left count to the 16th in the first half, so 15 March gives 1, and to the last day in the
    // second, so 31 March gives 0.
    const int cases[][4] = {{2, 28, -1, 0}, {3, 1, 1, 15},  {3, 15, 1, 1},  {3, 16, 2, 15}, {3, 31, 2, 0},
                            {4, 1, 3, 15},  {5, 15, -1, 0}, {5, 16, 4, 15}, {6, 1, -1, 0}};
    for (const auto& [month, day, id, days_left] : cases) {
        SCOPED_TRACE(Text::Fill("{0}-{1}", month, day));
        SetGameDay(month, day);
        EXPECT_EQ(IdOr(data.GetGachaPickupInfo(GachaPickupType::CHAR_1), &GachaPickupData::m_n_id), id);
        EXPECT_EQ(IdOr(GetRotationCharData(data), &JoRotationCharacterRow::id), id);
        // Where no row applies, the last number of the case is only a filler and isn't compared.
        if (id > 0) {
            EXPECT_EQ(GetRotationCharRemain(data), days_left);
        }
    }
}

TEST_F(Lookups, TheRewardableQuestStaysWithinOneTerm) {
    constexpr QuestEventID WIN = QuestEventID::Q_ARENA_ATTACK_WIN;
    data.m_quest_main.m_rows = {{10, WIN, 1}, {11, WIN, 5}, {12, WIN, 9}, {13, QuestEventID::Q_ARENA_JOIN, 1}};
    // From quest 10 a count of 5 reaches quest 11, and 100 reaches 12 but not 13, which has
    // another term. Quest 12 needs 9, so a count of 5 gives nothing. The id 9 isn't in the table,
    // and its result is 13.
    const int cases[][3] = {{10, 0, -1}, {10, 5, 11}, {10, 100, 12}, {12, 5, -1}, {9, 100, 13}};
    for (const auto& [start, count, id] : cases) {
        EXPECT_EQ(IdOr(data.GetRewardableMainQuest(start, count), &JoQuestMainRow::m_n_id), id)
            << start << " " << count;
    }
}

TEST_F(Lookups, EventsAndProductsAreFiltered) {
    data.m_event_schedule.m_rows = {
        {.n_id = 1, .b_active = false, .sheet_group_no = 7},
        {.n_id = 2, .b_active = true, .sheet_type = EventSheetType::CHAPTER, .sheet_group_no = 7}};
    data.m_dia_shop_cash.m_rows = {{.m_id = "a", .m_n_diamond = 1},
                                   {.m_id = "b", .m_n_diamond = 2, .m_b_buyable = true},
                                   {.m_id = "a", .m_n_diamond = 3}};
    // The second number is the id of the task's text.
    const auto task = [](int id, int text) {
        return FestivalRowData{.id = id, .m_n_locale_id = text, .m_event_clear_terms = EventClearTermID::E_AWAKEN};
    };
    data.m_festival.m_l_rows = {{{1, {{.m_l_festival = {task(1, 0), task(2, 5), task(3, 5)}}}}},
                                {{2, {{.m_l_festival = {task(4, 5)}}}}}};
    data.BuildLookups();

    EXPECT_EQ(Ids(data.GetEventScheduleInfos(EventType::ATTENDANCE), &JoEventScheduleRow::n_id), "2");
    // The inactive event is left out of the list above, but asking for it by id still finds it.
    EXPECT_NE(data.GetEventScheduleInfo(1), nullptr);
    EXPECT_EQ(IdOr(data.GetEventScheduleInfoByChapterGroupNo(7), &JoEventScheduleRow::n_id), 2);
    EXPECT_EQ(Ids(GetDiaShopCashDatasByBuyable(data, 0), &JoDiaShopCashRow::m_n_diamond), "2");
    const std::string wanted[] = {"b", "a", "c"};
    // The result follows the order of the wanted ids, not that of the table. Both rows named a are
    // taken, and the unknown c is skipped.
    EXPECT_EQ(Ids(GetDiaShopCashDatas(data, wanted), &JoDiaShopCashRow::m_n_diamond), "213");
    // The won has its own sign; yen are shown with the dollar sign.
    EXPECT_EQ(GetFullCost("KRW", "5,500") + GetFullCost("JPY", "480"), "\\ 5,500$ 480");
    // Task 1 has no text and is dropped. Tasks 2 and 3 share text 5 in one festival, and only the
    // first is kept, while task 4 has the same text in another festival and stays.
    EXPECT_EQ(Show(GetFestivalDatas(data, EventClearTermID::E_AWAKEN)), Show(std::vector{task(2, 5), task(4, 5)}));
    EXPECT_EQ(GetFestivalDatas(data, 2).at(0).m_l_festival.at(0).id, 4);
}

TEST_F(Lookups, TheBattleScoreRoundsEachTermUp) {
    // A reference into the tables, so the changes to power_const below take effect in the next
    // call.
    JoConstDataRow& weights = data.m_const_data.m_row;
    weights = RowOf<JoConstDataRow>(
        "POWER_CONST=1|POWER_CONST_AP=0.5|POWER_CONST_HP=10%|POWER_CONST_DP=3|POWER_CONST_CRI=50|POWER_CONST_CRI_DMG="
        "100|POWER_CONST_DMG_INC=200|POWER_CONST_DMG_DEC=400|POWER_CONST_AWAKEN=1000|POWER_CONST_ARTI_MATCH=10000|"
        "POWER_CONST_ARTI_MISS_MATCH=100000");
    // 3 * 0.5 is 1.5 and becomes 2. The critical rate is a percentage, so the next line has 1 /
    // 100 * 50, which is 0.5 and becomes 1.
    EXPECT_EQ(data.CharBattleScore({.ap = 3}), 2);
    EXPECT_EQ(data.CharBattleScore({.cri = 1}), 1);
    // 0.3 is a little above itself in single precision, which shows only when the division comes first.
    EXPECT_EQ(data.CharBattleScore({.cri_dmg = 30}), 31);

    std::vector<int> snapshot;
    // Each position holds its own number, so the sum shows which position a term reads: 39 is 13 *
    // 3, 36 is 18 * 2 and 76 is 19 * 4.
    for (int position = 0; position < 25; ++position) snapshot.push_back(position);
    EXPECT_EQ(data.CalcCharBattleScoreForStatList(snapshot), 765'000 + 6 + 2 + 39 + 7 + 16 + 36 + 76);

    weights.power_const = 2;
    // The weighted sum is divided by power_const: -9 / 2 is -4.5, which rounds up to -4. A divisor
    // of zero gives the score 0.
    EXPECT_EQ(data.CharBattleScore({.dp = -3}), -4);
    weights.power_const = 0;
    EXPECT_EQ(data.CharBattleScore({.dp = 3}), 0);
}

TEST_F(Lookups, StatsAreNamedInThePlayersLanguage) {
    // Without loaded texts the stat's own name is used, with a colon. This must come before the
    // load below.
    EXPECT_EQ(DeltaStat("HP", "5%").ToString(), "HP:5%");
    Kiln::LocaleStaticData texts;
    texts.SheetNamed("UI_TEXT").Add(Kiln::LANG::eng, 1196, "Health");
    Kiln::LocaleRuler::Shared().Load(texts, Kiln::LANG::eng);
    EXPECT_EQ(DeltaStat("HP", "5%").ToString(), "Health 5%");
    // MAX has no text id, so an error is logged and the sheet's name with the id 1 comes back
    // instead of a text.
    EXPECT_EQ(LocalGameData::GetStatLocale(Stat::MAX), "UI_TEXT : 1");
    EXPECT_EQ(Show(log.errors), "[MAX 타입의 Locale ID가 없습니다.]");
    // The ruler is shared by the process, and texts left in it would change how stats are named in
    // later tests.
    Kiln::LocaleRuler::Shared().Clear();
}

}  // namespace
