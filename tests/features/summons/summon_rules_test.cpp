// The calendar of the banners, the order of the previews, and the monthly preview, which the sample world doesn't list.
#include "features/summons/summon_rules.h"

#include <gmock/gmock.h>

#include "data/local_game_data.h"
#include "features/summons/door.h"
#include "features/summons/gacha_char_panel.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/panels.h"

namespace {

using namespace SummonRules;
using GameData::GachaPickupData;
using GameData::GachaPreviewType;
using testing::ElementsAre;

class Summon : public testing::Test {
protected:
    Driver player;
};

// It is the 6th of March, 16:00 of the game day.
TEST_F(Summon, APickupEndsWithItsMonthOrItsHalf) {
    const GachaPickupData whole{.m_n_month = 3, .m_n_day = 1, .m_rotation_type = ResetTimeType::ONE_MONTH};
    const GachaPickupData first{.m_n_month = 3, .m_n_day = 1, .m_rotation_type = ResetTimeType::HALF_MONTH};
    const GachaPickupData second{.m_n_month = 3, .m_n_day = 16, .m_rotation_type = ResetTimeType::HALF_MONTH};
    // Asks again at each call, so the same three pickups are judged by the clock as the skips have
    // left it.
    const auto ended = [&] { return std::vector{HasRunOut(whole), HasRunOut(first), HasRunOut(second)}; };

    // 176 hours are 7 days and 8 hours, which leads from the 6th, 16:00, to the start of the 14th.
    // The first half ends with the 15th, so less than two full days remain and the text rounds
    // down to 1.
    player.Play("account veteran \n skip 176");
    EXPECT_EQ(GetPickupDate(first), "Days left: 1");
    player.Play("skip 24");
    EXPECT_EQ(GetPickupDate(first), "Hours left: 23");
    player.Play("skip 23");
    EXPECT_EQ(GetPickupDate(first), "Ends within the hour");
    // It is the last hour of the 15th. The second half counts as run out although it has yet to
    // begin: HasRunOut is true on both sides of a pickup's time.
    EXPECT_THAT(ended(), ElementsAre(false, false, true));
    player.Play("skip 1");
    EXPECT_THAT(ended(), ElementsAre(false, true, false));
    // 384 hours are 16 days, from the start of the 16th of March to the start of the 1st of April.
    player.Play("skip 384");
    EXPECT_THAT(ended(), ElementsAre(true, true, true));
}

// Stage 10 opens preview 2 and stage 20 opens preview 4. The one opened last moves to the front,
// and those still locked stay at the back.
TEST_F(Summon, APreviewThatTheStoryOpensComesFirst) {
    player.Play("account veteran");
    const auto listed_after = [](int stage) {
        Player().m_dungeons.m_n_last_dungeon_stage_id = stage;
        return ListedPreviews();
    };
    EXPECT_THAT(listed_after(9), ElementsAre(1, 2, 4));
    EXPECT_TRUE(IsPreviewLocked(SECOND_PREVIEW));
    EXPECT_THAT(listed_after(10), ElementsAre(2, 1, 4));
    EXPECT_THAT(listed_after(20), ElementsAre(4, 2, 1));

    Player().m_summons.GetGachaPreviewInfo(1)->m_n_collect_count = 1;
    Player().m_summons.GetGachaPreviewInfo(3)->m_n_collect_count = 1;
    // Without its record preview 2 isn't listed, and the refresh doesn't bring it back. Preview 1
    // has been collected, so 4 is what remains.
    std::erase_if(Player().m_summons.m_l_gacha_preview_info, [](const auto& info) { return info.m_n_id == 2; });
    RefreshPreviews();
    EXPECT_THAT(ListedPreviews(), ElementsAre(4)) << "a free one stays collected";
    // Unlike the free preview 1, preview 3 gets its count back to 0 from the refresh and can be
    // collected again.
    EXPECT_EQ(Player().m_summons.GetGachaPreviewInfo(3)->m_n_collect_count, 0);
}

TEST_F(Summon, AMonthlyPreviewEndsWithItsMonthAndIsCollectedByARequest) {
    player.Play("account veteran");
    std::erase_if(Player().m_summons.m_l_gacha_preview_info, [](const auto& info) { return info.m_n_id != 3; });
    // The other records are gone and row 3 gets a type that is listed, both before the screen
    // opens, so btn_preview can only stand for preview 3.
    std::ranges::find(Tables().m_gacha_preview.Rows(), 3, &GameData::JoGachaPreviewRow::m_n_id)->m_preview_type =
        GachaPreviewType::ARTI;
    const int owned = Player().roster.GetOwnCharCount();
    Summoning::OpenCharacters(Summoning::EnterType::PREVIEW);
    // The first draw is made in March, and 640 hours later it is the 2nd of April, so deciding on
    // it is refused and the tries are back at 5/5. The second draw is made and decided in April.
    // After that neither the button nor the dot on the tab may invite the player again.
    player.Play(R"(expect node rdb_tab_0/grp_dot
            tap btn_preview
            tap btn_skip within 20
            skip 640
            tap btn_decide
            expect text "has ended"
            back
            expect label btn_preview/*/lbl_qtt "5/5"
            tap btn_preview
            tap btn_skip within 20
            tap btn_decide
            expect text "next month"
            back
            expect no tap btn_preview
            expect no node rdb_tab_0/grp_dot)");
    // One decision was accepted, so ten characters are added once; the refused one must have given
    // nothing.
    EXPECT_EQ(Player().roster.GetOwnCharCount(), owned + 10);
}

TEST_F(Summon, FiguresThatFailToLoadStopNeitherTheScreenNorTheReveal) {
    player.Play("account veteran \n server draws CHAR:7");
    // Points each motion row at a figure that doesn't exist, before a screen asks for one.
    for (auto& row : Tables().m_prf_motion.Rows()) row.prf_name = "cha_nobody";
    // Takes the expected load errors frame by frame, by their name, so that an error about
    // something else still remains to be noticed.
    player.on_frame.Add([this] { player.TakeErrors("cha_nobody"); });
    player.Play(R"(tap btn_gacha
            tap btn_summons
            tap btn_one
            tap btn_yes
            expect tap grp_result/btn_back within 20)");
    // The draw was character 7. The result came up although the cache holds no figure for it.
    EXPECT_FALSE(FindPanel<GachaCharPanel>()->Reveal().Figures().Find(7));
    player.Play(R"(tap btn_center_char
            expect panel CHAR_INFO
            back
            tap grp_result/btn_back
            expect tap btn_one)");
    player.Finish();
}

}  // namespace
