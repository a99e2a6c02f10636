// Tweens that are built in code, and their sequences.
#include "platform/draw/material.h"
#include "platform/loop/clock.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/widget.h"
#include "tests/support/allocations.h"
#include "tests/support/platform_test.h"

namespace {

// Runs tweens on a node and compares its position, and the words that the notices leave in a
// shared record, with values worked out by hand. Slide makes linear movements, so the expected
// position follows from the time that has passed, at 50 frames a second. Watched adds a word for
// each notice, and Heard reads the record and empties it. A tween runs without its handle being
// kept and begins in a later frame, so the options chained onto it are in time.
class TweenTest : public PlatformTest {
protected:
    Tween Slide(float to, float seconds) { return Tweens::MoveLocal(node, Axis::X, to, seconds).SetEase(Ease::Linear); }
    float X() const { return node->LocalPosition().x; }

    auto Note(std::string word) {
        // The word is copied into the callback, which may run long after Note has returned.
        return [this, word] { heard += word + " "; };
    }
    Tween Watched(Tween tween) {
        return tween.OnStart(Note("start"))
            .OnCompleted(Note("completed"))
            .OnRewound(Note("rewound"))
            .OnKilled(Note("killed"));
    }
    std::string Heard() { return std::exchange(heard, {}); }

    Ref<Node> node = Node::Create("node");
    std::string heard;
};

TEST(EaseTest, EveryCurveJoinsItsEndsWithoutALeap) {
    for (const Ease ease : ValuesOf<Ease>()) {
        float before = 0;
        for (int step = 0; step <= 10000; ++step) {
            const float share = Eased(ease, step / 10000.0f);
            // The first comparison is with 0, so a curve must begin near 0, move by at most 0.02
            // in each of the 10000 steps and end at exactly 1.
            ASSERT_NEAR(share, std::exchange(before, share), 0.02) << NameOf(ease) << " at " << step;
        }
        EXPECT_EQ(before, 1);
    }
    // At half time QuadIn gives 0.5 * 0.5 = 0.25 and QuartOut gives 1 - 0.5^4 = 0.9375. BackIn is
    // below 0, as it first swings back.
    const std::pair<Ease, float> halfway[] = {
        {Ease::SineOut, 0.7071f},  {Ease::SineInOut, 0.5f},    {Ease::QuadIn, 0.25f},    {Ease::QuadOut, 0.75f},
        {Ease::QuartOut, 0.9375f}, {Ease::ExpoIn, 0.031f},     {Ease::ExpoOut, 0.969f},  {Ease::CircIn, 0.134f},
        {Ease::BackIn, -0.0877f},  {Ease::BounceOut, 0.7656f}, {Ease::BounceIn, 0.2344f}};
    for (const auto& [ease, share] : halfway) EXPECT_NEAR(Eased(ease, 0.5f), share, 0.001) << NameOf(ease);
}

TEST_F(TweenTest, ItReadsItsStartAfterTheDelayAndIsKilledWhenDone) {
    const Tween tween = Watched(Slide(100, 1).SetDelay(0.2f));
    Step(5);
    // The node is moved during the delay, and the tween must take 50 as its start. After 0.7 s it
    // has run for 0.5 s: 50 + 0.5 * 50 = 75. The 7 in y is left alone, and hiding the node stops
    // nothing.
    node->SetLocalPosition({50, 7});
    node->SetActive(false);
    EXPECT_EQ(Heard(), "");
    StepSeconds(0.6);
    EXPECT_NEAR(X(), 75, 0.01);
    EXPECT_NEAR(tween.CompletedShare(), 0.5, 0.001);
    StepSeconds(0.5);
    EXPECT_EQ(node->LocalPosition(), Vec3(100, 7));
    EXPECT_EQ(Heard(), "start completed killed ");
    EXPECT_FALSE(tween);
}

TEST_F(TweenTest, OneWithoutALengthWaitsForItsTurn) {
    Clock::SetTimeScale(0);
    Watched(Slide(100, 0));
    // Even a tween of length 0 writes nothing when it is created. It does so in the next frame,
    // also while scaled time stands still.
    EXPECT_EQ(X(), 0);
    Step();
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(Heard(), "start completed killed ");
}

TEST_F(TweenTest, TheLastToStartWritesLastAndRelativeOnesSumUp) {
    // Both tweens end at 1.2 s. This one is created first but starts later because of its delay,
    // so its value is written last and stays.
    Slide(-100, 1).SetDelay(0.2f);
    Slide(100, 1.2f);
    StepSeconds(1.2);
    EXPECT_EQ(X(), -100);

    Slide(30, 0.5f).SetRelative();
    Slide(40, 1).SetRelative().SetEase(Ease::BounceOut);
    StepSeconds(1);
    // Relative tweens each add their own share: -100 + 30 + 40 = -30.
    EXPECT_NEAR(X(), -30, 0.001);
}

TEST_F(TweenTest, KillLeavesTheValueUnlessItCompletes) {
    const Tween left = Watched(Slide(100, 1));
    StepSeconds(0.5);
    left.Kill();
    // The tween is dead already, so asking it to complete changes nothing.
    left.Kill(true);
    Step();
    EXPECT_NEAR(X(), 50, 0.01);
    EXPECT_EQ(Heard(), "start killed ");

    const AssetRef<Material> material = MakeAsset<Material>();
    const Tween other = Slide(0, 1);
    Watched(Tweens::Tint(material, Color::Black(), 1).SetDelay(9));
    // Completing on kill also works during the delay: the target value is set, and all notices
    // come in their order. Tweens on other targets go on.
    Tweens::KillOn(material, true);
    EXPECT_EQ(material->color, Color::Black());
    EXPECT_EQ(Heard(), "start completed killed ");
    EXPECT_TRUE(other.IsPlaying());
}

TEST_F(TweenTest, ItEndsSilentlyWithItsTarget) {
    const Tween playing = Watched(Slide(100, 1));
    const Tween killed_later = Watched(Slide(100, 1));
    // A target that is null from the beginning is treated like a destroyed one and gives no
    // notice.
    Watched(Tweens::Scale(nullptr, 2, 0));
    node->Destroy();
    killed_later.Kill(true);
    EXPECT_FALSE(playing.IsPlaying());
    StepSeconds(2);
    EXPECT_EQ(Heard(), "");
    EXPECT_FALSE(playing);
}

TEST_F(TweenTest, AKeptTweenReplays) {
    const Tween tween = Watched(Slide(100, 1).SetDelay(1).Keep());
    // Nothing has been played yet, but the rewinding is still reported.
    tween.SmoothRewind();
    Step();
    EXPECT_EQ(Heard(), "rewound ");

    // With false the delay is left out: after 1.5 s the tween has completed, and 0.2 s backwards
    // lead from 100 to 80. The next way forward completes it a second time without a new start.
    tween.Rewind(false);
    tween.PlayForward();
    StepSeconds(1.5);
    tween.PlayBackward();
    StepSeconds(0.2);
    EXPECT_NEAR(X(), 80, 0.01);
    tween.PlayForward();
    StepSeconds(0.2);
    EXPECT_EQ(Heard(), "start completed completed ");

    // A plain rewind brings the delay back, so 1.5 s of play are 0.5 s of movement. It also pauses
    // the tween until PlayForward.
    tween.Rewind();
    EXPECT_EQ(X(), 0);
    EXPECT_FALSE(tween.IsPlaying());
    tween.PlayForward();
    StepSeconds(1.5);
    EXPECT_NEAR(X(), 50, 0.01);
    tween.SmoothRewind();
    StepSeconds(0.5);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(Heard(), "rewound start rewound ");
}

TEST_F(TweenTest, PassesGoBackAndForth) {
    // Two passes of 1 s at double speed take 1 s. After 0.6 s the tween is at 1.2, on its way
    // back, so x is 80.
    Watched(Slide(100, 1).SetBackAndForth(2).SetTimeScale(2));
    StepSeconds(0.6);
    EXPECT_NEAR(X(), 80, 0.01);
    StepSeconds(0.4);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(Heard(), "start completed killed ");

    const Tween endless = Slide(100, 1).SetBackAndForth(Tween::ENDLESS);
    Loop::Step(0.1);
    StepSeconds(5.7);
    // After 5.8 s the sixth pass, a backward one, is at 0.8 and x at 20. SmoothRewind plays just
    // the remaining 0.2 s of it and not all the passes.
    EXPECT_NEAR(X(), 20, 0.01);
    endless.SmoothRewind();
    StepSeconds(0.2);
    EXPECT_FALSE(endless.IsPlaying());
}

TEST_F(TweenTest, ResumeAllWakesExactlyThoseThatWerePaused) {
    const Tween running = Slide(1, 1), paused_before = Slide(1, 1), paused_meanwhile = Slide(1, 1);
    // Rewinding pauses a tween on its own account, so ResumeAll must leave it alone, whether this
    // came before PauseAll or after it.
    paused_before.Rewind();
    Tweens::PauseAll();
    // The second call finds the tweens paused already and must not forget which of them it has to
    // wake.
    Tweens::PauseAll();
    paused_meanwhile.Rewind();
    const Tween newer = Slide(1, 1);
    Step();
    EXPECT_EQ(running.CompletedShare(), 0);
    // PauseAll reaches the tweens that exist at the call; a later one runs.
    EXPECT_GT(newer.CompletedShare(), 0);

    Tweens::ResumeAll();
    EXPECT_TRUE(running.IsPlaying());
    EXPECT_FALSE(paused_before.IsPlaying() || paused_meanwhile.IsPlaying());
}

TEST_F(TweenTest, TheRealTimeDefaultReachesOnlyNewTweens) {
    Clock::SetTimeScale(0);
    const Tween before = Slide(1, 1);
    Tweens::SetRealTimeByDefault(true);
    // Only this tween is created while the default is on, so it alone moves while scaled time
    // stands still.
    const Tween meanwhile = Slide(1, 1);
    Tweens::SetRealTimeByDefault(false);
    Step();
    EXPECT_EQ(before.CompletedShare(), 0);
    EXPECT_GT(meanwhile.CompletedShare(), 0);
}

TEST_F(TweenTest, CallbacksMayKillRestartAndFail) {
    int rounds = 0;
    const Tween again = Slide(10, 0.1f);
    // The callback refers to the handle, which has to outlive the tween. Restarting from inside it
    // saves a tween that would otherwise be killed on completion.
    again.OnCompleted([&] {
        if (++rounds >= 3) return;
        again.Rewind();
        again.PlayForward();
    });
    Slide(10, 0.1f).OnCompleted([] { throw std::runtime_error("callback"); }).OnKilled(Note("killed"));
    // A setter that throws is reported once: with the error of the callback above that makes two,
    // and not one for each frame.
    Tweens::Number(node, [] { return 0.0f; }, [](float) { throw std::runtime_error("setter"); }, 1, 1);
    StepSeconds(1);
    EXPECT_EQ(rounds, 3);
    EXPECT_EQ(Heard(), "killed ");
    EXPECT_EQ(TakeErrors().size(), 2u);

    // This OnStart replaces the one from Watched, so no "start" is heard. The second tween dies
    // before its turn, and x stays at 10.
    Watched(Slide(99, 1)).OnStart([] { Tweens::KillAll(); });
    Watched(Slide(99, 1));
    Step();
    EXPECT_EQ(Heard(), "killed killed ");
    EXPECT_EQ(X(), 10);
}

TEST_F(TweenTest, EachKindReachesItsValue) {
    const Ref<Widget> widget = Build("card turn=350 scale=1.3 Widget 100x50 keep_aspect", node)->Get<Widget>();
    Node& card = widget->GetNode();
    // The parent is scaled by 2, so the world position (10, 20) that Move aims at is (5, 10)
    // locally.
    node->SetLocalScale(Vec3::All(2));
    Tweens::RotateLocal(&card, {0, 0, 30}, 1).SetEase(Ease::Linear);
    Tweens::Move(&card, {10, 20}, 1);
    Tweens::Height(widget, 10, 1).SetRelative();
    Tweens::Fade(widget, 0.25f, 1);
    Tweens::PunchScale(&card, {1, 0, 0}, 1);

    float widest = 0, narrowest = 9;
    for (int frame = 1; frame <= 50; ++frame) {
        Step();
        widest = std::max(widest, card.LocalScale().x);
        narrowest = std::min(narrowest, card.LocalScale().x);
        // From 350 to 30 degrees the short way is 40 degrees. Half of it leads to 370, which is
        // 10.
        if (frame == 25) EXPECT_NEAR(card.LocalRotation().Angles().z, 10, 0.01);
    }
    EXPECT_GT(widest, 2.1f);
    EXPECT_LT(narrowest, 0.7f);
    // The punch swings to both sides and must end at exactly the scale it began with.
    EXPECT_EQ(card.LocalScale(), Vec3::All(1.3f));
    EXPECT_EQ(card.LocalPosition(), Vec3(5, 10));
    // The height grows from 50 to 60, and keep_aspect takes the width along to 120.
    EXPECT_EQ(widget->Size(), Vec2(120, 60));
    EXPECT_EQ(widget->Alpha(), 0.25f);

    Tweens::RotateLocal(&card, {0, 0, 400}, 1).SetRelative().SetEase(Ease::Linear);
    StepSeconds(0.5);
    // A relative turn is not shortened: half of 400 added to 30 is 230.
    EXPECT_NEAR(card.LocalRotation().Angles().z, 230, 0.01);
}

TEST_F(TweenTest, ASequencePlaysItsStepsInTime) {
    Watched(Sequence::Create()
                .Append(Slide(100, 1))
                .Join(Tweens::Scale(node, 3, 1).SetDelay(0.5f).OnCompleted(Note("scaled")))
                .AppendCallback(Note("turn"))
                .Append(Slide(0, 1))
                .Insert(0.2f, Sequence::Create().AppendCallback(Note("early")))
                .SetDelay(0.5f));
    // The delay takes 0.5 s, so the sequence is at 0.5: the slide is halfway, and the joined
    // scaling is only at the end of its own delay.
    StepSeconds(1);
    EXPECT_NEAR(X(), 50, 0.01);
    EXPECT_EQ(node->LocalScale(), Vec3::All(1));
    EXPECT_EQ(Heard(), "start early ");
    // The joined step ends at 1.5 s, later than the slide it accompanies, and the next step waits
    // for it. At 1.7 s the way back has run for 0.2 s.
    StepSeconds(1.2);
    EXPECT_NEAR(X(), 80, 0.01);
    EXPECT_EQ(Heard(), "scaled turn ");
    StepSeconds(0.8);
    EXPECT_EQ(Heard(), "completed killed ");
}

TEST_F(TweenTest, ASequenceRewindsThroughItsStepsAndCallsBackOnlyForward) {
    const Tween sequence = Sequence::Create()
                               .AppendCallback(Note("first"))
                               .Append(Slide(100, 1))
                               .Append(Sequence::Create().AppendCallback(Note("inner")).Append(Slide(300, 1)))
                               .SetEase(Ease::QuadIn)
                               .Keep();
    // The ease bends the time of the whole sequence: half of 2 s gives 0.25 of the way, which is
    // 0.5 s into the first slide.
    StepSeconds(1);
    EXPECT_NEAR(X(), 50, 0.01);
    StepSeconds(1);
    sequence.SmoothRewind();
    StepSeconds(1);
    EXPECT_NEAR(X(), 50, 0.01);
    StepSeconds(1);
    EXPECT_EQ(X(), 0);
    // The way back passes both callbacks without calling them.
    EXPECT_EQ(Heard(), "first inner ");

    sequence.Rewind();
    sequence.PlayForward();
    // Completing at once runs all steps to their end, the callbacks included, without a frame in
    // between.
    sequence.Kill(true);
    EXPECT_EQ(X(), 300);
    EXPECT_EQ(Heard(), "first inner ");
}

TEST_F(TweenTest, AStepWithoutItsTargetKeepsItsTime) {
    Sequence::Create().Append(Watched(Slide(100, 1))).OnCompleted(Note("done"));
    node->Destroy();
    // The step has lost its target and stays silent, but its second still has to pass before the
    // sequence is done.
    StepSeconds(0.9);
    EXPECT_EQ(Heard(), "");
    StepSeconds(0.1);
    EXPECT_EQ(Heard(), "done ");
}

TEST_F(TweenTest, ACallbackMayKillItsSequence) {
    const Sequence sequence = Sequence::Create();
    // The sequence is killed while it works through its steps. The slide of length 0 and the last
    // callback are due in the same frame and must not run.
    sequence.AppendCallback([&] { sequence.Kill(); }).Append(Slide(100, 0)).AppendCallback(Note("late"));
    Watched(sequence);
    Step(2);
    EXPECT_EQ(Heard(), "start killed ");
    EXPECT_EQ(X(), 0);
}

TEST_F(TweenTest, RunningTweensAllocateNothing) {
    for (int index = 0; index < 20; ++index) {
        // The delays go from 1 s down to 0.05 s, so the sequences start, and many change to their
        // second step, while allocations are counted. The earliest ends after 2.05 s, outside the
        // measured time.
        Sequence::Create().Append(Slide(100, 1)).Append(Tweens::Scale(node, 2, 1)).SetDelay(1 - index * 0.05f);
    }
    // The first frames may still allocate, so the count is taken after them.
    Step(2);
    const auto before = AllocationCount();
    StepSeconds(1.5);
    EXPECT_EQ(AllocationCount(), before);
}

}  // namespace
