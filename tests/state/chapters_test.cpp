/*
 * Checks which difficulties, chapters and stages a player can reach and how a stage's enemies are
 * built. Reach is mostly worked out from the last dungeon stage id written into the player, and a
 * reserved stage is read back from the world in GameStates. The star test edits a chapter row in
 * the loaded tables, and the boss test compares an enemy party with its stage row.
 */
#include "state/progress/chapters.h"

#include "state/dormant/records.h"
#include "state/game_states.h"
#include "state/party/party_info.h"
#include "state/party/stage_enemy.h"
#include "tests/state/player_test.h"

namespace {

using namespace GameData;
using enum DataDungeonType;

using ChapterRules = PlayerTest;

// The sample story has two chapters.
TEST_F(ChapterRules, EachDifficultyLeadsToItsLastReachableChapter) {
    // Stage 20 ends the normal story and opens the hard one at chapter 101, while 19 leaves it
    // shut. The chapter 0 of a closed difficulty is a filler that is not compared.
    const struct {
        int last_stage;
        DataDungeonType type;
        bool is_open;
        int chapter;
    } cases[] = {{10, NORMAL, true, 2},          {20, NORMAL, true, 2},          {20, NORMAL_HARD, true, 101},
                 {1010, NORMAL_HARD, true, 102}, {1020, NORMAL_HARD, true, 102}, {1020, HELL, true, 201},
                 {19, NORMAL_HARD, false, 0},    {1019, HELL, false, 0},         {1020, HELL_HARD, false, 0}};
    for (const auto& [last_stage, type, is_open, chapter] : cases) {
        SCOPED_TRACE(Text::Fill("{0} after stage {1}", type, last_stage));
        Player().m_dungeons.m_n_last_dungeon_stage_id = last_stage;
        EXPECT_EQ(Chapters::CheckGoWantChapter(type), is_open);
        if (is_open) EXPECT_EQ(Chapters::GetDungeonTypeLastChapterId(type), chapter);
    }
}

TEST_F(ChapterRules, TheStoryEndsWithItsDifficultyOrWhereNoStageFollowsYet) {
    EXPECT_TRUE(Chapters::HasNextStage(10) && Chapters::HasNextStage(1012));
    // Stage 20 is the end of its difficulty, while 1013 simply has no stage after it in the sample
    // tables.
    EXPECT_FALSE(Chapters::HasNextStage(20) || Chapters::HasNextStage(1013));
}

TEST_F(ChapterRules, AStageThatIsOutOfReachIsReplacedByTheNextToPlay) {
    // After stage 4 the next to play is 5, so 3 and 5 stay as wanted and 6 becomes 5. Past 1013
    // nothing follows, so the last stage itself is reserved.
    const struct {
        int last_stage, wanted, reserved;
    } cases[] = {{4, 3, 3}, {4, 5, 5}, {4, 6, 5}, {20, 1003, 1001}, {1013, 2001, 1013}};
    for (const auto& [last_stage, wanted, reserved] : cases) {
        Player().m_dungeons.m_n_last_dungeon_stage_id = last_stage;
        Chapters::ReserveStage(wanted);
        EXPECT_EQ(GameStates::Get().world.m_n_goto_quest_stage, reserved) << wanted << " after " << last_stage;
    }
}

TEST_F(ChapterRules, AStageOpensWithTheStarsOfTheOneBefore) {
    JoChapterMasterRow& row = Tables().m_chapter_master.m_rows.at(0);
    // NORMAL opens stage 1 on the two stars of stage 0, but DAILY wants three, which stage 2 alone
    // has. Stage 0 needs no stars, and stage 5 looks past the four counts and stays shut.
    for (const auto& [type, open] : {std::pair(NORMAL, "110100"), std::pair(DAILY, "100100")}) {
        row.m_type = type;
        const ChapterInfo chapter{.m_n_id = row.m_n_id, .m_arr_star_count_each_stage = {2, 0, 3, 0}};
        std::string entered;
        for (int stage = 0; stage < 6; ++stage) entered += CheckEnterDungeonStage(chapter, stage) ? '1' : '0';
        EXPECT_EQ(entered, open);
    }
}

TEST_F(ChapterRules, AStageScalesItsBossApartFromTheOthers) {
    const JoChapterStageRow& stage = *Tables().GetChapterStageData(10);
    // With equal balances the HP checks below could not tell the boss from its follower.
    ASSERT_NE(stage.m_stage_balance_boss.f_pct_hp, stage.m_stage_balance_normal.f_pct_hp);
    const PartyInfo& party = EnemyPartyOfStage(10);
    const CharInfo& boss = *party.GetInSlotChar(0);
    const CharInfo& follower = *party.GetInSlotChar(1);
    const auto hp_of = [](const CharInfo& enemy, const BalanceInfo& balance) {
        const auto* row = Tables().GetCharAllyData(enemy.m_n_db_id);
        return row->GetHp(enemy.m_n_level, 1, Tables().ConstData()) * balance.f_pct_hp;
    };
    EXPECT_TRUE(boss.m_b_chapter_stage_boss && !follower.m_b_chapter_stage_boss);
    EXPECT_EQ(std::pair(boss.m_n_level, follower.m_n_level), std::pair(stage.m_n_boss_lv, stage.m_n_enemy_lv));
    EXPECT_NEAR(boss.GetBasicStat(Stat::HP), hp_of(boss, stage.m_stage_balance_boss), 1);
    EXPECT_NEAR(follower.GetBasicStat(Stat::HP), hp_of(follower, stage.m_stage_balance_normal), 1);
    EXPECT_EQ(party.GetAttackOrder(-99), 1);
    EXPECT_EQ(EnemyPartyOfStage(1).GetPartyCharCount(), 2);
}

}  // namespace
