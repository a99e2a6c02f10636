// Tweens that are authored on nodes.
#include "platform/tween/node_tween.h"

#include "platform/loop/clock.h"
#include "platform/routine/wait.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "tests/support/platform_test.h"

namespace {

// The node waits 0.2 seconds and then goes from 0 to 100 in one second, so t seconds after the
// start X() is 100 * (t - 0.2) until it arrives.
class NodeTweenTest : public PlatformTest {
protected:
    NodeTweenTest() {
        tween.on_finished.Add([this] { ++finishes; });
    }

    float X() const { return node->LocalPosition().x; }

    Ref<Node> node = Build("node PositionTween from=0,0 to=100,0 delay=0.2 duration=1");
    NodeTween& tween = *node->Get<NodeTween>();
    int finishes = 0;
};

TEST_F(Trap, AuthoredTweensRunInAPauseAndRewindToTheStartOfTheirDirection) {
    const Ref<Node> dialog = Build("dialog PositionTween from=10,0 to=110,0");
    const Ref<Node> banner = Build("banner PositionTween to=100,0 game_time");
    const Ref<Node> figure = Build("figure");
    Tweens::MoveLocal(figure, {100, 0}, 1);
    Clock::SetTimeScale(0);
    StepSeconds(0.2);
    Tweens::PauseAll();
    StepSeconds(0.3);
    // 0.2 and 0.3 seconds make half the way from 10 to 110; neither the time scale nor the pause
    // holds it up.
    EXPECT_NEAR(dialog->LocalPosition().x, 60, 0.01);
    EXPECT_EQ(banner->LocalPosition().x, 0);
    EXPECT_EQ(figure->LocalPosition().x, 0);

    NodeTween& tween = *dialog->Get<NodeTween>();
    tween.PlayBackward();
    tween.Rewind();
    EXPECT_EQ(dialog->LocalPosition().x, 110);
    tween.PlayForward();
    tween.Rewind();
    EXPECT_EQ(dialog->LocalPosition().x, 10);
}

TEST_F(NodeTweenTest, ItSwitchesOffBeforeItsListRunsAndMayBeStartedAgain) {
    tween.on_finished.AddOnce([&] {
        EXPECT_FALSE(tween.IsEnabled());
        EXPECT_EQ(X(), 100);
        // Switching off after the list had run would undo this new start.
        tween.PlayBackward();
    });
    StepSeconds(1.2);
    EXPECT_EQ(finishes, 1);
    StepSeconds(0.4);
    // From a standstill the delay of 0.2 counts again, which leaves 0.2 seconds for the way back.
    EXPECT_NEAR(X(), 80, 0.01);
    StepSeconds(2);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(finishes, 2);
}

TEST_F(NodeTweenTest, ATurnHasNoDelayButAStandstillHas) {
    StepSeconds(0.7);
    tween.PlayBackward();
    StepSeconds(0.1);
    EXPECT_NEAR(X(), 40, 0.01);

    tween.Stop();
    node->SetActive(false);
    node->SetActive(true);
    StepSeconds(1);
    tween.PlayForward();
    tween.delay = 0.4f;
    // Stopped at 40, the tween stayed there through hiding and showing. Now 0.4 seconds go to the
    // delay, which was changed after the start and still counts, and 0.1 to the way from 40 to 50.
    StepSeconds(0.5);
    EXPECT_NEAR(X(), 50, 0.01);
}

Routine Show(Ref<Node> node) {
    co_await Wait::NextFrame();
    node->SetActive(true);
}

TEST_F(NodeTweenTest, ShownAgainItStartsAnewBeforeItIsDrawn) {
    StepSeconds(0.7);
    node->SetActive(false);
    // Another node owns the routine, since a hidden node cannot run one.
    Start(*Node::Create("flow"), Show(node));
    Step();
    ASSERT_TRUE(node->IsActive());
    EXPECT_EQ(X(), 0);
    StepSeconds(0.3);
    EXPECT_NEAR(X(), 10, 0.01);
}

TEST_F(NodeTweenTest, LoopsNeverFinish) {
    tween.style = TweenStyle::Loop;
    StepSeconds(2.5);
    // The delay counts once: 2.3 seconds of play are two rounds and 0.3 of a third.
    EXPECT_NEAR(X(), 30, 0.01);
    tween.style = TweenStyle::BackAndForth;
    StepSeconds(0.9);
    // 0.3 and 0.9 make 1.2, which turns back at the end to 0.8.
    EXPECT_NEAR(X(), 80, 0.01);
    EXPECT_EQ(finishes, 0);

    tween.duration = 0;
    tween.PlayForward();
    Step(2);
    // With no duration there is nothing to repeat, so even this style arrives and finishes.
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(finishes, 1);
}

TEST_F(NodeTweenTest, AFadeIsFoundByItsGroup) {
    node->Add<Panel>();
    AlphaTween& fade = *node->Add<AlphaTween>();
    fade.from = 0.5f;
    fade.group = 2;
    StepSeconds(0.5);
    EXPECT_NEAR(node->Get<Panel>()->Alpha(), 0.75, 0.001);
    EXPECT_EQ(NodeTween::InGroup(*node, 2).size(), 1u);
}

}  // namespace
