// Timelines, and the camera rig that they steer.
#include <gmock/gmock.h>

#include "platform/draw/camera.h"
#include "platform/timeline/camera_rig.h"
#include "platform/timeline/timeline_player.h"
#include "tests/support/platform_test.h"

namespace {

using testing::ElementsAre;

// Decoding creates the clips, so a test has no handle on them. They write their calls here, and
// Play empties the list before each film.
std::vector<std::string> calls;
// A test clears this while the film runs, which lets go of all clips with holds set.
bool is_holding = false;

// Notes its calls, and does to its player what its flags say.
class ProbeClip : public ClipKind<ProbeClip> {
public:
    RECORD(ProbeClip, TimelineClip);

    // The count belongs to this instance: "start 2" tells of a clip that was resumed, "start 1"
    // after a new play tells of a fresh one.
    void OnStart(const ClipMoment&) override { calls.push_back(Text::Fill("{0} start {1}", name, ++m_starts)); }
    void OnFrame(const ClipMoment& moment) override {
        // Setting the player back to the moment it is at keeps the film from moving on.
        if (holds && is_holding) moment.player.SetTime(at + moment.time);
    }
    void OnEnd(const ClipMoment& moment) override {
        // A step above 0 means that time ran past the end of the clip. Otherwise a pause, a stop
        // or a hidden node cut it short.
        calls.push_back(name + (moment.step > 0 ? " left" : " broken off"));
        if (pauses) moment.player.Pause();
    }

    std::string FIELD(name);
    bool FIELD(holds);
    bool FIELD(pauses);

private:
    int m_starts = 0;
};
REGISTER_CLASS(TimelineClip, ProbeClip);

class TimelineTest : public PlatformTest {
protected:
    TimelinePlayer& Play(const std::string& text) {
        calls.clear();
        // The film has to be loaded, and held by this variable, before the template is decoded,
        // because $film is looked up among the loaded assets.
        const AssetRef<Asset> timeline = Asset::Decode("timeline", "film", text, {.assets = Asset::FindLoaded});
        const char* tree =
            "work TimelinePlayer $film\n  near VirtualCamera size=2 offset=0,1 reach=1,1,0 @0,0,-10\n  prop";
        // The player starts by itself, without a call of Play. The node is kept in the fixture,
        // since the returned reference points into it.
        node = Asset::Decode("template", "work", tree, {.assets = Asset::FindLoaded}).As<Template>()->Instantiate();
        return *node->Get<TimelinePlayer>();
    }

    Ref<Node> node;
};

TEST_F(TimelineTest, AClipMayPauseItAndEachPlayHasFreshClips) {
    TimelinePlayer& player = Play(R"(
timeline
  track first
    ProbeClip name=a at=0 length=0.2 pauses
  track second
    ProbeClip name=b at=0.1 length=0.4
    ProbeClip name=c at=0.1 length=0.1
)");
    StepSeconds(1);
    EXPECT_EQ(player.State(), PlayState::Paused);
    player.Resume();
    StepSeconds(1);
    // At 0.2 s clip a ends and pauses the player. That breaks off b, which is still running, while
    // c has its end at the same time and counts as left. Resuming starts the same b again.
    EXPECT_THAT(calls, ElementsAre("a start 1", "b start 1", "c start 1", "a left", "b broken off", "c left",
                                   "b start 2", "b left"));

    calls.clear();
    player.Resume();
    EXPECT_EQ(player.State(), PlayState::Paused) << "It has ended.";
    player.Play();
    Step();
    node->SetActive(false);
    player.Stop();
    // Hiding the node has ended the clip already, so Stop adds no second end.
    EXPECT_THAT(calls, ElementsAre("a start 1", "a broken off"));
}

TEST_F(TimelineTest, NoFrameIsSlowEnoughToMissOrBreakAHold) {
    is_holding = true;
    TimelinePlayer& player = Play("timeline length=1\n  track t\n    ProbeClip name=a at=0.3 length=0.05 holds");
    // Each of these frames is twice as long as the whole film and 40 times as long as the clip,
    // which must still be entered and held at its beginning.
    for (int i = 0; i < 5; ++i) Loop::Step(2);
    EXPECT_EQ(player.State(), PlayState::Playing);
    EXPECT_NEAR(player.Time(), 0.3, 1e-6);
    is_holding = false;
    // From 0.3 s another 0.8 s lead past the end of the film at 1 s.
    StepSeconds(0.8);
    EXPECT_EQ(player.State(), PlayState::Paused);
    EXPECT_THAT(calls, ElementsAre("a start 1", "a left"));
}

TEST_F(TimelineTest, AShotEasesTheCameraFromRestToItsTargetAndBack) {
    const AssetRef<Asset> clip = Asset::Decode("clip", "walk", "clip\n  . position\n    0 0,0\n    0.2 4,0", {});
    const Ref<Node> mount = Build("mount\n  eye @0,0,-10 Camera size=6 CameraRig");
    const Ref<Camera> camera = mount->GetBelow<Camera>();
    TimelinePlayer& player = Play(R"(
timeline
  track rig
    CameraShot at=0 length=1.2 ease_in=0.4 ease_out=0.4 camera=near
  track walk binding=prop
    MotionClip at=0 length=0.2 clip=$walk
)");
    // The rig track names no binding, so it is empty until the test sets it, before the first
    // frame.
    EXPECT_FALSE(player.Binding(0));
    player.SetBinding(0, mount->GetBelow<CameraRig>());
    node->GetBelow<VirtualCamera>()->follow = node->Find("prop");

    // The first frame shows time 0, so eleven frames lead to 0.2 s, half of the ease. The size is
    // then halfway from 6 to 2.
    Step(11);
    EXPECT_NEAR(camera->size, 4, 0.01);
    StepSeconds(0.4);
    mount->SetLocalPosition({0.5f, 0});
    Step();
    // The prop at 4, the offset of 0,1 and the 0.5 of the mount add up to (4.5, 1). The rig must
    // therefore leave the movement of its parent in place.
    EXPECT_EQ(camera->GetNode().WorldPosition(), Vec3(4.5f, 1, -10)) << "A shake of the mount must show.";
    EXPECT_EQ(camera->size, 2);
    // Once the shot has ended, position and size are again those the camera had before it.
    StepSeconds(1);
    EXPECT_EQ(camera->GetNode().LocalPosition(), Vec3(0, 0, -10));
    EXPECT_EQ(camera->size, 6);
}

}  // namespace
