// What the journeys of the chapter map and the chain can't reach.
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "features/stage/chests_pane.h"
#include "features/stage/door.h"
#include "tests/ui/ui_test.h"
#include "ui/panel_type.h"

namespace {

// A chapter of more than ten stars has its bar begin at ten, so 25 of 30 gives (25 - 10) / (30 -
// 10) = 0.75. A smaller one is measured from zero: 3 of 6 is a half.
TEST(StarBar, BeginsAtTenStarsUnlessTheChapterHasNoMore) {
    EXPECT_FLOAT_EQ(StarBarShare(7, 30), 0);
    EXPECT_FLOAT_EQ(StarBarShare(25, 30), 0.75f);
    EXPECT_FLOAT_EQ(StarBarShare(3, 6), 0.5f);
    // Without stars to win the share must be 0 and not the NaN of 0 / 0.
    EXPECT_FLOAT_EQ(StarBarShare(0, 0), 0);
}

class ChainSummary : public UiTest {
protected:
    ChainBattle& chain = BattleMgr::inst()->chainBattle;

    void Show(GAME_STATE_TYPE state) {
        chain.Reserve(ModeOf(state), 9, ChainOption::MAX_COUNT);
        chain.active = true;
        Stage::ShowChainProgress();
        // Gives up after 200 frames without a failure of its own, so the checks that follow then
        // look at another panel.
        for (int frame = 0; frame < 200 && CurrentPanelType() != GAME_PANEL_TYPE::CHAIN; ++frame) Step();
    }
};

TEST_F(ChainSummary, TheBattleInProgressIsNoDefeat) {
    chain.currentChainCount = 5;
    chain.arenaWinCount = 3;
    Show(GAME_STATE_TYPE::ArenaState);
    // Of five battles begun three are won and one is still being fought, which leaves 5 - 3 - 1 =
    // 1 lost.
    EXPECT_EQ(OnTop("lbl_score")->Get<Label>()->GetText(), "Battles 5   Won 3   Lost 1");
    EXPECT_FALSE(OnTop("lbl_own"));
}

TEST_F(ChainSummary, ARuneDungeonCountsOnlyRunes) {
    // An ordinary item, there to show that the summary of a rune dungeon leaves it out.
    chain.AddReward(ItemInfo("GRA:1", 2));
    chain.AddEarnGoods(GameData::ItemCategory::P_RUNE, 30);
    Show(GAME_STATE_TYPE::RuneState);
    EXPECT_TRUE(OnTop("grp_empty") && OnTop("grp_rune"));
    EXPECT_FALSE(OnTop("scv_item_list") || OnTop("grp_gold"));
}

}  // namespace
