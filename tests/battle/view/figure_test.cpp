// Figures on the field: their motions, their looks and their statuses.
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/imposter.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/figure/set_char_face_by_index.h"
#include "battle/view/figure/wait_for_animation_frame.h"
#include "battle/view/m_skill_mgr.h"
#include "data/local_game_data.h"
#include "platform/draw/renderer.h"
#include "platform/loop/clock.h"
#include "state/present.h"
#include "tests/battle/support/test_battle.h"
#include "tests/battle/view/stage_test.h"

namespace {

using Status = BattleEngine::AlteredStatusType;
using Category = BattleEngine::AlteredStatusCategory;
using MotionSlot = GameData::AlteredStatusMotionSlot;

// Checks how figures show what happens to them in battle: motions, dissolving and tinting, status
// effects, imposters and sprite sheets. The fixture opens a small battle and stands a figure that
// shares its id with the ally, so a status given to character 1 can be compared with what the
// figure shows. An effect is either added straight to the figure or worked out from the statuses
// the character holds, and several tests turn on that difference. Figures are pooled and the time
// scale is global, so some tests close the views partway and look for leftovers.
class FigureTest : public StageTest {
protected:
    FigureTest() {
        battle.Open({{.at = {4, 1}}}, {{.at = {5, 1}}});
        MaterialMgr::inst()->Open();
    }

    static const Material& Skin(const MChar& view) { return *view.prfData->m_skinned_mesh->materials.front(); }
    // Builds a row by hand so that a test can choose slot, number and category freely. These rows
    // share one effect name, which is what EffectCount looks for among the figure's direct
    // children.
    static GameData::JoAlteredStatusRow Row(Status type, MotionSlot slot, int priority, Category category) {
        GameData::JoAlteredStatusRow row;
        row.type = type;
        row.motion_slot = slot;
        row.priority = priority;
        row.category_2 = category;
        row.eff_loop_prf_name = "eff_sys_noeffect";
        return row;
    }
    int EffectCount() const { return std::ranges::count(wren->GetNode().Children(), "eff_sys_noeffect", &Node::Name); }

