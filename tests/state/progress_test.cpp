// Save points, locked contents and chapter numbers.
#include <gmock/gmock.h>

#include "core/locale_mgr.h"
#include "state/progress/content_open.h"
#include "tests/state/player_test.h"

namespace {

using GameData::ContentsType;
using GameData::TutorialType;
using Progress = PlayerTest;

TEST_F(Progress, SavePointsAreReadFromTheEndAndMarkedOneByOne) {
    SavePoints& points = Player().m_save_points;
    // Read as one number the bytes are 0x105, with bits 0, 2 and 8 set. LOGIN is point 1 and so
    // still open.
    points.UpdateManualPoint(Bytes{0x01, 0x05});
    EXPECT_FALSE(points.CheckTutorial(TutorialType::LOGIN));
    EXPECT_TRUE(points.CheckTutorial(TutorialType::STORY_1_2));
    EXPECT_TRUE(points.CheckTutorial(TutorialType::LOBBY_GACHA_1_3));
    points.UpdateManualPoint(1);
    EXPECT_TRUE(points.CheckTutorial(TutorialType::LOGIN));
    // A number beyond the last tutorial is refused with one error.
    points.UpdateManualPoint(Tables().GetTotalTutorialCount() + 1);
    EXPECT_EQ(TakeErrors().size(), 1u);

    // An empty value wipes all points, yet NONE still counts as done.
    points.UpdateManualPoint(Optional<Bytes>());
    EXPECT_FALSE(points.CheckTutorial(TutorialType::STORY_1_2));
    EXPECT_TRUE(points.CheckTutorial(TutorialType::NONE));
    EXPECT_FALSE(points.CheckStory("no such scene"));
}

TEST_F(Progress, AContentOpensWithItsStage) {
    // The texts below come from the English locale data, which the fixture doesn't load.
    app->LoadLocaleData(Kiln::LANG::eng);
    Player().m_dungeons.m_n_last_dungeon_stage_id = 9;
    EXPECT_TRUE(CheckContentOpen(ContentsType::CRUSADE) && CheckContentOpen(ContentsType::SHOP));
    EXPECT_FALSE(CheckContentOpen(ContentsType::RUNE_DUNGEON));
    EXPECT_EQ(TextOfOpeningStage(10), "Opens when you clear Normal stage 1-10.");
    // A chapter has ten Normal stages, so 15 is the fifth of chapter 2. Hard stages count from
    // 1000, so 1003 is Hard 1-3.
    EXPECT_THAT(TextOfOpeningStage(15), testing::HasSubstr("Normal stage 2-5"));
    EXPECT_THAT(TextOfOpeningStage(1003), testing::HasSubstr("Hard stage 1-3"));
}

TEST(ChapterNumbers, HaveNoNumeralAboveTen) {
    // Tens are written as repeated X, so 40 gives XXXX instead of XL.
    for (const auto& [number, text] : {std::pair{0, ""}, {9, "IX"}, {14, "XIV"}, {39, "XXXIX"}, {40, "XXXX"}}) {
        EXPECT_EQ(ConvertNumToRome(number), text);
    }
}

}  // namespace
