/*
 * Plays battles on the real battle screen and checks what a player sees and can do: cards, ordered
 * skills, pauses, stars and signs. BeginStage comes first in each screen test, since it starts the
 * battle and finds the panel that the others use. Input goes through the player, as scripted
 * commands or as presses at places worked out from grid cells. The battle runs on in the loop
 * meanwhile, so tests wait for a state before they act on it. The queue test needs no screen and
 * calls its rule directly.
 */
#include "battle/view/dormant/battle_signs.h"
#include "battle/view/dormant/boss_name_wdgt.h"
#include "battle/view/fight/battle_controls.h"
#include "battle/view/fight/char_card.h"
#include "battle/view/fight/skill_queue.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/map/grid_mgr.h"
#include "platform/draw/camera.h"
#include "platform/loop/loop.h"
#include "platform/scene/layers.h"
#include "tests/battle/shown/shown_battle_test.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

using namespace SampleBattles;

namespace {

class FightTest : public ShownBattleTest {
protected:
    // A battle of the story that is under way, in manual play.
    void BeginStage(int stage_id, int level) {
        GameStates::Get().world.m_n_current_chapter_id = 1;
        GameStates::Get().world.m_n_current_stage_id = stage_id;
        Begin(Stage(stage_id, SIX, level), GAME_STATE_TYPE::WorldState);
        screen = FindPanel<StageBattlePanel>();
        // A battle starts with automatic play on, so this tap turns it off. Tests that need skills
        // to go off by themselves tap the same button again.
        player.Play("tap tgb_auto within 60");
    }
    // On the screen, a height above a cell: without one, the chest of its figure.
    static Vec2 PlaceOf(NPoint point, float height = 1) {
        const Vec3 place = GridMgr::inst()->GetTile(point)->GetNode().WorldPosition() + Vec3(0, height, 0);
        const Vec3 seen = MMapMgr::inst()->m_map_camera->WorldToScreen(place);
        return {seen.x, seen.y};
    }
    // A point below the corner cell, so that a press there meets no tile.
    static Vec2 EmptyGround() { return PlaceOf({9, 0}, -1); }
    void Tap(Vec2 point) {
        // A tap during an active skill or before the player is ready could be lost, so it waits
        // for both.
        ASSERT_TRUE(Until([&] { return player.IsReady() && !skills->IsActiveSkillPlaying(); }));
        player.Press(point);
        player.Lift();
    }
    // The interface camera is switched off during a close-up, which makes it the sign of one.
    static bool IsCloseUp() { return !InterfaceCamera().GetNode().IsActive(); }

    Ref<StageBattlePanel> screen;
};

}  // namespace

// The used skill stands at the head of the queue and moves back past the living. The search stops
// at the first dead one: in the fourth case the place is 1 although a living one follows. Skills
// that are cooling are compared with the order 3 that is passed in: the used skill stays before an
// order of 4 and goes behind an order of 2.
TEST(SkillQueue, AUsedSkillGoesBehindTheLastWhoLives) {
    const struct {
        std::vector<SkillQueue::Waiting> queue;
        int place;
    } cases[] = {
        {{{}}, 0},
        {{{}, {.is_dead = true}}, 0},
        {{{}, {}, {}}, 2},
        {{{}, {}, {.is_dead = true}, {}}, 1},
        {{{}, {}, {.is_cooling = true, .order = 4}}, 1},
        {{{}, {}, {.is_cooling = true, .order = 2}}, 2},
    };
    for (const auto& row : cases) EXPECT_EQ(SkillQueue::PlaceAfterUse(row.queue, 3), row.place) << &row - cases;
}

TEST_F(FightTest, ATileOpensItsCardAndEmptyGroundClosesIt) {
    BeginStage(10, 8);
    const BeChar& enemy = *Caster().m_l_enemies()[0];
    Tap(PlaceOf(enemy.position()));
    EXPECT_EQ(screen->card->Focused(), &enemy);
    // An enemy's combat power is masked, and the button for more details must not open them.
    player.Play("expect label lbl_combat_power \"???\" \n tap tgb_right_add \n expect no node grp_right_add");
    Tap(EmptyGround());
    EXPECT_EQ(screen->card->Focused(), nullptr);
    player.Play("expect no node grp_char_info within 1");
}

TEST_F(FightTest, ADragOffATileOrdersTheSkill) {
    BeginStage(10, 8);
    const BeASkillBase& skill = *Caster().m_l_ally_active_skills()[0];
    // Without enough mana the order could not be carried out, so the drag waits for it.
    ASSERT_TRUE(Until([&] { return skill.IsManaEnough() && player.IsReady() && !skills->IsActiveSkillPlaying(); }));
    player.Press(PlaceOf(skill.m_src->position()));
    // The drag first crosses another cell and then leaves the grid. It is lifting the finger off
    // the tiles that gives the order.
    player.MoveTo(PlaceOf({5, 0}));
    player.MoveTo(EmptyGround());
    player.Lift();
    // The order is only noted at first; the cast follows once the battle gets to it.
    EXPECT_TRUE(skill.m_b_is_reserved);
    EXPECT_TRUE(Until([&] { return skill.totalCastedCount == 1; }));
}

