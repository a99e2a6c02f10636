// Camera works and their clips.
#include "battle/view/camera/cam_work_prf_data.h"
#include "core/game_layers.h"
#include "tests/battle/view/stage_test.h"

namespace {

// Plays camera works on a loaded stage and checks what they do to the map camera, the interface
// camera and the two figures. A work comes from the pool by name or from a timeline written out in
// the test. Play hands it its parameters and starts it, then the test steps time and reads the
// result. The works share one camera and the same figures, so one that ends, stops or closes has
// to put back what it changed.
class CameraWorkTest : public StageTest {
protected:
    CameraWorkTest() { Await(map->LoadMap("stage_10")); }

    CamWorkPrfData& Load(const char* name) const { return *pools->Create(name)->Get<CamWorkPrfData>(); }
    // The tree refers to the film as $film and finds it through Asset::FindLoaded, so the film is
    // held in a local until the tree is decoded.
    static CamWorkPrfData& Write(const std::string& timeline) {
        const AssetRef<Asset> film = Asset::Decode(Timeline::KIND, "film", timeline, {});
        const char* tree =
            "work TimelinePlayer $film plays_by_itself=false CamWorkPrfData director=. go_dst_char_dummy=spot\n"
            "  spot @3000,0 scale=2";
        const auto source = Asset::Decode(Template::KIND, "work", tree, {.assets = Asset::FindLoaded}).As<Template>();
        return *source->Instantiate()->Get<CamWorkPrfData>();
    }
    void Play(CamWorkPrfData& work, Ref<CharPrfData> target) const {
        map->ToggleCamrigBrain(true);
        work.m_param = {map->camrigBrain(),  true, caster->prfData, target, {&gui->uiCamera()->GetNode()},
                        {&caster->GetNode()}};
        work.Play();
    }
    bool IsCloseUp() const { return !camera.layers.Has(GameLayers::MAP); }

    // Bound before the constructor's body loads the stage, so the map camera must exist by then
    // and stay the same object through the load.
    Camera& camera = *map->m_map_camera;
    Ref<MChar> caster = Stand("char_wren", {0, 0});
    Ref<MChar> victim = Stand("char_bram", {9, 0});
};

TEST_F(CameraWorkTest, EachOfTheFourHoldsOnceAndKeepsTheViewOnTheBackdrop) {
    const Vec3 rest = camera.GetNode().WorldPosition();
    for (const char* name : {"motion_short_normal_timeline", "motion_long_normal_timeline",
                             "motion_short_active_timeline", "motion_long_active_timeline"}) {
        SCOPED_TRACE(name);
        CamWorkPrfData& work = Load(name);
        Play(work, victim->prfData);
        StepSeconds(3);
        ASSERT_TRUE(work.m_b_holded);
        EXPECT_EQ(work.state(), PlayState::Playing);
        EXPECT_LT(camera.size, 5);
        EXPECT_EQ(IsCloseUp(), std::string_view(name).find("active") != std::string_view::npos);

        work.UnHold();
        // The time left is read once, after the hold is released; the extra 0.1 s carries the loop
        // past the end.
        for (float left = work.SecondsLeft() + 0.1f; left > 0; left -= FRAME_SECONDS) {
            Step();
            const Vec3 corner = camera.ViewportToWorld({0, 0, 1});
            // The lower left corner of the view may not pass (-12, -6.75). A close-up does not
            // draw the map and is exempt.
            EXPECT_TRUE(IsCloseUp() || (corner.x >= -12 && corner.y >= -6.75f));
        }
        EXPECT_EQ(work.state(), PlayState::Paused);
        EXPECT_EQ(camera.GetNode().WorldPosition(), rest);
        EXPECT_EQ(camera.size, 5);
        work.Stop();
    }
}

TEST_F(CameraWorkTest, ACloseDuringTheCloseUpLeavesNothingHiddenAndItPlaysAgain) {
    const uint32_t layers = camera.layers.bits;
    CamWorkPrfData& work = Load("motion_long_active_timeline");
    // The second round replays the work that was closed partway through the first.
    for (int battle = 0; battle < 2; ++battle) {
        Play(work, victim->prfData);
        StepSeconds(0.4);
        work.Pause();
        work.Resume();
        Step();
        EXPECT_TRUE(IsCloseUp());
        EXPECT_LT(camera.size, 3);
        EXPECT_FALSE(gui->uiCamera()->IsLive());

        work.Close();
        EXPECT_EQ(camera.layers.bits, layers);
        EXPECT_EQ(caster->GetNode().Layer(), GameLayers::CHAR);
        EXPECT_TRUE(gui->uiCamera()->IsLive());
    }
}

TEST_F(CameraWorkTest, WithoutATargetTheCameraStaysAtRestAndLensesFollowTheScreen) {
    CamWorkPrfData& work = Load("motion_long_normal_timeline");
    Play(work, nullptr);
    StepSeconds(1);
    EXPECT_EQ(camera.size, 5);
    work.Stop();

    const VirtualCamera& lens = *work.GetNode().GetBelow<VirtualCamera>();
    const float authored = lens.size;
    work.FitCamSizeToMapCamera(5, 6.25f);
    // Repeating the call must not add up. The size comes from the authored one, 6.25 / 5 = 1.25
    // times; scaling the first result again would give 1.5625.
    work.FitCamSizeToMapCamera(5, 6.25f);
    EXPECT_FLOAT_EQ(lens.size, authored * 1.25f);
}

TEST_F(CameraWorkTest, APauseClipPausesUnlessAResumeCameFirst) {
    CamWorkPrfData& work = Write("timeline length=1\n  track t\n    PauseClip at=0.2 length=0.1");
    Play(work, nullptr);
    StepSeconds(0.6);
    EXPECT_EQ(work.state(), PlayState::Paused);
    work.Resume();
    // The clip runs from 0.2 to 0.3 and the film stops at its end, which leaves 1 - 0.3 = 0.7 s.
    EXPECT_NEAR(work.SecondsLeft(), 0.7, 0.03);
    work.Stop();

    Play(work, nullptr);
    work.Resume();
    StepSeconds(0.6);
    // 0.6 s is past the clip but short of the film's end at 1 s, so Playing means that the clip
    // did not pause it.
    EXPECT_EQ(work.state(), PlayState::Playing);
}

TEST_F(CameraWorkTest, TheTargetActsOnTheSpotAndIsPutBack) {
    const Matrix before = victim->GetNode().ToWorld();
    CamWorkPrfData& work = Write(R"(
timeline
  track DstCharAnimatorController
    AnimatorControllerClip at=0 length=2 anim_type=active
  track t
    HoldClip at=0 length=0.3
    SoundClip at=0 length=2
)");
    Play(work, victim->prfData);
    StepSeconds(1);
    EXPECT_EQ(TakeErrors().size(), 1u) << "The sound has no name.";
    EXPECT_EQ(victim->GetNode().WorldPosition().x, 3000);
    // The 0.1 is what remains of one second after three rounds of the 0.3 s hold.
    EXPECT_NEAR(victim->GetAnimator()->NormalizedTime() * victim->GetAnimationLength(ANIM_TYPE::active), 0.1, 1e-3);
    work.Stop();
    // Comparing the whole matrix also catches a scale left over from the spot, which has scale 2.
    EXPECT_EQ(victim->GetNode().ToWorld(), before);
    EXPECT_TRUE(victim->GetAnimator()->IsIn("idle"));
}

}  // namespace
