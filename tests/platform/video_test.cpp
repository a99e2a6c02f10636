// Decoding and playing, with a video that the build has made.
#include "base/files.h"
#include "platform/loop/clock.h"
#include "platform/scene/node.h"
#include "platform/video/video_decoder.h"
#include "platform/video/video_player.h"
#include "tests/support/platform_test.h"

namespace {

// Four seconds of 640 x 360.
constexpr int FRAMES = 120;

std::filesystem::path SampleFile() {
    return BuildDir() / "share/bundles/vid_manual_front.ogv";
}

class Video : public PlatformTest {
protected:
    Video() {
        player->url = "file://" + SampleFile().string();
        player->on_frame.Add([this](int frame) { shown.push_back(frame); });
    }

    const Ref<VideoPlayer> player = Build("screen VideoPlayer")->Get<VideoPlayer>();
    std::vector<int> shown;
};

TEST_F(Video, ItsPicturesMoveAndComeRoundAgain) {
    const auto decoder = VideoDecoder::Open(*Files::Read(SampleFile()));
    ASSERT_EQ(decoder->FrameCount(), FRAMES);
    decoder->Advance();
    const Image first = decoder->Picture();
    EXPECT_EQ(first.Height(), 360);
    // A forest.
    const Pixel ground = first.At(420, 330);
    EXPECT_GT(ground.g, std::max(ground.r, ground.b));
    for (int i = 1; i <= FRAMES; ++i) {
        decoder->Advance();
        // Halfway, the picture has to differ from the first, or a decoder that stands still would
        // pass. After 120 more advances it has come round to the first again.
        if (i % 60 == 0) EXPECT_EQ(decoder->Picture() == first, i == FRAMES);
    }
}

TEST_F(Video, ItRunsOnRealTimeAndEndsUnlessItLoops) {
    // With game time stopped, the player has to go by real time: 2 seconds at 30 frames a second
    // lead to frame 60.
    Clock::SetTimeScale(0);
    player->Play();
    StepSeconds(2);
    EXPECT_NEAR(shown.back(), FRAMES / 2, 1);
    StepSeconds(3);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(shown.size(), FRAMES);

    player->loops = true;
    player->Play();
    // Five seconds are one round of 4 and 1 second more, which is frame 30.
    StepSeconds(5);
    EXPECT_NEAR(shown.back(), FRAMES / 4, 1);
}

TEST_F(Video, LateFramesAreSkippedOnlyIfAllowed) {
    for (const bool skips : {true, false}) {
        player->Stop();
        player->skips_late_frames = skips;
        player->Play();
        // 0.21 seconds are 6.3 frames, so skipping lands on frame 6. Without it, one late step
        // goes no further than frame 1.
        Loop::Step(0.21);
        EXPECT_EQ(shown.back(), skips ? 6 : 1);
    }
}

TEST_F(Video, AMissingOrDamagedFilePlaysNothing) {
    const std::string whole = *Files::Read(SampleFile());
    std::string flipped = whole;
    // One changed bit keeps the length and the start of the file as they were, so Open has to
    // check the contents to refuse it.
    flipped[whole.size() / 2] ^= 1;
    for (const std::string& bytes :
         {std::string(), std::string("OggS and no more"), whole.substr(0, whole.size() / 2), flipped})
        EXPECT_FALSE(VideoDecoder::Open(bytes));

    player->url += ".lost";
    player->Play();
    // Several steps bring one error, not one for each step.
    Step(5);
    EXPECT_TRUE(shown.empty());
    EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
