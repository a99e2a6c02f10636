// Clips, sources and the mixer, with the sounds that the build has made.

#include "base/files.h"
#include "platform/content/bundle.h"
#include "platform/loop/clock.h"
#include "platform/sound/samples.h"
#include "platform/sound/sound_listener.h"
#include "platform/sound/sound_source.h"
#include "tests/support/platform_test.h"

namespace {

// Plays built and loose sounds and compares lengths, wave counts and gains with values worked out
// by hand. Clips come from bundles without their samples; LoadData asks for these, and they are
// there after the next Step. The tests of the fixture share one source and count the frames until
// it ends, while the last test drives a Mixer directly, one second of output at a time. Pitch is
// checked by counting waves, since waves divided by seconds give the frequency.
constexpr const char* MUSIC = "snd_bgm_lobby";
constexpr const char* TAP = "snd_efx_content_guide_next";

std::filesystem::path BundleOf(const std::string& name) {
    return BuildDir() / "share/bundles" / (name + ".bndl");
}

AssetRef<SoundClip> LoadClip(const std::string& name) {
    return Bundle::Open(BundleOf(name))->Load(name).As<SoundClip>();
}

// How often the left side crosses zero upwards.
template <class Value>
int Waves(const std::vector<Value>& stereo) {
    int waves = 0;
    // The values alternate between left and right, so a step of 2 stays on the left. Each wave
    // rises through zero once; a sound that begins above zero is not counted for its beginning.
    // Empty input gives 0.
    for (size_t at = 2; at < stereo.size(); at += 2) waves += stereo[at - 2] < 0 && stereo[at] >= 0;
    return waves;
}

class Sound : public PlatformTest {
protected:
    // The frames until the source has ended.
    int FramesPlayed() {
        int frames = 0;
        // The limit of 1000 frames, or 20 seconds, ends the count for sources that loop or stand
        // still.
        for (; source->IsPlaying() && frames < 1000; ++frames) Step();
        return frames;
    }

