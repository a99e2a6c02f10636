// Touches, the mouse and keys: who gets which event, and in which order.
#include "platform/input/hit_area.h"
#include "platform/input/input_listener.h"
#include "platform/widgets/panel.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

using namespace Touches;

namespace {

std::string heard;

// Writes down what its node hears, and calls back after each event.
class Ear : public Component, public InputListener {
public:
    COMPONENT(Ear, Component);

    std::function<void(std::string_view event)> then;
    // Sum of all drag movements. They are kept out of the written record, so the expected strings
    // show only where a drag starts and ends.
    Vec2 dragged;

private:
    void Hear(std::string_view event) {
        heard += Text::Fill("{0}{1}:{2}", heard.empty() ? "" : " ", GetNode().Name(), event);
        // Called after the event is written down, so the record is complete even if the callback
        // hides or destroys the node.
        if (then) then(event);
    }

    void OnPress() override { Hear("press"); }
    void OnDragStart() override { Hear("start"); }
    void OnDrag(Vec2 movement) override { dragged += movement; }
    void OnDragEnd() override { Hear("end"); }
    // The plus sign marks a release that is still due to become a click at that moment.
    void OnRelease() override { Hear(Input::CurrentTouch().will_click ? "release+" : "release"); }
    void OnClick() override { Hear("click"); }
    void OnDragOver() override { Hear("over"); }
    void OnDragOut() override { Hear("out"); }
    void OnHoverOver() override { Hear("hover"); }
    void OnHoverOut() override { Hear("leave"); }
};
REGISTER_COMPONENT(Ear);

// Empties the record as it returns it, so each expectation covers only what happened since the one
// before.
std::string Heard() {
    return std::exchange(heard, {});
}

// Replaces the node's earlier callback. The event name is kept as a view, so it must outlive the
// callback, as a string literal does.
void When(Ref<Node> node, std::string_view event, std::function<void()> act) {
    node->Get<Ear>()->then = [=](std::string_view now) {
        if (now == event) act();
    };
}

class InputTest : public PlatformTest {
protected:
    // The record is shared by the whole file. The nodes below are built before this body runs, so
    // anything heard while building them is dropped too.
    InputTest() { heard.clear(); }

