// Music and effect sounds.
#include "core/sound_mgr.h"

#include "platform/loop/clock.h"
#include "tests/core/managers_test.h"
#include "tests/support/allocations.h"

namespace {

const std::string A = "snd_bgm_a", B = "snd_bgm_b", C = "snd_bgm_c";
// The name of TAP is too long for the usual small-string buffers, so that a needless copy of it
// shows up in the count of allocations at the end.
const std::string TAP = "snd_efx_tap_with_a_long_name", BELL = "snd_efx_bell";

// Publishes five silent sounds of one second each and adds a manager to a node of its own. The
// tests then look at the sources in the scene and at the pools, not into the manager.
class Sounds : public ManagersTest {
protected:
    Sounds() {
        for (const std::string& name : {A, B, C, TAP, BELL}) Publish(name, "sound", Silence(1));
    }

    static Ref<SoundSource> SourceOf(std::string_view name) { return Scene::Find(name)->Get<SoundSource>(); }
    // The names of all that is playing.
    static std::string Playing() {
        // The names are joined without a separator, so a comparison with one name also proves that
        // nothing else is playing.
        std::string names;
        for (const Ref<SoundSource> source : Scene::GetAll<SoundSource>()) {
            if (source->IsPlaying()) names += source->GetNode().Name();
        }
        return names;
    }

