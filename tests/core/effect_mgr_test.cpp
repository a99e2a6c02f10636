// Effects, their settings and their timed removal.
#include "core/effects/effect_mgr.h"

#include "core/dormant/de_activate.h"
#include "core/effects/eff_prf_data.h"
#include "core/utility/followers.h"
#include "platform/draw/particle_system.h"
#include "platform/loop/clock.h"
#include "tests/core/managers_test.h"
#include "tests/support/allocations.h"

namespace {

using namespace Kiln;

// Plays effects under a hero who is moved and scaled, and counts their completions. Effects come
// out of the pools and go back to them, so many tests play a name twice to see what its last show
// left behind.
class Effects : public ManagersTest {
protected:
    Effects() {
        PublishTemplate("eff_plain", "ParticleSystem burst=3");
        PublishTemplate("eff_short", "EffPrfDataOn3D f_duration=0.6");
    }
    // Ends what is still showing while hero and completions exist, because the callbacks from Play
    // use this fixture.
    ~Effects() override { effects->Close(); }

    // The position is relative to the hero: {1, 2} at scale 2 under a hero at 10,0 lands at 12,4.
    Ref<Node> Play(std::string_view name, float seconds = 0, bool in_real_time = false) {
        return effects->PlayEffect(name, {1, 2}, seconds, in_real_time, hero, [this] { ++completions; });
    }

