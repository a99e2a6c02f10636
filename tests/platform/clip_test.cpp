// Animation clips and their players.
#include "platform/animation/clip_player.h"
#include "platform/content/authored.h"
#include "platform/loop/clock.h"
#include "platform/widgets/widget.h"
#include "tests/support/platform_test.h"

namespace {

AssetRef<AnimationClip> Decode(std::string name, std::string text) {
    return Asset::Decode(AnimationClip::KIND, std::move(name), std::move(text), {}).As<AnimationClip>();
}

class ClipTest : public PlatformTest {
protected:
    ClipTest() {
        // A dot stands for the player's own node. The path "missing" names no node of the tree,
        // and the other tracks must still be written.
        player.clip = Decode("open", R"(
clip
  group/title position
    0.2  0,0
    0.6  100,0
    1    200,0  QuadIn
  . alpha
    0  0
    1  1
  badge active
    0    false
    0.5  true
  missing scale
    0  2
)");
        player.clips = {Decode("idle", "clip length=2 loop\n  badge turn\n    0 0\n    2 720")};
    }

    float X() const { return node->Find("group/title")->LocalPosition().x; }

    // The node starts hidden, so a test decides when the player begins.
    Ref<Node> node = Build("node hidden Widget ClipPlayer\n  group\n    title\n  badge");
    ClipPlayer& player = *node->Get<ClipPlayer>();
};

TEST_F(ClipTest, ItJumpsToTheEndOfItsDirectionWithoutHavingPlayed) {
    player.JumpToEnd("open");
    EXPECT_EQ(X(), 200);
    // With a negative speed the end is the clip's start, where x holds the value of its first key,
    // 0.
    player.SetSpeed("open", -1);
    player.JumpToEnd("open");
    EXPECT_EQ(X(), 0);
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(ClipTest, ItPlaysByItselfOnGameTimeEachTimeItIsShown) {
    EXPECT_EQ(player.Length(), 1);
    EXPECT_EQ(player.Length("idle"), 2);
    for (int showing = 0; showing < 2; ++showing) {
        // At double time, 0.2 s reaches 0.4 in the clip, midway between the keys at 0.2 and 0.6,
        // so x is 50. The next 0.2 s reaches 0.8, where QuadIn turns one half into a quarter: 100
        // + 25 = 125. The badge switches at 0.5, between the two checks.
        Clock::SetTimeScale(2);
        node->SetActive(true);
        EXPECT_EQ(X(), 0);
        EXPECT_EQ(node->Get<Widget>()->Alpha(), 0);
        StepSeconds(0.2);
        EXPECT_NEAR(X(), 50, 0.01);
        EXPECT_FALSE(node->Find("badge")->IsActive());
        StepSeconds(0.2);
        EXPECT_NEAR(X(), 125, 0.01);
        EXPECT_TRUE(node->Find("badge")->IsActive());
        node->SetActive(false);
    }
}

TEST_F(ClipTest, BackwardItEndsOnTheFirstFrame) {
    player.plays_by_itself = false;
    node->SetActive(true);
    player.SetSpeed("open", -1);
    player.Play("open");
    StepSeconds(1);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(node->Get<Widget>()->Alpha(), 0);

    player.SetSpeed("open", 1);
    player.Play();
    StepSeconds(0.6);
    // Turning round midway must go on from 0.6 back to 0.4, where x is 50. Starting again from the
    // far end would give 0.8 and 125.
    player.SetSpeed("open", -1);
    player.Play();
    StepSeconds(0.2);
    EXPECT_NEAR(X(), 50, 0.01);
}

TEST_F(ClipTest, ALoopGoesOnUntilItIsDisabledOrReleased) {
    node->SetActive(true);
    player.Play("idle");
    // 2.5 s is half a second into the second round, and 720 degrees in 2 s makes that 180. The 0.3
    // s spent disabled must add nothing.
    StepSeconds(2.5);
    player.SetEnabled(false);
    StepSeconds(0.3);
    EXPECT_NEAR(node->Find("badge")->LocalRotation().Angles().z, 180, 0.1);

    player.SetEnabled(true);
    // The clip is released while it plays. The player must stop by itself, and asking for the clip
    // by name afterwards costs one log line.
    player.clips[0]->Release();
    Step(2);
    EXPECT_FALSE(player.IsPlaying());
    player.Play("idle");
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(ClipTest, ADamagedClipGivesNoneAndOneLogLine) {
    // Among the cases are a rate of zero, a track without keys, key times that run backward and an
    // unknown easing.
    for (const char* text :
         {"", "film", "clip rate=0", "clip\n  a position", "clip\n  a weight\n    0 1", "clip\n  a alpha\n    0",
          "clip\n  a alpha\n    1 0\n    0 1", "clip\n  a alpha\n    0 1 Wobbly", "clip\n  a color\n    0 red"}) {
        EXPECT_FALSE(Decode("bad", text)) << text;
        EXPECT_EQ(TakeErrors().size(), 1u) << text;
    }
}

}  // namespace