    Ref<Kiln::SoundMgr> sounds = Node::Create("SoundMgr")->Add<Kiln::SoundMgr>();
};

TEST_F(Sounds, OneMusicFadesInGameTimeBeforeTheNextBegins) {
    sounds->PlayBgm(A);
    StepSeconds(1.5);
    // Neither the music that is already playing, nor an unknown name, nor an empty one disturbs A.
    // The three calls log one error between them.
    for (const std::string& name : {A, std::string("snd_bgm_unknown"), std::string()}) sounds->PlayBgm(name);
    Step();
    // After 1.5 seconds the looping one-second sound stands near 0.5. Had the second PlayBgm(A)
    // started it again, it would stand near 0.
    EXPECT_GT(SourceOf(A)->Seconds(), 0.4);
    EXPECT_FLOAT_EQ(SourceOf(A)->volume, 0.4f);
    EXPECT_EQ(TakeErrors().size(), 1);

    sounds->PlayBgm(B);
    // Nine steps bring the volume from 0.4 to 0.2, half of the fade, and the twelve after the
    // pause are enough for the rest.
    Step(9);
    EXPECT_NEAR(SourceOf(A)->volume, 0.2, 0.001);
    // Fades run in game time: at scale 0 a whole second passes, yet A is still fading and B has
    // not begun.
    Clock::SetTimeScale(0);
    StepSeconds(1);
    EXPECT_EQ(Playing(), A);
    Clock::SetTimeScale(1);
    Step(12);
    EXPECT_EQ(Playing(), B);
    EXPECT_FLOAT_EQ(SourceOf(B)->volume, 0.4f);
    // Music that has faded out leaves the scene, and its asset is released too.
    EXPECT_FALSE(Scene::Find(A) || pools->GetAsset(A));
}

TEST_F(Sounds, OfOverlappingMusicChangesTheNewestWins) {
    // Each case breaks into a change from A to B that is ten steps old. Asking for A again or
    // closing keeps A, an unknown name leaves the change to B in force, and a new name replaces B.
    const std::pair<std::function<void()>, std::string> CASES[] = {
        {[&] { sounds->PlayBgm(C, 0, false); }, C},
        {[&] { sounds->PlayBgm(B, 0, false); }, B},
        {[&] { sounds->PlayBgm(A); }, A},
        {[&] { sounds->PlayBgm("snd_bgm_unknown"); }, B},
        {[&] { sounds->Close(); }, A},
    };
    for (const auto& [interrupt, winner] : CASES) {
        // Without this the music that won the last case would still be playing in the next.
        pools->ClearAll();
        sounds->PlayBgm(A);
        sounds->PlayBgm(B, 0, false);
        Step(10);
        interrupt();
        Step(12);
        EXPECT_EQ(Playing(), winner);
        EXPECT_EQ(Shown(A) + Shown(B) + Shown(C), 1);
        for (const Ref<SoundSource> source : Scene::GetAll<SoundSource>()) {
            // The winner must be back at exactly 0.4, also when it is A, whose fade had already
            // begun when it was called back.
            EXPECT_TRUE(!source->IsPlaying() || source->volume == 0.4f);
        }
    }
    EXPECT_EQ(TakeErrors().size(), 1);
}

TEST_F(Sounds, MusicSurvivesTheUnloadOfIdleObjectsOrCanBeStartedAgain) {
    // B is asked for twice and loaded ahead while its change is still under way; none of this may
    // leave its object idle, or the unload below would take it.
    for (const std::string& name : {A, B, B}) sounds->PlayBgm(name);
    sounds->PreSpawnBgmSound(B);
    StepSeconds(0.5);
    pools->UnLoadDeactives();
    EXPECT_EQ(Playing(), B);

    // Unloading the asset ends the music behind the manager's back. The same name must then start
    // it again and not pass for music that is already playing.
    pools->UnLoadAsset(B);
    sounds->PlayBgm(B);
    StepSeconds(0.5);
    EXPECT_EQ(Playing(), B);
}

TEST_F(Sounds, TrueMeansSilent) {
    sounds->PlayBgm(A);
    sounds->SetBgmOn(true);
    EXPECT_TRUE(SourceOf(A)->mute);
    // While music is silent, neither playing nor loading ahead makes an object, and A is gone as
    // well.
    sounds->PlayBgm(B);
    sounds->PreSpawnBgmSound(B);
    EXPECT_FALSE(Scene::Find(A) || Scene::Find(B));
    sounds->SetBgmOn(false);
    sounds->PlayBgm(B);
    EXPECT_TRUE(Playing() == B && !SourceOf(B)->mute);

    sounds->PlayEfx(BELL);
    sounds->SetEfxOn(true);
    sounds->PlayEfx(TAP);
    // The switch doesn't reach effects that already play, so BELL stays audible, while TAP, asked
    // for afterwards, is never made.
    EXPECT_FALSE(SourceOf(BELL)->mute || Scene::Find(TAP));
    const Ref<Node> hero = Node::Create("hero");
    sounds->PlayEfx3DAtTransform(TAP, hero);
    // An effect at a node is made even when effects are off, but muted, and goes back to the pool
    // when its second is over.
    EXPECT_TRUE(hero->GetBelow<SoundSource>()->mute);
    StepSeconds(1.1);
    EXPECT_EQ(Idle(TAP), 1);
}

TEST_F(Sounds, AnEffectFollowsTheTimeScaleUnlessItIgnoresIt) {
    Clock::SetTimeScale(2);
    sounds->PlayEfx(TAP);
    // BELL ignores the time scale and waits half a second first, so it ends after 1.5 real
    // seconds. TAP runs at double speed and ends after 0.5.
    sounds->PlayEfx(BELL, true, 0.5f);
    sounds->ChangeEfxSoundSpeed(2);
    StepSeconds(0.46);
    EXPECT_EQ(std::pair(SourceOf(TAP)->pitch, SourceOf(BELL)->pitch), std::pair(2.0f, 1.0f));
    // At 0.46 seconds TAP is still shown; at 0.54 it is idle.
    EXPECT_EQ(Shown(TAP), 1);
    StepSeconds(0.08);
    EXPECT_EQ(Idle(TAP), 1);

    Clock::SetTimeScale(0);
    // Now 1.44 seconds have passed, just short of BELL's end at 1.5, and a scale of 0 has not held
    // it up. The next tenth takes it past the end.
    StepSeconds(0.9);
    EXPECT_TRUE(sounds->CheckSoundPlaying(BELL));
    StepSeconds(0.1);
    EXPECT_EQ(Idle(BELL), 1);
}

TEST_F(Sounds, OneThatIsStoppedInItsDelayLeavesItsSuccessorAlone) {
    sounds->PlayEfx(TAP, false, 0.2f);
    // Stopped before its delay is over, TAP must also drop its waiting routine. That would have
    // ended after 1.2 seconds, in the midst of BELL's time.
    sounds->StopEfx(TAP);
    sounds->PlayEfx(BELL, false, 2);
    // BELL begins after 2 seconds and ends after 3, so it plays at 2.9 and is gone at 3.1.
    StepSeconds(2.9);
    EXPECT_EQ(Playing(), BELL);
    StepSeconds(0.2);
    EXPECT_EQ(Shown(BELL), 0);
}

TEST_F(Sounds, WhatIsLoadedAheadIsIdleAndFoundFirst) {
    sounds->PreSpawnEfxSound(TAP);
    sounds->PrespawnBgmSoundAsync(A);
    sounds->PreSpawnBgmSound(B);
    // The asynchronous load needs some steps before its object lies idle in the pool.
    Step(5);
    EXPECT_EQ(Idle(TAP) + Idle(A) + Idle(B), 3);
    EXPECT_FALSE(sounds->CheckSoundPlaying(TAP));

    sounds->PlayEfx(TAP, true);
    sounds->ChangeEfxSoundSpeed(2);
    Step();
    EXPECT_TRUE(sounds->CheckSoundPlaying(TAP));
    // TAP was started to ignore the time scale, so a change of speed leaves its pitch at 1.
    EXPECT_EQ(SourceOf(TAP)->pitch, 1);
}

TEST_F(Sounds, MayBeUnloadedWhileTheyPlay) {
    sounds->PlayBgm(A);
    // TAP plays twice, so the unload must let go of both sources. The volume and speed set
    // afterwards go to those still playing and must not meet one that is gone.
    for (const std::string& name : {TAP, TAP, BELL}) sounds->PlayEfx(name);
    sounds->UnloadEfx(TAP);
    sounds->SetEfxVolume(0.1f);
    sounds->ChangeEfxSoundSpeed(1);
    EXPECT_FALSE(sounds->CheckSoundPlaying(TAP) || pools->GetAsset(TAP));
    EXPECT_FLOAT_EQ(SourceOf(BELL)->volume, 0.1f);

    sounds->Close();
    // Close sends the effects back to the pool but lets the music play on.
    EXPECT_TRUE(Playing() == A && Idle(BELL) == 1);
    // The idle BELL goes with its asset, so the next PlayEfx has to load it anew.
    pools->UnLoadAsset(BELL);
    sounds->PlayEfx(BELL);
    EXPECT_TRUE(sounds->CheckSoundPlaying(BELL));

    sounds->PlayEfx(TAP);
    sounds->CleanEfx();
    // Two seconds outlast any effect, so a routine left waiting for an end would have run by now.
    StepSeconds(2);
    EXPECT_TRUE(Playing() == A && !Scene::Find(BELL) && !Scene::Find(TAP));
}

TEST_F(Sounds, AWarmEffectAllocatesOnlyTheRoutineThatAwaitsItsEnd) {
    const auto round = [&] {
        for (int i = 0; i < 5; ++i) sounds->PlayEfx(TAP);
        // All five sounds end within 1.1 seconds and lie idle again, so the second round finds
        // every object it needs in the pool.
        StepSeconds(1.1);
    };
    round();
    const size_t before = AllocationCount();
    round();
    // One allocation for each of the five plays, that of the routine; anything more means that the
    // warm path has begun to allocate.
    EXPECT_EQ(AllocationCount(), before + 5);
}

}  // namespace