    BattleEngine::TestBattle battle{Caster()};
    // It has the instance id of the battle's ally.
    Ref<MChar> wren = Stand("char_wren", {4, 1});
};

TEST_F(FigureTest, AWaitEndsAtItsFrameOrAtOnceInAnotherState) {
    // The figure is not in the attack yet, so there is no frame to wait for and the wait is over
    // at once.
    EXPECT_TRUE(WaitForAnimationFrame(wren, ANIM_TYPE::normalattack, 12).Holds());
    wren->AnimatePlay(ANIM_TYPE::normalattack);
    WaitForAnimationFrame hit(wren, ANIM_TYPE::normalattack, 12);
    WaitForAnimationFrame beyond_the_end(wren, ANIM_TYPE::normalattack, 999);
    // Frame 12 at 30 frames a second falls at 0.4 s, between the two checks at 0.36 and 0.42 s.
    StepSeconds(0.36);
    EXPECT_FALSE(hit.Holds());
    StepSeconds(0.06);
    EXPECT_TRUE(hit.Holds());
    EXPECT_FALSE(beyond_the_end.Holds());
    // Frame 999 is never reached. The wait ends because the figure has left the attack by then,
    // which keeps a wrong frame number from blocking a skill forever.
    StepSeconds(wren->GetAnimationLength(ANIM_TYPE::normalattack));
    EXPECT_TRUE(beyond_the_end.Holds());
}

TEST_F(FigureTest, AfterItsEntranceItHasItsBattleMotionsAndShowsAnEmotionWhenBored) {
    wren->AnimatePlayWithSwitch(ANIM_TYPE::appear, true);
    EXPECT_TRUE(wren->GetAnimator()->IsIn("appear"));
    StepSeconds(wren->GetAnimationLength(ANIM_TYPE::appear) + 0.1);
    EXPECT_EQ(wren->GetAnimator()->Machine(), wren->prfData->m_battle_anim_controller);
    // Together with the 0.1 s above, this is 9.7 s after the entrance. The next step makes it 10.3
    // s, so the emotion has to start in between.
    StepSeconds(9.6);
    EXPECT_TRUE(wren->GetAnimator()->IsIn("idle"));
    StepSeconds(0.6);
    EXPECT_TRUE(wren->GetAnimator()->IsIn("emotion"));
}

TEST_F(FigureTest, OneThatIsClosedWhileTintedOrDissolvingComesBackAsItWas) {
    wren->ChangeRenderQueue(DrawOrder::CLEAR_QUEUE);
    wren->DisappearMotion(nullptr);
    wren->ChangeColor(Color::Black());
    StepSeconds(0.2);
    EXPECT_EQ(Skin(*wren).look, Look::Dissolving);
    // Closes the views while the dissolve and the tint are still running, 0.2 s after they began.
    figures->Close();

    const Ref<MChar> again = Stand("char_wren", {0, 0});
    ASSERT_EQ(again, wren) << "It should have come from the pool.";
    // Long enough for a dissolve or tint that survived the close to show on the reused figure.
    StepSeconds(2);
    EXPECT_TRUE(again->GetNode().IsActive());
    EXPECT_EQ(Skin(*again).look, Look::Normal);
    EXPECT_EQ(Skin(*again).color, Color::White());
    EXPECT_EQ(Skin(*again).queue, DrawOrder::SOLID_QUEUE);
}

TEST_F(FigureTest, OnlyARevivalStopsTheDissolvingAndARaidBossStays) {
    const Ref<MChar> revived = Stand("char_wren", {0, 0});
    const Ref<MChar> boss = Stand("char_hollow_oak", {8, 1});
    battle.Char(101).m_char_type = BattleEngine::BE_CHAR_TYPE::RAID_BOSS;
    // The boss is recognised by the character passed in, whose type was set just above. The other
    // two figures pass null and dissolve as usual.
    boss->DisappearMotion(&battle.Char(101));
    wren->DisappearMotion(nullptr);
    revived->DisappearMotion(nullptr);
    StepSeconds(0.5);
    // Resetting the colour must not count as a revival: this figure still has to vanish.
    wren->ResetColor();
    revived->ReviveMotion();
    StepSeconds(0.8);
    EXPECT_FALSE(wren->GetNode().IsActive());
    EXPECT_TRUE(revived->GetNode().IsActive() && boss->GetNode().IsActive());
    EXPECT_EQ(Skin(*revived).look, Look::Normal);
}

TEST_F(FigureTest, TheSlowMotionGivesTheSpeedBackAlsoWhenTwoFallAndTheViewsClose) {
    // A speed other than 1 shows that the slow motion returns to the speed it found and not to a
    // fixed one.
    GlobalApp::inst()->ChangeTimeScale(2);
    wren->LastTargetDeathMotion();
    StepSeconds(0.3);
    EXPECT_LT(Clock::TimeScale(), 1);
    // The second fall comes while time is already slow. If it took the current speed for the
    // normal one, the game would stay slow afterwards.
    wren->LastTargetDeathMotion();
    figures->Close();
    StepUntil([] { return !MSkillMgr::inst()->m_b_last_target_motion_is_playing; });
    // Leaves time for a late change of speed from either of the two falls.
    StepSeconds(3);
    EXPECT_EQ(Clock::TimeScale(), 2);
}

TEST_F(FigureTest, ASmallerOrEqualNumberWinsASlotAndTheBodyHasOneForEachCategory) {
    const auto head = [&] { return wren->GetAddedAlteredStatus(MotionSlot::HEAD, {}).m_type; };
    wren->AddAlteredStatusEffects(Row(Status::STUN, MotionSlot::HEAD, 3, Category::MEZ));
    wren->AddAlteredStatusEffects(Row(Status::SLEEP, MotionSlot::HEAD, 4, Category::MEZ));
    EXPECT_EQ(head(), Status::STUN);
    // An equal number wins, 3 against 3, while the sleep with 4 lost to the stun. The head has a
    // single place whatever the category: a DEBUFF replaces a MEZ here.
    wren->AddAlteredStatusEffects(Row(Status::BLIND, MotionSlot::HEAD, 3, Category::DEBUFF));
    EXPECT_EQ(head(), Status::BLIND);

    wren->AddAlteredStatusEffects(Row(Status::POISON, MotionSlot::BODY, 1, Category::DOT));
    wren->AddAlteredStatusEffects(Row(Status::HEAL, MotionSlot::BODY, 1, Category::NONE));
    wren->AddAlteredStatusEffects(Row(Status::PROVOKE, MotionSlot::SPEECH, 1, Category::BUFF));
    EXPECT_EQ(EffectCount(), 3);
    // The effects were added straight to the figure. The refresh compares them with what the
    // character holds and removes them.
    wren->RefreshAllAlteredStatusEffects();
    EXPECT_EQ(EffectCount(), 0) << "The character holds none of them.";
}

TEST_F(FigureTest, ASlotThatIsWrongIsPutRight) {
    // Asks for whatever occupies the place that the table gives to this status, so the answer can
    // be another status that shares the place.
    const auto shown = [&](Status type) {
        const auto* row = Tables().GetAlteredStatusData(type);
        return wren->GetAddedAlteredStatus(row->motion_slot, row->category_2).m_type;
    };
    // Nobody hides alone.
    battle.Open({{.at = {4, 1}}, {.at = {4, 2}}}, {{.at = {5, 1}}});
    for (const Status type : {Status::POISON, Status::BURN, Status::HIDE, Status::IRON_WALL}) battle.Give(1, type);
    wren->ShowHeldStatuses();
    EXPECT_EQ(shown(Status::BURN), Status::BURN) << "Of equal ones the newest shows.";
    // The iron wall was given later and shares this place, as the last part of the test shows, yet
    // hiding still shows. Its number must therefore be the smaller one.
    EXPECT_EQ(shown(Status::HIDE), Status::HIDE);
    EXPECT_LT(Skin(*wren).GetColor(Material::TINT).a, 1);

    battle.Char(1).DelAlteredStatus(Status::HIDE, true);
    wren->ShowHeldStatuses();
    EXPECT_EQ(shown(Status::HIDE), Status::IRON_WALL);
    EXPECT_EQ(Skin(*wren).GetColor(Material::TINT).a, 1);
}

TEST_F(FigureTest, AnIconStaysOnWhileAnyStatusOfItsKindIsShown) {
    // The argument picks the kind of icon: in this test the MEZ answers to true and the BUFF to
    // false.
    const auto icons = [&] { return std::array{wren->ShowsStatus(false), wren->ShowsStatus(true)}; };
    wren->AddAlteredStatusEffects(Row(Status::POISON, MotionSlot::BODY, 1, Category::DOT));
    wren->AddAlteredStatusEffects(Row(Status::STUN, MotionSlot::HEAD, 3, Category::MEZ));
    battle.Give(1, Status::STUN);
    // The character holds only the stun, so the refresh drops the poison. The icon has to stay on
    // for the stun that is left.
    wren->RefreshAllAlteredStatusEffects();
    EXPECT_EQ(icons(), (std::array{false, true}));
    wren->AddAlteredStatusEffects(Row(Status::PROVOKE, MotionSlot::HEAD, 1, Category::BUFF));
    EXPECT_EQ(icons(), (std::array{true, false})) << "It has taken the place of the stun.";
    wren->DestroyAllAlteredStatusEffects();
    EXPECT_EQ(icons(), (std::array{false, false}));
}

TEST_F(FigureTest, StoneAndHidingChangeItsLookForAsLongAsTheCharacterHoldsThem) {
    const auto stone = Row(Status::PETRIFICATION, MotionSlot::HEAD, 3, Category::MEZ);
    // Adding the effect alone does not make the figure transparent, because the character does not
    // hold the status.
    wren->AddAlteredStatusEffects(*Tables().GetAlteredStatusData(Status::HIDE));
    EXPECT_EQ(Skin(*wren).GetColor(Material::TINT).a, 1) << "It is not hidden any more.";

    battle.Give(1, Status::PETRIFICATION, 0, 2, 101);
    wren->AddAlteredStatusEffects(Row(Status::STUN, MotionSlot::HEAD, 3, Category::MEZ));
    // Stone ties with the stun at 3 and comes later, so it takes the head. It shows as a grey skin
    // without an effect node, and the stun's node is gone, hence a count of 0.
    wren->AddAlteredStatusEffects(stone);
    EXPECT_EQ(Skin(*wren).look, Look::Grey);
    EXPECT_EQ(EffectCount(), 0);
    wren->DestroyAllAlteredStatusEffects();
    EXPECT_EQ(Skin(*wren).look, Look::Normal);

    // The character still holds the petrification, so the refresh brings back the grey that was
    // just removed from the figure.
    wren->RefreshAllAlteredStatusEffects();
    EXPECT_EQ(Skin(*wren).look, Look::Grey);
    MaterialMgr::inst()->Close();
    // After its close the manager must ignore a change of look, and the grey from before must be
    // gone as well.
    MaterialMgr::inst()->ChangeTo(*wren, MaterialMgr::MatType::Stone);
    EXPECT_EQ(Skin(*wren).look, Look::Normal);
}

TEST_F(FigureTest, AnImposterGoesBackToIdleByItselfAndToTheFigureWhenTheSeriesEnds) {
    figures->ToggleImposter(true);
    wren->AnimatePlay(ANIM_TYPE::idle);
    EXPECT_FALSE(wren->playImposterAnim) << "It was made before.";

    const Ref<MChar> view = Stand("char_wren", {0, 0});
    const auto sheet = [&] { return view->prfData->m_sprite_anim->material()->texture; };
    view->AnimatePlay(ANIM_TYPE::idle);
    ASSERT_TRUE(view->playImposterAnim);
    const AssetRef<Texture> idle = sheet();
    const float length = view->AnimateCrossFade(ANIM_TYPE::normalattack, 0);
    EXPECT_NE(sheet(), idle);
    // An imposter does not make a skill wait for a frame: the wait is over although the attack has
    // only just begun.
    EXPECT_TRUE(WaitForAnimationFrame(view, ANIM_TYPE::normalattack, 12).Holds());
    StepSeconds(length + 0.1);
    EXPECT_EQ(sheet(), idle);

    figures->ToggleImposter(false);
    EXPECT_TRUE(view->GetAnimator()->IsIn("idle"));
    figures->Close();
    EXPECT_FALSE(pools->GetAsset("imp_char_wren"));
}

TEST_F(FigureTest, AnEmptyViewTakesEveryCall) {
    const Ref<MChar> cell = figures->CreateEmptyCharacter(9);
    EXPECT_EQ(figures->GetMCharacter(9), cell);
    cell->AnimatePlayWithSwitch(ANIM_TYPE::appear, true);
    cell->ChangeColor(Color::Black());
    cell->AddAlteredStatusEffects(Row(Status::STUN, MotionSlot::HEAD, 3, Category::MEZ));
    cell->DisappearMotion(nullptr);
    figures->Close();
    // An empty view is gone after the close and its reference turns null, whereas a closed figure
    // can come back from the pool.
    EXPECT_FALSE(cell);
}

using SheetTest = PlatformTest;

TEST_F(SheetTest, FramesAndFacesAreCountedFromTheTopLeft) {
    const Ref<Node> node = Build("quad QuadRenderer CharSpriteAnimation mFPS=50 mLoop=false");
    const AssetRef<Material> material = node->Get<Renderer>()->OwnMaterial();
    CharSpriteAnimation& frames = *node->Get<CharSpriteAnimation>();
    frames.Open();
    frames.ResetVariables(8, 8, 256, 256, {0.125f, 0.125f});
    Loop::Step(0.17);
    // 0.17 s at 50 frames a second is 8.5, so frame 8 shows: column 0 of the second row in a sheet
    // of 8 by 8. Offsets count from the bottom, which gives 1 - 2 * 0.125 = 0.75.
    EXPECT_EQ(material->texture_offset, Vec2(0, 0.75f));
    StepSeconds(2);
    // Without looping the sheet stops on its last frame, 63, in column 7 of the bottom row: 7 *
    // 0.125 = 0.875.
    EXPECT_EQ(material->texture_offset, Vec2(0.875f, 0));

    SetCharFaceByIndex& faces = *node->Add<SetCharFaceByIndex>();
    // A narrower texture makes each cell a larger share of it: 0.25 at 2048 and 0.5 at 1024. Both
    // offsets lie three cells across and one down: (3 * 0.25, 1 - 0.25) and (3 * 0.5, 1 - 0.5).
    for (const auto& [width, offset] : {std::pair(2048, Vec2(0.75f, 0.75f)), std::pair(1024, Vec2(1.5f, 0.5f))}) {
        material->texture = MakeAsset<Texture>(Image(width, 1));
        faces.Open();
        faces.m_n_index = 5;
        Step();
        EXPECT_EQ(material->texture_offset, offset);
    }
}

}  // namespace
