// State machines and their players.
#include "platform/animation/animator.h"

#include "base/registry.h"
#include "platform/draw/renderer.h"
#include "tests/support/platform_test.h"

namespace {

int entries = 0;

class CountsEntries : public StateBehaviour {
    void OnEnter(Animator&) override { ++entries; }
};
REGISTER_CLASS(StateBehaviour, CountsEntries);

class AnimatorTest : public PlatformTest {
protected:
    // The clips are decoded before the machine because its text refers to them as $idle and
    // $strike, and Asset::FindLoaded has to resolve both.
    AnimatorTest() {
        Add("idle", "clip length=1 loop\n  arm position\n    0 0,0\n    1 10,0");
        Add("strike", R"(
clip length=1
  arm position
    0 100,0
  arm turn
    0 -20
  face QuadRenderer.sorting_order
    0   1
    0.5 3
)");
        // The counter is global and outlives a test. It is reset before the machine is set so that
        // the first entry into idle is counted.
        entries = 0;
        animator.SetMachine(Machine(R"(
states
  real pace 1
  trigger bored
  state idle $idle speed=pace behaviours=[CountsEntries]
    on bored to=strike
  state strike $strike
  state dead $strike stays
)"));
    }

    void Add(std::string name, std::string text) { clips.push_back(Asset::Decode("clip", name, text, {})); }
    static AssetRef<StateMachine> Machine(std::string text) {
        return Asset::Decode("states", "states", text, {.assets = Asset::FindLoaded}).As<StateMachine>();
    }
    float ArmX() const { return node->Find("arm")->LocalPosition().x; }
    // The remainder brings the angle into -180 to 180, so a turn of -20 does not read as 340.
    float ArmAngle() const { return std::remainder(node->Find("arm")->LocalRotation().Angles().z, 360.f); }
    int Face() const { return node->GetBelow<QuadRenderer>()->sorting_order; }

    std::vector<AssetRef<Asset>> clips;
    Ref<Node> node = Build("model Animator\n  arm turn=10\n  face QuadRenderer");
    Animator& animator = *node->Get<Animator>();
};

TEST_F(AnimatorTest, AOneShotStateWritesFieldsAndGoesBackToIdleAndTheRestPose) {
    animator.Play("dead");
    animator.Play("strike");
    StepSeconds(0.4);
    EXPECT_TRUE(animator.IsIn("strike"));
    EXPECT_NEAR(animator.NormalizedTime(), 0.4, 1e-3);
    EXPECT_EQ(Face(), 1) << "A whole number must not glide.";
    StepSeconds(0.2);
    EXPECT_EQ(Face(), 3);

    // After 1.3 s in all, the one-second strike is over. Idle has no track for turn or sorting
    // order, so both must fall back to the template's 10 and 0.
    StepSeconds(0.7);
    EXPECT_EQ(animator.CurrentState(), "idle");
    EXPECT_EQ(Face(), 0);
    EXPECT_NEAR(ArmAngle(), 10, 1e-2);

    animator.Play("dead");
    StepSeconds(2);
    EXPECT_TRUE(animator.IsIn("dead"));
    EXPECT_NEAR(animator.NormalizedTime(), 2, 1e-3);
}

TEST_F(AnimatorTest, AFadeIsAShareOfTheStateAndTurnsTheShortWay) {
    // The fade lasts 0.4 of a one-second state, so 0.2 s is halfway: x is between 0 and 100, the
    // angle between 10 and -20. Going the long way round to 340 would give 175.
    animator.CrossFade("strike", 0.4f);
    StepSeconds(0.2);
    EXPECT_NEAR(ArmX(), 50, 0.1);
    EXPECT_NEAR(ArmAngle(), -5, 0.1);
    animator.CrossFade("strike", 0);
    EXPECT_EQ(animator.NormalizedTime(), 0);
}

TEST_F(AnimatorTest, ARealScalesTheSpeedAndATriggerIsTakenOnce) {
    // At pace 3, half a second covers 1.5 rounds of the loop, which leaves the arm at 0.5 of the
    // clip, x = 5.
    animator.SetReal("pace", 3);
    StepSeconds(0.5);
    EXPECT_NEAR(ArmX(), 5, 0.01);
    animator.Fire("bored");
    Step();
    EXPECT_TRUE(animator.IsIn("strike"));
    StepSeconds(1.5);
    EXPECT_TRUE(animator.IsIn("idle"));
    // Idle was entered at the start and again after strike. A trigger that stayed set would have
    // led from idle back to strike.
    EXPECT_EQ(entries, 2);
}

TEST_F(AnimatorTest, ItCanBeScrubbedAndHasNoStateWhileHidden) {
    animator.ShowAt("idle", 0.8f);
    animator.ShowAt("idle", 0.3f);
    EXPECT_NEAR(ArmX(), 3, 1e-3);

    node->SetActive(false);
    // A hidden animator drops the request, so it comes back in idle and not in strike.
    animator.Play("strike");
    EXPECT_FALSE(animator.IsIn("strike") || animator.IsIn("idle") || animator.IsIn(""));
    node->SetActive(true);
    EXPECT_TRUE(animator.IsIn("idle"));

    animator.SetMachine(Machine("states\n  state wave $strike"));
    // No frame has passed, so setting a machine must write the first pose at once.
    EXPECT_EQ(ArmX(), 100);
    animator.Machine()->Release();
    Step();
    EXPECT_EQ(animator.CurrentState(), "");
}

TEST_F(AnimatorTest, AMachineThatNamesWhatItLacksIsRefused) {
    for (const char* text :
         {"states", "states\n  state a $idle speed=pace", "states\n  trigger t\n  state a $idle\n    on t to=b"}) {
        EXPECT_FALSE(Machine(text)) << text;
        EXPECT_EQ(TakeErrors().size(), 1u);
    }
}

}  // namespace