    Ref<EffectMgr> effects = Node::Create("EffectMgr")->Add<EffectMgr>();
    Ref<Node> hero = Build("hero @10,0 scale=2");
    int completions = 0;
};

TEST_F(Effects, GoBackWhenTheirTimeIsUp) {
    const struct {
        const char* name;
        float seconds;
        bool in_real_time;
        float time_scale;
        // At 50 frames a second, 2 seconds are 100 frames. The 0.6 seconds in eff_short's settings
        // win over the 2 asked for and give 30, or 15 at double speed. 200 is the limit of the
        // loop below and stands for an effect that doesn't end: its time is stopped, or it was
        // given none.
        int frames;
    } CASES[] = {{"eff_plain", 2, false, 1, 100}, {"eff_short", 2, false, 1, 30},  {"eff_short", 0, false, 2, 15},
                 {"eff_plain", 2, true, 0, 100},  {"eff_plain", 2, false, 0, 200}, {"eff_plain", 0, false, 1, 200}};
    for (const auto& [name, seconds, in_real_time, time_scale, expected_frames] : CASES) {
        // Cases of 200 frames leave their effect showing. It is closed before the counter is
        // reset, so a completion at this point can't count for the next case.
        effects->Close();
        completions = 0;
        Clock::SetTimeScale(time_scale);
        const Ref<Node> effect = Play(name, seconds, in_real_time);
        EXPECT_EQ(effect->WorldPosition(), Vec3(12, 4));
        int frames = 0;
        for (; effect->IsActive() && frames < 200; ++frames) Step();
        EXPECT_EQ(frames, expected_frames);
        EXPECT_EQ(completions, frames < 200 ? 1 : 0);
    }
    effects->DestroyEffect("eff_plain");
    // An effect that was taken back leaves its parent, so the hero has no child left.
    EXPECT_EQ(hero->ChildCount(), 0);

    effects->b_use_effect = false;
    EXPECT_FALSE(Play("eff_plain"));
}

TEST_F(Effects, CompleteOnceHoweverTheyEnd) {
    const Ref<Node> effect = Play("eff_short");
    // Hiding the parent completes the effect at once, but the object returns to the pool only in
    // the next frame.
    hero->SetActive(false);
    EXPECT_TRUE(completions == 1 && Idle("eff_short") == 0);
    Step();
    EXPECT_EQ(Idle("eff_short"), 1);

    // Under a hidden parent the time only runs once it is shown.
    EXPECT_EQ(Play("eff_short"), effect);
    // Longer than the 0.6 seconds of the effect, yet nothing completes until the hero is shown and
    // the time has run.
    StepSeconds(1);
    hero->SetActive(true);
    StepSeconds(0.7);
    EXPECT_EQ(completions, 2);

    effects->PlayEffect("eff_short", {}, 0, false, hero, [&] {
        ++completions;
        // Hiding the parent would itself end the effect. Done from inside its completion, it must
        // not complete it a second time.
        hero->SetActive(false);
    });
    StepSeconds(2);
    EXPECT_TRUE(completions == 3 && Idle("eff_short") == 1);
}

TEST_F(Effects, AReusedObjectIsSafeFromItsLastShow) {
    Ref<Node> successor;
    const Ref<Node> first =
        effects->PlayEffect("eff_plain", {}, 1, false, nullptr, [&] { successor = Play("eff_plain"); });
    effects->DestroyEffect(first);
    EXPECT_TRUE(successor->IsActive());

    const Ref<Node> reserved = Play("eff_plain");
    // The reservation is overtaken by a direct removal and has to lapse, since the next Play hands
    // out the same object.
    effects->ReserveDestroyEffect(reserved);
    effects->DestroyEffect(reserved);
    EXPECT_EQ(Play("eff_plain"), reserved);
    // Outlasts the 1 second given to first and the frame of the reservation; neither may end the
    // later shows.
    StepSeconds(2);
    EXPECT_TRUE(successor->IsActive() && reserved->IsActive());

    // Spawned from the pools directly, so the manager doesn't know it and must leave it alone.
    const Ref<Node> stranger = pools->Spawn("eff_plain");
    effects->ReserveDestroyEffect(stranger);
    effects->DestroyEffect(stranger);
    EXPECT_TRUE(stranger->IsActive());
}

TEST_F(Effects, OneThatWasNeverSeenLeavesNothingToItsNextShow) {
    PublishTemplate("eff_whirl", "EffPrfDataOn3D b_use_rotation ParticleSystem start_rotation=1,2,3");
    // A negative z scale makes the hero a mirroring parent, which turns the sign of the y rotation
    // for as long as the effect is under it.
    hero->SetLocalScale({1, 1, -1});
    hero->SetActive(false);
    const Ref<Node> effect = Play("eff_whirl", 1);
    effects->ReserveDestroyEffect(effect);
    Step();
    EXPECT_EQ(completions, 1);

    // The same object without a parent: y must be back at 2, and neither the old time of 1 second
    // nor the reservation may end this show.
    EXPECT_EQ(effects->PlayEffect("eff_whirl", {}), effect);
    EXPECT_EQ(effect->Get<ParticleSystem>()->start_rotation.y, 2);
    StepSeconds(2);
    EXPECT_TRUE(effect->IsActive());
}

TEST_F(Effects, AreMirroredOnlyWhileShownUnderAMirroredParent) {
    PublishTemplate("eff_whirl",
                    "EffPrfDataOn3D b_use_rotation b_ignore_rotation\n"
                    "  inner ParticleSystem start_rotation=1,2,3 rotation_over_life=4,5,6");
    // Mirrored, plain, mirrored again: a sign that wasn't put back would make y come out as -2 in
    // the second round.
    for (const float side : {-1, 1, -1}) {
        hero->SetLocalScale({1, 1, side});
        hero->SetLocalRotation({});
        const Ref<ParticleSystem> system = Play("eff_whirl")->GetBelow<ParticleSystem>();
        EXPECT_EQ(system->start_rotation, Vec3(1, 2 * side, 3));
        EXPECT_EQ(system->rotation_over_life, Vec3(4, 5 * side, 6));

        // The hero turns by 90 degrees, but because of b_ignore_rotation the effect is upright
        // again in the world after a frame.
        hero->SetLocalRotation(Rotation::FromAngles({0, 0, 90}));
        Step();
        EXPECT_NEAR(system->GetNode().WorldRotation().z, 0, 0.001);
        effects->Close();
    }
}

TEST_F(Effects, FollowATargetUntilTheyAreTakenBack) {
    const Ref<Node> effect = effects->PlayEffectUseFollow("eff_plain", {}, hero, 0, hero);
    // The hero is both target and parent here. A child moves with its parent anyway, so no
    // follower is added.
    EXPECT_FALSE(effect->Get<FollowTarget>());
    // The same object is shown with, without and again with a target. A follower left running from
    // the first round would hold it at 10 in the second, where 0 is expected.
    for (const bool follows : {true, false, true}) {
        effects->DestroyEffect(effect);
        effects->PlayEffectUseFollow("eff_plain", {}, follows ? hero : nullptr);
        Step();
        EXPECT_EQ(effect->WorldPosition().x, follows ? 10 : 0);
    }
}

TEST_F(Effects, TexturesComeThroughThePools) {
    // The texture Glow is looked up in the bundle efftex_glow, the prefix followed by its name in
    // lower case.
    WriteBundle("efftex_glow", {{"Glow", "texture", PackedImage(Image(2, 2)).Bytes()}});
    List("efftex_glow");
    WriteBundle("eff_lit", {{"mat_lit", "material", "material"},
                            {"eff_lit", "template",
                             "root EffPrfDataOn3D l_texture_info=[{target_mat=$mat_lit texture_name=Glow} "
                             "{target_mat=$mat_lit texture_name=Lost}]"}});
    List("eff_lit");
    // Both entries aim at the same material, so the one that fails must not take away the texture
    // the other has set.
    const AssetRef<Material> material = Play("eff_lit")->Get<EffPrfDataOn3D>()->m_l_texture_info[0].m_target_mat;
    EXPECT_EQ(material->texture->Width(), 2);
    EXPECT_THAT(TakeErrors(), testing::ElementsAre("Can't Load Effect Texture, name : eff_lit , TexureName : Lost"));

    // Unloading the effect also lets go of the texture it brought in, both in the material and in
    // the pools.
    pools->UnLoadSingleAsset("eff_lit");
    Step();
    EXPECT_FALSE(material->texture || pools->GetAsset("Glow"));
}

TEST_F(Effects, TheInterfaceOrdersItsOwn) {
    const Ref<Node> effect = Build("root EffPrfDataOn2D\n  dust ParticleSystem @8,0 sorting_order=3");
    const Ref<EffPrfDataOn2D> settings = effect->Get<EffPrfDataOn2D>();
    const Ref<Node> dust = effect->Find("dust");
    // The order is added to the particle system's own 3 and replaces the one set before: 20 + 3 =
    // 23, where adding up would give 123.
    for (const int order : {100, 20}) settings->SetSortOrder(order);
    EXPECT_EQ(dust->Get<ParticleSystem>()->sorting_order, 23);
}

TEST_F(Effects, SomePlayThroughAPauseAtTheirOwnSpeed) {
    const Ref<Node> effect = Build("root EffectIgnoreTimescale ParticleSystem burst=1\n  inner ParticleSystem burst=1");
    Clock::SetTimeScale(0);
    // The particle is there after 0.8 seconds and gone after 1.6, although the game's time stands
    // still; this holds for the root and for the system below it.
    for (const int count : {1, 0}) {
        StepSeconds(0.8);
        for (const ParticleSystem* system : effect->GetAllBelow<ParticleSystem>()) {
            EXPECT_EQ(system->ParticleCount(), count);
        }
    }
}

TEST_F(Effects, DeActivateCountsFromEachSwitch) {
    const Ref<Node> flash = Build("flash DeActivate f_duration=1");
    StepSeconds(0.5);
    flash->SetActive(false);
    flash->SetActive(true);
    // 1.4 seconds after the first switch but 0.9 after the second, so the flash is still on.
    // Another 0.2 passes the full second.
    StepSeconds(0.9);
    EXPECT_TRUE(flash->IsActive());
    StepSeconds(0.2);
    EXPECT_FALSE(flash->IsActive());
}

TEST_F(Effects, AWarmOneAllocatesOnlyTheRoutineThatTimesIt) {
    const auto round = [&] {
        for (int i = 0; i < 5; ++i) Play("eff_plain", 0.2f);
        StepSeconds(0.3);
    };
    // The first round fills the pools. Its 0.3 seconds outlast the effects' 0.2, so all five are
    // back when the second round is counted, and that one may allocate once for each effect.
    round();
    const size_t before = AllocationCount();
    round();
    EXPECT_EQ(AllocationCount(), before + 5);
}

TEST_F(Effects, TheSampleOnesLoadAndPlay) {
    // Copying reports an error for a file that already exists unless told to overwrite, and the
    // fixture has already written some files into this folder.
    std::filesystem::copy(BuildDir() / "share/bundles", data.Path(),
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    EXPECT_TRUE(Play("eff_sys_noeffect"));
    const Ref<Node> touch = Play("eff_sys_basic_touch", 0.4f, true);
    Step(3);
    EXPECT_GT(touch->Get<EffPrfDataOn2D>()->m_l_effect.at(1)->ParticleCount(), 0);
    EXPECT_THAT(log.all, testing::IsEmpty());
}

}  // namespace