TEST_F(FightTest, APauseInACloseUpBorrowsTheCameraAndGivesItBack) {
    BeginStage(10, 8);
    // This turns automatic play on again, so that active skills and their close-ups come without
    // orders.
    player.Play("tap tgb_auto");
    // Waits until the cut-in is over but the close-up still lasts. The menu then needs the
    // interface camera, which is lent to it without the UI layer so that the battle's own
    // interface stays out of the picture. A failed ASSERT leaves only this lambda, not the test.
    const auto pause = [&] {
        ASSERT_TRUE(Until([&] { return IsCloseUp() && !skills->m_b_active_cutin_activate; }));
        screen->OnClickBack();
        player.Play("expect tap btn_play");
        EXPECT_FALSE(InterfaceCamera().layers.Has(Layers::UI));
    };
    pause();
    player.Play("hastily tap btn_play");
    ASSERT_TRUE(Until([&] { return !battle->IsPaused(); }));
    // Playing on must give the camera back, so the close-up goes on where it was.
    EXPECT_TRUE(IsCloseUp());

    pause();
    // Leaving from the menu skips the rest of the close-up, so the camera must be on again and
    // show the UI layer, or the next screen would be invisible.
    player.Play("tap btn_return \n hastily tap btn_yes");
    ASSERT_TRUE(UntilClosed());
    EXPECT_FALSE(IsCloseUp());
    EXPECT_TRUE(InterfaceCamera().layers.Has(Layers::UI));
    EXPECT_EQ(FindPanel(GAME_PANEL_TYPE::COMMON_DLG_1)->GetNode().Layer(), Layers::UI);
}

TEST_F(FightTest, APauseAtTheStartOfACutInCanBeEnded) {
    BeginStage(10, 8);
    GameStates::Get().CurState = GAME_STATE_TYPE::StageState;
    player.Play("tap tgb_auto");
    // The pause comes at four moments of the opening of the cut-in. In each of them the cut-in
    // must still run to its end after play goes on.
    for (const double seconds : {0.0, 0.04, 0.08, 0.12}) {
        ASSERT_TRUE(Until([&] { return skills->m_b_active_cutin_activate; }));
        player.Run(seconds);
        // Both events are raised from within the loop, one right after the other, as when the
        // player leaves the game and comes straight back.
        Loop::Post([] {
            Loop::Raise(AppEvent::Pause);
            Loop::Raise(AppEvent::Resume);
        });
        player.Play("tap btn_play");
        ASSERT_TRUE(Until([&] { return !skills->m_b_active_cutin_activate; }));
    }
}

TEST_F(FightTest, StarsBreakAndTheOverRoundShowsItsBonus) {
    BeginStage(1, 8);
    // The third star breaks between 39 and 41 passed turns. The count is set by hand, so the panel
    // must be told to read it again.
    Caster().m_world.m_n_passed_turn_count = 39;
    screen->UpdateTurn();
    player.Play("expect label lbl_cnt_3 \"1\" \n expect no node grp_star_b_3");
    Caster().m_world.m_n_passed_turn_count = 41;
    screen->UpdateTurn();
    player.Play("expect label lbl_cnt_3 \"0\" \n expect node grp_star_b_3");

    const auto& constants = ::Tables().ConstData();
    // One round before the bonus starts there is no sign of it. Round 99 lies far beyond the list
    // of amounts, so the last one applies.
    screen->UpdateRound(constants.battle_buff_round - 1, true);
    player.Play("expect no node grp_overround");
    screen->UpdateRound(99, true);
    player.Play(Text::Fill("expect label lbl_sub_2 \"Damage +{0}%\"", constants.battle_buff_amounts.back() * 100));
}

TEST_F(FightTest, ComingBackToTheGameOpensThePauseMenuOnce) {
    BeginStage(10, 8);
    GameStates::Get().CurState = GAME_STATE_TYPE::StageState;
    // The second time the menu is already open. A single tap on play must lead back to the battle,
    // so no second menu may lie beneath it.
    for (int time = 0; time < 2; ++time) {
        Loop::Raise(AppEvent::Pause);
        Loop::Raise(AppEvent::Resume);
        player.Play("expect panel STAGE_PAUSE");
    }
    player.Play("tap btn_play \n expect panel STAGE_BATTLE");
}

TEST_F(FightTest, WhatNoButtonLeadsToWorksByItsCall) {
    BeginStage(10, 8);
    // Each digit is a sprite of its own, so 12 is drawn as round_1 and round_2.
    ShowRoundWidget(12);
    EXPECT_EQ(screen->GetNode().FindBelow("spr_num1")->Get<Sprite>()->SpriteName(), "round_1");
    EXPECT_EQ(screen->GetNode().FindBelow("spr_num2")->Get<Sprite>()->SpriteName(), "round_2");
    SetActiveAoeEffects(*Caster().m_l_ally_active_skills()[0]);
    player.Play("expect node dummy_main_target/*/spr_skill_target");

    const Ref<BossNameWdgt> banner = CreateWidget<BossNameWdgt>("wdgt_boss_name", &screen->GetNode());
    SetShown(banner, true);
    banner->UpdateView(RAID_BOSS);
    // The banner hides its name by itself after a while; nothing here closes it.
    player.Play("expect text \"The Hollow Oak\" \n expect no node lbl_boss_name within 3");

    BattleControls::Skip();
    // Skipping must end with the result that the battle already holds, not with one of its own.
    EXPECT_EQ(Caster().m_result(), battle->m_last_battle_result);
}