    // Three areas in a row, 200 apart and 100 wide, which leaves gaps of 100 that belong to
    // nobody.
    Ref<Node> screen = BuildOnScreen(R"(
screen
  a  Widget 100x100 @-200,0 HitBox Ear
  b  Widget 100x100 HitBox Ear
  c  Widget 100x100 @200,0 HitBox Ear
)");
    Ref<Node> a = screen->Find("a"), b = screen->Find("b"), c = screen->Find("c");
    const Spot nowhere{5, 5};
};

TEST_F(Trap, OneTouchHasOneReceiverAndADragNeverClicks) {
    heard.clear();
    const Ref<Node> back = BuildOnScreen(R"(
back  Widget 600x600 HitBox Ear
  front  Widget 200x200 depth=1 HitBox Ear
  under  Widget 200x200 HitBox Ear
)");
    const Spot middle(back);
    Tap(middle);
    EXPECT_EQ(Heard(), "front:press front:release+ front:click");

    // The front node reaches 100 to each side of its middle, so after 60 the finger is still over
    // it; the click is lost to the drag, not to leaving the node.
    Pull(middle, {60, 0});
    Lift(middle);
    EXPECT_EQ(Heard(), "front:press front:start front:end front:release");
}

TEST_F(InputTest, TheForemostAreaIsHit) {
    // Each case holds two rivals for the same spot and the name of the winner. A sorting order in
    // use beats panel depth, which beats widget depth; at equal depth the later widget wins, but
    // the earlier panel. The clipping panel spans 20 to 60, so the middle is cut off. The mirrored
    // box is placed at 100 and its offset of 100 counts backwards, which brings it to 0. The last
    // polygon has a notch up to height 5, so the middle lies outside it.
    const std::pair<const char*, const char*> cases[] = {
        {"  x Widget 50x50 HitBox\n  y Widget 50x50 HitBox", "y"},
        {"  x Widget 50x50 depth=1 HitBox\n  y Widget 50x50 HitBox", "x"},
        {"  x Panel depth=1 HitBox 50x50\n  y Widget 50x50 depth=9 HitBox", "x"},
        {"  x Panel sorting_order=1 uses_sorting_order HitBox 50x50\n  y Panel depth=9 HitBox 50x50", "x"},
        {"  x Panel depth=1 HitBox 50x50\n  y Panel depth=1 HitBox 50x50", "x"},
        {"  x HitBox 50x50\n  y HitBox 50x50 disabled", "x"},
        {"  x HitBox 50x50\n  p Panel depth=1 disabled\n    y Panel depth=2 HitBox 50x50", "x"},
        {"  x HitBox 50x50\n  p Panel depth=1 clips 40x40 center=40,0\n    y Panel depth=2 HitBox 200x200", "x"},
        {"  x HitBox 50x50\n  y scale=0 HitBox 50x50", "x"},
        {"  x HitBox 50x50\n  y scale=-1,1,0 @100,0 HitBox 50x50 offset=100,0", "y"},
        {"  x HitBox 50x50\n  y HitPolygon corners=[-9,-9 9,-9 0,9]", "y"},
        {"  x HitBox 50x50\n  y HitPolygon corners=[-9,-9 0,5 9,-9 0,9]", "x"},
    };
    // The fixture's own b covers the middle of the screen, where the cases are probed.
    screen->DestroyChildren();
    for (const auto& [nodes, expected] : cases) {
        const Ref<Node> built = Build(std::string("case layer=UI\n") + nodes, screen);
        EXPECT_EQ(HitArea::Foremost(Spot(screen).pixels).node->Name(), expected) << nodes;
        built->Destroy();
    }
}

TEST_F(InputTest, TheLastCameraIsAskedFirstAndTheNearestTileWins) {
    // Seen from the camera at -10, near is 11 away and far is 15, while behind lies at its back
    // and must not be hit however large it is.
    const Ref<Node> map = Build(R"(
map
  camera  Camera order=-1 perspective layers=Default @0,0,-10
  near    @0,0,1 turn=60,0,0 HitBox 8x8 Ear
  far     @0,0,5 HitBox 8x8 Ear
  behind  @0,0,-20 HitBox 80x80 Ear
)");
    Press(b);
    EXPECT_EQ(Heard(), "b:press");
    EXPECT_TRUE(Input::IsPointerOverInterface());

    b->SetActive(false);
    // A second finger is used because the first one is still down.
    Press(b, 1);
    EXPECT_EQ(Heard(), "near:press");
    EXPECT_EQ(Input::CurrentTouch().camera, map->GetBelow<Camera>());
    EXPECT_FALSE(Input::IsPointerOverInterface());
}

TEST_F(InputTest, ATapMayWanderALittleButMustEndOnItsNode) {
    // A wander of 6 by 6 is too short to start a drag, so the click survives.
    Drag(a, {6, 6});
    EXPECT_EQ(Heard(), "a:press a:release+ a:click");
    // Starts 48 from the middle and ends at 54, past the edge at 50: no drag has begun, but the
    // finger is off the node and the click is lost.
    Drag({a, {48, 0}}, {6, 0});
    EXPECT_EQ(Heard(), "a:press a:release");
}

TEST_F(InputTest, EachDragOverGetsItsOut) {
    Press(a);
    Move(b);
    Move(c);
    EXPECT_EQ(Input::CurrentTouch().total_movement, Vec2(400, 0));
    Lift(c);
    // The pressed node gets no over or out for itself, and c gets its out on the lift, before a
    // hears the end.
    EXPECT_EQ(Heard(), "a:press a:start b:over b:out c:over c:out a:end a:release");
    EXPECT_EQ(a->Get<Ear>()->dragged, Vec2(400, 0));
}

TEST_F(InputTest, ADragCanBeHandedToOtherNodes) {
    // The handover happens before the first movement is delivered, so b gets all 200 and a none.
    // The node set as last gets the out, while the release still goes to the pressed node.
    When(a, "start", [&] {
        Input::CurrentTouch().dragged = b;
        Input::CurrentTouch().last = c;
    });
    Drag(a, {0, 200}, 1);
    EXPECT_EQ(Heard(), "a:press a:start c:out b:end a:release");
    EXPECT_EQ(a->Get<Ear>()->dragged, Vec2());
    EXPECT_EQ(b->Get<Ear>()->dragged, Vec2(0, 200));
}

TEST_F(InputTest, ATouchOutlivesTheHidingOfItsNode) {
    Press(a);
    a->SetActive(false);
    // Lets a whole frame pass while the node is hidden.
    Step();
    a->SetActive(true);
    Lift(a);
    EXPECT_EQ(Heard(), "a:press a:release+ a:click");

    // Hiding the node in its release comes after the click was promised, yet still prevents it.
    When(a, "release+", [&] { a->SetActive(false); });
    Tap(a);
    EXPECT_EQ(Heard(), "a:press a:release+");

    When(b, "press", [&] { b->Destroy(); });
    Drag(b, {0, 100});
    EXPECT_EQ(Heard(), "b:press");
}

TEST_F(InputTest, TheGlobalNoticeComesFirstAndKnowsEmptySpace) {
    // The node is null when the click hits empty space.
    Input::OnAnyClick().Add([](Ref<Node> node) { heard += node ? " any:" + node->Name() : "any:none"; });
    Tap(a);
    EXPECT_EQ(Heard(), "a:press a:release+ any:a a:click");
    Tap(nowhere);
    // Adds nothing to the record: a drag over empty space is no click.
    Drag(nowhere, {0, 100});
    EXPECT_EQ(Heard(), "any:none");
}

TEST_F(InputTest, AnInterruptedTouchEndsWhenTheIgnoreSwitchGoesOff) {
    // Moves the finger from a onto b and leaves it down.
    Pull(a, {200, 0}, 1);
    Input::IgnoreEvents(true);
    Lift(c);
    Tap(b);
    EXPECT_EQ(Heard(), "a:press a:start b:over");

    // The touch was lifted over c while events were ignored. It still names c here, though c is
    // hidden by now and never heard an over.
    When(a, "end", [&] { EXPECT_EQ(Input::CurrentTouch().hovered, c); });
    c->SetActive(false);
    Input::IgnoreEvents(false);
    Step();
    EXPECT_EQ(Heard(), "b:out a:end a:release");
}

TEST_F(InputTest, TheIgnoreSwitchCostsTheClick) {
    Press(a);
    Input::IgnoreEvents(true);
    // A touch that begins while events are ignored stays silent for good, even if it is lifted
    // after the switch is off.
    Press(b, 1);
    Input::IgnoreEvents(false);
    Lift(a);
    Lift(b, 1);
    EXPECT_EQ(Heard(), "a:press a:release");

    // Two fingers are lifted in one frame, and the first click takes the lock.
    When(a, "click", [] { Input::IgnoreEvents(true); });
    Press(a);
    Press(b, 1);
    // Feeds the lift without running a frame, so that the next call brings both lifts into the
    // same one.
    InputFeed::Lift(0, Spot(a).pixels);
    Lift(b, 1);
    Input::IgnoreEvents(false);
    Step();
    // The release of b is held back until the lock is off, and then comes without a click.
    EXPECT_EQ(Heard(), "a:press b:press a:release+ a:click b:release");
}

TEST_F(InputTest, OnlyTheMouseHovers) {
    Move(a, Touch::LEFT_BUTTON);
    Move(b, Touch::LEFT_BUTTON);
    // The node is moved away from under a resting mouse, which must count as leaving it too.
    b->SetLocalPosition({0, 200});
    Step();
    EXPECT_EQ(Heard(), "a:hover a:leave b:hover b:leave");

    Press(c, Touch::RIGHT_BUTTON);
    // A pressed mouse button is not counted among the touches.
    EXPECT_EQ(Input::TouchCount(), 0);
    InputFeed::Cancel();
    Step();
    EXPECT_EQ(Heard(), "c:press c:hover c:release c:leave");
}

TEST_F(InputTest, TheRawStateShowsEveryTouchBeginAndEnd) {
    Input::IgnoreEvents(true);
    // Both are fed before a single frame has run, yet each phase gets a frame of its own, so code
    // that polls once per frame misses neither. The ignore switch does not affect this raw state.
    InputFeed::Press(0, {30, 40});
    InputFeed::Lift(0, {30, 40});
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        Step();
        // Has to stop the test here, since the first touch is null when there are none.
        ASSERT_EQ(Input::TouchCount(), 1);
        EXPECT_EQ(Input::FirstTouch()->phase, phase);
        EXPECT_EQ(Input::FirstTouch()->position, Vec2(30, 40));
    }
    Step();
    EXPECT_EQ(Input::FirstTouch(), nullptr);

    Press({10, 10});
    Press({90, 90}, 1);
    EXPECT_EQ(Input::FirstTouch()->phase, TouchPhase::Stationary);
    Move({11, 10});
    EXPECT_EQ(Input::FirstTouch()->phase, TouchPhase::Moved);
    EXPECT_EQ(Input::TouchCount(), 2);
}

TEST_F(InputTest, AKeyGoesDownOnceHoweverItRepeats) {
    // Runs one frame, then reads whether the key went down, is held and was released in it.
    const auto state = [] {
        Step();
        return std::tuple(Input::KeyWentDown(Key::Escape), Input::IsKeyHeld(Key::Escape),
                          Input::KeyWasReleased(Key::Escape));
    };
    InputFeed::PressKey(Key::Escape);
    EXPECT_EQ(state(), std::tuple(true, true, false));
    // A second press without a release between them stands for the key's automatic repeat.
    InputFeed::PressKey(Key::Escape);
    EXPECT_EQ(state(), std::tuple(false, true, false));
    InputFeed::ReleaseKey(Key::Escape);
    EXPECT_EQ(state(), std::tuple(false, false, true));
    EXPECT_EQ(state(), std::tuple(false, false, false));
}

}  // namespace