    Ref<SoundSource> source = Node::Create("sound")->Add<SoundSource>();
};

TEST_F(Sound, TheBuildPlaysTheWrittenNotesForTheWrittenTime) {
    // 0.1 s that slide from A5 to B5, and 0.05 s on B5 to die away.
    const AssetRef<SoundClip> tap = LoadClip(TAP);
    tap->LoadData();
    Step();
    // The slide has a mean of about 933 Hz, midway between 880 and 988, and gives some 93 waves in
    // 0.1 s. The 0.05 s on B5 add about 49.
    EXPECT_NEAR(Waves(tap->Data()->values), 0.1 * 933 + (tap->Length() - 0.1) * 988, 3);

    const AssetRef<SoundClip> music = LoadClip(MUSIC);
    // 96 beats at 84 a minute take 68.57 seconds. The length is known before the samples are
    // loaded.
    EXPECT_NEAR(music->Length(), 96 * 60.0 / 84, 0.0001);
    EXPECT_EQ(music->State(), SoundClip::DataState::Unloaded);
    music->LoadData();
    EXPECT_EQ(music->State(), SoundClip::DataState::Loading);
    Step();
    EXPECT_EQ(music->State(), SoundClip::DataState::Loaded);
    const Samples& samples = *music->Data();
    EXPECT_FLOAT_EQ(samples.Seconds(), music->Length());
    // The last left value is compared with the first left value, as these two meet when the music
    // repeats.
    EXPECT_NEAR(samples.values.front(), samples.values.end()[-2], 800) << "The loop would click.";
}

TEST_F(Sound, PitchAndNotTheTimeScaleSetsTheSpeed) {
    source->clip = LoadClip("snd_efx_content_login");
    const double frames = source->clip->Length() / FRAME_SECONDS;
    // Sounds go on while scaled time stands still.
    Clock::SetTimeScale(0);
    source->Play();
    EXPECT_EQ(FramesPlayed(), std::ceil(frames));

    source->pitch = 2;
    source->Play(1);
    // The second of delay counts as 50 frames of the sound, so a pitch of 2 halves the delay as
    // well.
    EXPECT_EQ(FramesPlayed(), std::ceil((frames + 50) / 2));

    source->pitch = 0;
    source->Play();
    // At pitch 0 the source keeps playing without moving on, so only the limit ends the count.
    EXPECT_EQ(FramesPlayed(), 1000);
    EXPECT_EQ(source->Seconds(), 0);

    source->pitch = 1;
    // The source still plays from position 0. After 20 seconds its position is what remains of 20
    // when whole lengths are taken away.
    source->loop = true;
    EXPECT_EQ(FramesPlayed(), 1000);
    EXPECT_NEAR(source->Seconds(), std::fmod(20, source->clip->Length()), 0.001);
}

TEST_F(Sound, EndsWithItsNodeAndItsClip) {
    const AssetRef<SoundClip> clip = LoadClip(TAP);
    source = Build("music SoundSource clip=$snd_efx_content_guide_next loop play_on_enable")->Get<SoundSource>();
    EXPECT_TRUE(source->IsPlaying());
    source->GetNode().SetActive(false);
    // Play has no effect while the node is inactive. Activating it again starts the sound through
    // play_on_enable.
    source->Play();
    EXPECT_FALSE(source->IsPlaying());

    source->GetNode().SetActive(true);
    EXPECT_TRUE(source->IsPlaying());
    // Releasing the clip stops the source at once, and the frames after it must run without the
    // samples.
    clip->Release();
    EXPECT_FALSE(source->IsPlaying());
    Step(2);
}

TEST_F(Sound, IsHeardFromWhereItStands) {
    const Ref<Node> left_ear = Build("ear SoundListener");
    const Ref<Node> right_ear = Build("ear SoundListener");
    left_ear->SetLocalPosition({-10, 0});
    right_ear->SetLocalPosition({10, 0});
    source->volume = 0.5f;
    EXPECT_EQ(source->Gain(), Vec2(0.5f, 0.5f));

    source->spatial = true;
    // The source stands at 0 and the ear that was built last, at 10, is the one that hears: the
    // sound comes from its left. Once that ear is inactive, the one at -10 takes over and hears it
    // from the right.
    EXPECT_GT(source->Gain().x, source->Gain().y);
    right_ear->SetActive(false);
    EXPECT_LT(source->Gain().x, source->Gain().y);
    source->mute = true;
    EXPECT_EQ(source->Gain(), Vec2());
}

TEST_F(Sound, LooseFilesLoadOrTellWhyNot) {
    const std::string bundle = *Files::Read(BundleOf(MUSIC));
    // The bundle holds the Ogg data as it is, so cutting at its first page mark gives a playable
    // file.
    const std::string ogg = bundle.substr(bundle.find("OggS"));
    ASSERT_FALSE(Files::Write(data / "snd_bgm_loose.ogg", ogg));
    const Job<LoadedSound> job = SoundClip::LoadFileLater("file://" + (data / "snd_bgm_loose.ogg").string());
    Step();
    EXPECT_EQ(job.Result().clip->Name(), "snd_bgm_loose");
    EXPECT_EQ(job.Result().clip->Length(), LoadClip(MUSIC)->Length());

    const std::string address = "file://" + (data / "bad.wav").string();
    EXPECT_EQ(SoundClip::LoadFile(address).error, "No such file or directory");
    // An empty file, a header that breaks off and the first 100 bytes of an Ogg file must each
    // give an error and no clip.
    for (const std::string& bytes : {std::string(), std::string("RIFFxxxxWAVEfmt "), ogg.substr(0, 100)}) {
        ASSERT_FALSE(Files::Write(data / "bad.wav", bytes));
        const LoadedSound loaded = SoundClip::LoadFile(address);
        EXPECT_TRUE(!loaded.clip && !loaded.error.empty());
    }

    // Damage in the middle shows only when the data is decoded.
    ASSERT_FALSE(Files::Write(data / "bad.wav", std::string(ogg).replace(ogg.size() / 2, 100, 100, 'x')));
    source->clip = SoundClip::LoadFile(address).clip;
    source->Play();
    // Playing the broken clip twice must report its error once.
    source->Play();
    Step();
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->clip->State(), SoundClip::DataState::Failed);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST(Mixer, PlaysAtAnyPitchAndNeverClicks) {
    // A tenth of a second at 100 Hz.
    const auto tone = std::make_shared<Samples>(Samples{.rate = 8000, .channels = 1, .values = {}});
    // A period of 80 samples at a rate of 8000 is 100 Hz, so 800 samples hold ten waves. The peak
    // of 16384 is half of full scale.
    for (int i = 0; i < 800; ++i) tone->values.push_back(static_cast<int16_t>(16384 * std::cos(i * M_PI / 40)));
    Mixer mixer;
    const auto mix_second = [&] {
        std::vector<float> output(2 * Mixer::RATE);
        mixer.Mix(output);
        return output;
    };

    // A negative position is a delay: 0.95 s of silence leave 0.05 s, or five waves, in the first
    // second, and the other five follow in the next.
    mixer.Start(tone, -0.95, {.gain = {1, 1}});
    EXPECT_EQ(Waves(mix_second()), 5);
    EXPECT_EQ(Waves(mix_second()), 5);

    const VoiceId voice = mixer.Start(tone, 0, {.gain = {1, 0.5f}, .pitch = 2, .loop = true});
    const std::vector<float> doubled = mix_second();
    EXPECT_EQ(Waves(doubled), 200);
    // The cosine begins at its peak of 0.5, which the gains turn into 0.5 on the left and 0.25 on
    // the right.
    EXPECT_EQ(Vec2(doubled[0], doubled[1]), Vec2(0.5f, 0.25f));

    mixer.Stop(voice);
    const std::vector<float> fading = mix_second();
    // A stopped voice fades out from the value it had reached. A sudden drop to 0 would click.
    EXPECT_NEAR(fading.front(), 0.5f, 0.01f);
    EXPECT_NEAR(fading.back(), 0, 0.001f);
    EXPECT_EQ(Waves(mix_second()), 0);
    mixer.Sweep();
    // After Sweep the mixer holds no share of the samples, and the test has the last one.
    EXPECT_EQ(tone.use_count(), 1);
}

}  // namespace
