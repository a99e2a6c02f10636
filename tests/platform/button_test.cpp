// Buttons, hold buttons, triggers and the spin.
#include "platform/controls/drag_spin.h"
#include "platform/controls/event_trigger.h"
#include "platform/controls/hold_button.h"
#include "platform/loop/clock.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

using namespace Touches;

namespace {

class ButtonTest : public PlatformTest {
protected:
    ButtonTest() {
        button->on_click.Add([this] { heard += "click "; });
        hold->on_click.Add([this] { heard += "tap "; });
        hold->on_hold.Add([this] { heard += "hold "; });
        hold->on_hold_release.Add([this] { heard += "release "; });
    }

    // Reading also empties the record, so a check sees just what was heard since the one before.
    std::string Heard() { return std::exchange(heard, {}); }
    float Red() const { return ok->Get<Widget>()->GetColor().r; }

    Ref<Node> screen = BuildOnScreen(R"(
screen
  ok    Widget 200x80 color=#ff8000 HitBox Button pressed_tint=#000000 PressScale pressed=0.5 scale=2
  more  Widget 200x80 @0,200 HitBox HoldButton
)");
    Ref<Node> ok = screen->Find("ok"), more = screen->Find("more");
    Ref<Button> button = ok->Get<Button>();
    Ref<HoldButton> hold = more->Get<HoldButton>();
    std::string heard;
};

TEST_F(ButtonTest, OnlyFingersAndTheLeftButtonClickAnEnabledButton) {
    // A click is expected for ids from -1 up, which takes in fingers 0 and 3 and the left button
    // but not the other two buttons.
    for (const int id : {0, 3, Touch::LEFT_BUTTON, Touch::RIGHT_BUTTON, Touch::MIDDLE_BUTTON}) {
        Tap(ok, id);
        EXPECT_EQ(Heard(), id >= -1 ? "click " : "") << id;
    }
    button->DispatchClick();
    EXPECT_EQ(Heard(), "click ");

    // The wait lets the earlier presses finish scaling back to 2. A different scale after the next
    // tap would then come from the disabled button.
    StepSeconds(0.5);
    button->SetEnabled(false);
    Tap(ok);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(ok->LocalScale(), Vec3::All(2));
}

TEST_F(ButtonTest, NoButtonDispatchesWhileOneIsCurrent) {
    // The handler tries to click its own button again, destroys that button's node and clicks
    // another button. Both nested clicks must be dropped, and the destroyed button must not stay
    // current, or the later click on hold would be dropped too.
    button->on_click.Add([&](Button& clicked) {
        EXPECT_EQ(Button::Current().Get(), &clicked);
        clicked.DispatchClick();
        ok->Destroy();
        hold->DispatchClick();
    });
    Tap(ok);
    EXPECT_EQ(Heard(), "click ");

    screen->SetActive(false);
    hold->DispatchClick();
    EXPECT_EQ(Heard(), "tap ");
    EXPECT_FALSE(Button::Current());
}

TEST_F(ButtonTest, APressShowsOnRealTimeAndLeavesNoTrace) {
    // With game time stopped, the tint and scale can move on real time alone. Full pressure gives
    // red 1 * 0 = 0 and scale 2 * 0.5 = 1.
    Clock::SetTimeScale(0);
    Press(ok);
    Step(3);
    EXPECT_GT(Red(), 0.1f);
    EXPECT_LT(Red(), 0.9f);
    StepSeconds(0.2);
    EXPECT_EQ(Red(), 0);
    EXPECT_EQ(ok->LocalScale(), Vec3::All(1));
    EXPECT_EQ(button->DefaultColor().r, 1);

    Lift(ok);
    StepSeconds(0.3);
    EXPECT_EQ(Red(), 1);
    EXPECT_EQ(ok->LocalScale(), Vec3::All(2));

    Press(ok);
    // Hiding must restore colour and scale at once, since no frame is stepped before the checks.
    screen->SetActive(false);
    EXPECT_EQ(Red(), 1);
    EXPECT_EQ(ok->LocalScale(), Vec3::All(2));
}

TEST_F(ButtonTest, TheDisabledTintComesOnHiddenPanelsAndOnlyOnceInCopies) {
    screen->SetActive(false);
    button->SetEnabled(false);
    EXPECT_EQ(button->State(), ButtonState::Disabled);
    EXPECT_EQ(Red(), button->disabled_tint.r);

    // The copy starts from a widget that is already tinted. Tinting it a second time would give
    // the square of the tint's red.
    ok = ok->Copy(screen);
    EXPECT_EQ(Red(), button->disabled_tint.r);
}

TEST_F(ButtonTest, AHoldIsReportedOnceAndGivesNoClick) {
    Clock::SetTimeScale(0);
    Press(more);
    StepSeconds(1.5);
    EXPECT_EQ(Heard(), "hold ");
    Lift(more);
    EXPECT_EQ(Heard(), "release ");

    Press(more);
    // A lift after 0.3 s counts as a tap, and the second of waiting shows that no hold is reported
    // after the finger has gone.
    StepSeconds(0.3);
    Lift(more);
    StepSeconds(1);
    EXPECT_EQ(Heard(), "tap ");
}

TEST_F(ButtonTest, ATriggerAndASpinLiveBesideAButton) {
    const Ref<Node> figure = Build("figure");
    const Ref<Node> area = BuildOnScreen("area @0,-250 HitBox 400x100 DragSpin Button");
    area->Get<DragSpin>()->target = figure;
    area->Get<Button>()->on_click.Add([&] { heard += "click "; });
    area->Add<EventTrigger>()->on_drag_start.Add([&] { heard += "drag "; });

    // The drag of -100 turns the figure by 50 degrees and gives no click. The later tap is what
    // the button hears.
    Drag(area, {-100, 0});
    Tap(area);
    EXPECT_EQ(Heard(), "drag click ");
    EXPECT_NEAR(figure->LocalRotation().Angles().y, 50, 0.01);
}

TEST_F(ButtonTest, ACopyOfAPressedButtonIsAtRest) {
    Press(ok);
    StepSeconds(0.3);
    ASSERT_EQ(ok->LocalScale(), Vec3::All(1));
    // The source is black and at half its scale here, so the copy must take the resting values and
    // not the ones now showing.
    const Ref<Node> copy = ok->Copy(screen);
    EXPECT_EQ(copy->LocalScale(), Vec3::All(2));
    EXPECT_EQ(copy->Get<Widget>()->GetColor(), Color::FromHex("ff8000"));
}

}  // namespace
