/*
 * Checks what is laid over a battle: the floating damage texts, the cut-in of a skill, and the
 * summing up of drops for the result screen. Damage texts come from a pool kept by one manager;
 * they float above a target, go away by themselves and are used again. The tests therefore let
 * time pass in measured steps and look only at the active ones. The drops are tested as plain
 * data, without a screen.
 */
#include "battle/screens/result/result_rewards.h"
#include "battle/view/overlay/cutin_panel.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "tests/ui/ui_test.h"
#include "ui/panel_type.h"

using BattleEngine::DAMAGE_TYPE;
using BattleEngine::MDamageDesc;

namespace {

class OverlayTest : public UiTest {
protected:
    // The pool is filled before each test, so that showing a text only wakes one that exists.
    OverlayTest() { texts->PreSpawnDamageText(); }

    std::vector<Ref<DamageTextWdgt>> Floating() const {
        return texts->GetNode().GetAllBelow<DamageTextWdgt>(Among::Active);
    }
    // All that it reads, between bars.
    static std::string Reading(const Component& part) {
        std::string reading;
        for (const Label* label : part.GetNode().GetAllBelow<Label>(Among::Active)) reading += label->GetText() + "|";
        return reading;
    }

    Ref<DamageTextMgr> texts = DamageTextMgr::inst();
    Ref<Node> target = Node::Create("figure");
};

}  // namespace

TEST_F(OverlayTest, ADamageTextTellsHowTheBlowWent) {
    // Extra damage is part of the total and is split off: 100 with 30 extra reads 70 and 30.
    // Coloured numbers are spelled with a letter before each digit, so 30 is "r3r0 ". A guarded
    // blow shows 0 as its main number and its 8 apart.
    const std::pair<MDamageDesc, std::string> cases[] = {
        {{.m_n_total_dmg = 100}, "100|"},
        {{.m_n_total_dmg = 100, .m_n_extra_dmg = 30}, "70|r3r0 |"},
        {{.m_n_total_dmg = 12, .m_b_critical = true}, "r1r2 |CRITICAL|"},
        {{.m_n_total_dmg = 5, .m_type = DAMAGE_TYPE::HEAL, .m_b_critical = true}, "g5 |HEAL|CRITICAL|"},
        {{.m_n_total_dmg = 8, .m_b_is_guarded = true}, "0|GUARD|r8 |"},
        {{.m_n_total_dmg = 9, .m_type = DAMAGE_TYPE::COUNTER}, "9|COUNTER|"},
    };
    for (const auto& [damage, reading] : cases) {
        texts->ShowBattleDamageText(damage, target);
        EXPECT_EQ(Reading(*Floating().at(0)), reading);
        // The text must be gone before the next case, or the reading would be that of the old one.
        StepSeconds(1.5);
        EXPECT_TRUE(Floating().empty());
    }
}

TEST_F(OverlayTest, HitsPushTheEarlierOnesUpAndTicksWaitForTheirTurn) {
    for (int hit = 0; hit < 3; ++hit) {
        texts->ShowBattleDamageText({}, target);
        StepSeconds(0.08);
    }
    StepSeconds(0.25);
    // Each new hit lifts the earlier ones by 66. After three hits and a moment to settle, the
    // oldest stands at 252, the next at 186 and the newest at 120.
    for (int hit = 0; hit < 3; ++hit) EXPECT_NEAR(Floating().at(hit)->Group()->LocalPosition().y, 252 - 66 * hit, 0.1);
    StepSeconds(1.5);

    // Nine ticks arrive at once but are let out one after another, so only two can be seen after
    // half a second.
    for (int tick = 0; tick < 9; ++tick) texts->ShowDotDamageText({.m_n_total_dmg = 4}, target);
    StepSeconds(0.5);
    EXPECT_EQ(Floating().size(), 2u);
    EXPECT_EQ(Reading(*Floating().at(0)), "r4 |");

    texts->Close();
    // This search takes in the inactive texts too, so it covers the ticks that had not yet
    // appeared when the manager was closed.
    const auto pool = texts->GetNode().GetAllBelow<DamageTextWdgt>();
    EXPECT_EQ(pool.size(), 9u);
    for (const DamageTextWdgt* text : pool) EXPECT_FALSE(text->isShowing()) << "also those that were still waiting";
}

TEST_F(OverlayTest, MarksAndWordsComeAndGo) {
    texts->ShowAlteredStatusText({}, target, BattleEngine::AlteredStatusCategory::SHIELD);
    EXPECT_EQ(Floating().at(0)->GetNode().FindBelow("spr_altered_status")->Get<Sprite>()->SpriteName(), "text_a10002");
    texts->ShowStringText("Woken", target);
    // The status mark is still floating as the first text, so the words are the second. The bar in
    // front is the empty number label.
    EXPECT_EQ(Reading(*Floating().at(1)), "|Woken|");
    StepSeconds(1.2);
    EXPECT_TRUE(Floating().empty());
}

TEST_F(OverlayTest, ACutInTakesItsSideAndItsPicturesHeight) {
    CutinPanel& cutin = *gui->RegisterSinglePanel(GAME_PANEL_TYPE::CUTIN).As<CutinPanel>();
    EXPECT_GT(cutin.Duration(), 0);
    cutin.UpdateView({.skill_id = 31, .is_ally = true, .char_no = 3});
    EXPECT_TRUE(cutin.GetNode().FindBelow("grp_cutin_type_left_c")->IsActiveSelf());
    // The panel is used again for the other side, so the group of the first cut-in must be
    // switched off as well as the new one switched on.
    cutin.UpdateView({.skill_id = 221, .char_no = 22});
    EXPECT_FALSE(cutin.GetNode().FindBelow("grp_cutin_type_left_c")->IsActiveSelf());
    EXPECT_TRUE(cutin.GetNode().FindBelow("grp_cutin_type_right_a")->IsActiveSelf());
}

// Equal codes are added up: GRA:1 comes as 1 and 2 and makes 3, and gold makes 50 + 5 = 55 outside
// the list. Companions are turned into items and stand before the rest.
TEST(Spoils, EqualDropsAreCountedTogetherAndGoldStandsApart) {
    protos::InventoryDelta drops;
    for (const auto& [rcode, count] :
         {std::pair{"GRA:1", 1}, {"GOLD:0", 50}, {"P_RUNE:0", 7}, {"GRA:1", 2}, {"GOLD:0", 5}}) {
        drops.item_added.push_back({.item_id = rcode, .quantity = count});
    }
    for (const int socket : {1, 2, 1}) drops.rune_added.push_back({.no = 11, .sock = socket});
    for (const int companion : {39, 3, 39}) drops.char_added.push_back({.char_no = companion});

    const Spoils of_stage = Spoils::Of(drops, false);
    EXPECT_EQ(of_stage.items, (std::vector<ItemInfo>{{"CHAR:39", 2}, {"CHAR:3", 1}, {"GRA:1", 3}, {"P_RUNE:0", 7}}));
    EXPECT_EQ(of_stage.gold, 55);

    // With the flag set, the runes are listed, and those with the same number but other sockets
    // are counted apart. The 7 of P_RUNE move from the items to the rune points, and the item list
    // stays empty.
    const Spoils of_runes = Spoils::Of(drops, true);
    EXPECT_EQ(of_runes.runes, (std::vector<RuneInfo>{{11, 2, 1}, {11, 1, 2}}));
    EXPECT_EQ(std::tuple(of_runes.items.size(), of_runes.gold, of_runes.rune_points), std::tuple(0u, 55, 7));
}
