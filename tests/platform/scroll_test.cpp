// Scroll views, their spring and their rows.
#include <limits>
#include <set>

#include "platform/controls/button.h"
#include "platform/controls/row_container.h"
#include "platform/controls/scroll_view.h"
#include "platform/loop/clock.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

using namespace Touches;

namespace {

// A view of 400 units onto 30 items of 100, with gaps between them, shown by five rows.
struct List {
    // The index range and the row handler are set before ResetRows, so the first placement already
    // obeys the range and is written to reports. A vertical list counts downwards: 30 items have
    // the indices 0 to -29. A horizontal one counts up from 0 to count - 1.
    explicit List(Movement movement = Movement::Vertical, int count = 30) {
        // The copies are made in the order e, d, c, b, so the expected slots a0 to e4 can come
        // only from sorting by name and not from the order of the children.
        for (const char* name : {"e", "d", "c", "b"}) rows.GetNode().Child(0)->Copy(&rows.GetNode())->SetName(name);
        view.movement = movement;
        (movement == Movement::Vertical ? rows.min_index : rows.max_index) =
            movement == Movement::Vertical ? 1 - count : count - 1;
        rows.on_row_placed.Add(
            [this](Node& row, int slot, int index) { reports += Text::Fill("{0}{1}={2} ", row.Name(), slot, index); });
        rows.ResetRows();
        view.ResetPosition();
        // Every distance in the tests is measured from this place, so it is read after
        // ResetPosition has aligned the list.
        rest = node->LocalPosition();
    }

    Vec2 Scrolled() const { return (node->LocalPosition() - rest).XY(); }
    // Hidden rows are left out, because culling may leave a row inactive at an index that is not
    // shown.
    std::set<int> Indices() const {
        std::set<int> indices;
        for (const Node* row : rows.Rows()) {
            if (row->IsActive()) indices.insert(rows.RealIndexOf(*row));
        }
        return indices;
    }

    Ref<Node> node = BuildOnScreen(R"(
list  @50,20 Panel clips 400x400 HitBox ScrollView ScrollDrag
  rows  RowContainer first_pass=false
    a  Widget 80x80 HitBox Button ScrollDrag
)");
    // The references below, and middle, are initialised from node, so node has to stay declared
    // before them.
    ScrollView& view = *node->Get<ScrollView>();
    Panel& panel = *node->Get<Panel>();
    RowContainer& rows = *node->GetBelow<RowContainer>();
    const Spot middle{node};
    Vec3 rest;
    std::string reports;
};

using ScrollTest = PlatformTest;

TEST_F(Trap, AScrollViewMovesNodeAndClipOffsetByOppositeAmounts) {
    List list;
    int frames_moved = 0;
    list.panel.clip_moved.Add([&] {
        ++frames_moved;
        // Node and clip offset move against each other, so their sum stays at (50,20) where the
        // list was built. The check runs inside the notice: both must have been changed by then,
        // whether a finger, a fling, a spring or a reset moves the view.
        const Vec2 window = list.node->LocalPosition().XY() + list.panel.ClipOffset();
        EXPECT_NEAR((window - Vec2(50, 20)).Length(), 0, 0.01);
    });

    const Vec2 finger = Pull(list.middle, {30, 150});
    // The 30 units sideways are dropped, as the list moves vertically.
    EXPECT_NEAR((list.Scrolled() - Vec2(0, 150)).Length(), 0, 0.01);
    Lift(finger);
    StepSeconds(0.5);
    list.view.SpringTo(list.rest + Vec3(0, 1000));
    StepSeconds(1);
    list.view.ResetPosition();
    EXPECT_GT(frames_moved, 30);
}

TEST_F(ScrollTest, RowsAreSortedPlacedAndJumpWithinTheirRange) {
    List list;
    EXPECT_EQ(std::exchange(list.reports, {}), "a0=0 b1=-1 c2=-2 d3=-3 e4=-4 ");
    EXPECT_EQ(list.rest, Vec3(50, 180));

    // At rest the middle of the view is 160 units below row a. Five rows at a spacing of 100 cover
    // 500, so a row changes ends once it is more than 250 from the middle. After 89 units row a is
    // at 249 and stays; after 91 it is at 251 and jumps five items on, from 0 to -5.
    list.view.MoveBy({0, 89});
    EXPECT_EQ(list.reports, "");
    list.view.MoveBy({0, 2});
    EXPECT_EQ(std::exchange(list.reports, {}), "a0=-5 ");

    // One leap far beyond the list must leave the rows on the last five items, and the leap back
    // on the first five.
    list.view.MoveBy({0, 100000});
    EXPECT_EQ(list.Indices(), (std::set{-29, -28, -27, -26, -25}));
    list.view.MoveBy({0, -200000});
    EXPECT_EQ(list.Indices(), (std::set{-4, -3, -2, -1, 0}));

    // With min_index back at 0 the rows are no longer held to a range. The moves add up to -99909
    // units, which puts the middle of the view near item 997.
    list.rows.min_index = 0;
    list.rows.Recycle();
    EXPECT_GT(*list.Indices().begin(), 900);
}

TEST_F(ScrollTest, AFlingCoastsAndEndsAtTheEndsOfTheList) {
    for (const Movement movement : {Movement::Vertical, Movement::Horizontal}) {
        // Scaled time stands still here, so coasting and springing have to run on real time.
        Clock::SetTimeScale(0);
        List list(movement, 12);
        // The direction that brings up later items: they lie below in a vertical list and to the
        // right in a horizontal one.
        const Vec2 onward = movement == Movement::Vertical ? Vec2(0, 1) : Vec2(-1, 0);
        Drag(list.middle, onward * 100);
        StepSeconds(3);
        EXPECT_GT(Dot(list.Scrolled(), onward), 250);

        Drag(list.middle, onward * 600, 3);
        StepSeconds(3);
        // Twelve items at a spacing of 100, the last one 80 long, make 11 * 100 + 80 = 1180 units.
        // The view shows 400 of them, so the end is reached at 780.
        EXPECT_NEAR(Dot(list.Scrolled(), onward), 1180 - 400, 0.01);
        EXPECT_FALSE(list.view.IsMoving());

        Drag(list.middle, onward * -900, 3);
        StepSeconds(3);
        EXPECT_NEAR(list.Scrolled().Length(), 0, 0.01);
        // The next list is built at the same place and must be alone under the finger.
        list.node->Destroy();
    }
}

TEST_F(ScrollTest, GapsBetweenRowsAreNoEnds) {
    List list;
    // After 91 units the top row ends 9 units below the edge of the view, although the list goes
    // on. If that gap counted as an end, the pull would be held back and the list would not arrive
    // at 900.
    const Vec2 finger = Pull(list.middle, {0, 900}, 100);
    // The finger rests before it lifts, so that no fling adds to the 900 units.
    StepSeconds(0.5);
    Lift(finger);
    StepSeconds(1);
    EXPECT_NEAR(list.Scrolled().y, 900, 0.1);
}

TEST_F(ScrollTest, TapsReachRowsAndDragsDoNot) {
    List list;
    const Ref<Node> row = list.rows.Rows()[1];
    int clicks = 0;
    row->Get<Button>()->on_click.Add([&] { ++clicks; });
    Tap(row);
    Drag(row, {0, 40});
    EXPECT_EQ(clicks, 1);

    list.view.ResetPosition();
    list.rows.ResetRows();
    list.view.ResetPosition();
    // A row whose own ScrollDrag is off does not hand the drag on to the list behind it.
    row->Get<ScrollDrag>()->SetEnabled(false);
    Drag(row, {0, 40});
    EXPECT_NEAR(list.Scrolled().y, 0, 0.01);
}

TEST_F(ScrollTest, ItSpringsBackWhenThePressedRowIsHidden) {
    List list;
    const Ref<Node> row = list.rows.Rows()[2];
    const Vec2 finger = Pull(row, {0, -100});
    // Beyond the start of the list the pull is resisted: 100 units of finger move it by more than
    // 10 and less than 70.
    EXPECT_LT(list.Scrolled().y, -10);
    EXPECT_GT(list.Scrolled().y, -70);
    // The finger is still down on this row. Hiding it must not keep the list from hearing of the
    // release, or it would stay out of place.
    row->SetActive(false);
    Lift(finger);
    StepSeconds(2);
    EXPECT_NEAR(list.Scrolled().y, 0, 0.01);
}

TEST_F(ScrollTest, ContentThatFitsCanRefuseDrags) {
    List list(Movement::Vertical, 5);
    list.view.no_drag_if_fits = true;
    EXPECT_TRUE(list.view.ShouldMoveVertically());
    EXPECT_FALSE(list.view.ShouldMoveHorizontally());
    // Five rows take 480 units and do not fit into 400. Without the fifth they take 380 and fit,
    // so the drag below is refused.
    list.rows.Rows()[4]->SetActive(false);
    EXPECT_FALSE(list.view.ShouldMoveVertically());
    Pull(list.middle, {0, 100});
    EXPECT_EQ(list.Scrolled(), Vec2());

    list.view.content_pivot = Pivot::Bottom;
    list.panel.SetSoftness({0, 4});
    list.view.ResetPosition();
    // Aligned at the bottom, the content moves down by the free 400 - 380 = 20 units, less the 4
    // of the soft edge.
    EXPECT_NEAR(list.Scrolled().y, -16, 0.01);
}

TEST_F(ScrollTest, ASpringReportsItsEndOnceUnlessItIsStopped) {
    Clock::SetTimeScale(0);
    List list;
    int ends = 0;
    const auto spring = [&](float distance) { list.view.SpringTo(list.rest + Vec3(0, distance)).Add([&] { ++ends; }); };

    // Even a spring that is already at its target ends in the next frame and not within SpringTo,
    // so a handler added to the result is in time.
    spring(0);
    EXPECT_EQ(ends, 0);
    Step();
    EXPECT_EQ(ends, 1);

    spring(500);
    // This replaces the spring to 500, which then reports nothing: ends rises by one and not by
    // two.
    spring(1000);
    StepSeconds(1);
    EXPECT_EQ(list.Scrolled(), Vec2(0, 1000));
    EXPECT_EQ(ends, 2);

    spring(0);
    Step();
    list.view.StopSpring();
    StepSeconds(1);
    EXPECT_GT(list.Scrolled().y, 100);
    EXPECT_EQ(ends, 2);

    spring(2000);
    // Taking hold of the list also ends the spring, and that end is reported.
    Pull(list.middle, {0, 50}, 1);
    EXPECT_EQ(ends, 3);
}

TEST_F(ScrollTest, TheWheelScrolls) {
    List list;
    Move(list.middle, Touch::LEFT_BUTTON);
    InputFeed::TurnWheel(-2);
    StepSeconds(2);
    EXPECT_NEAR(list.Scrolled().y, 240, 5);
}

TEST_F(ScrollTest, ACopyRecyclesAndCullsItsOwnRows) {
    List list;
    list.panel.SetBaseRegion({}, {400, 100});
    list.rows.culls = true;
    list.rows.on_row_placed.Clear();
    const Ref<Node> copy = list.node->Copy(list.node->Parent());
    // The middle of the view comes to -160 - 850 = -1010. Item -10 lies in the window of 100
    // units, and its neighbours -9 and -11 stay active too.
    copy->Get<ScrollView>()->MoveBy({0, 850});

    std::set<int> shown;
    for (const Ref<Widget> row : copy->GetAllBelow<Widget>(Among::Active)) {
        shown.insert(list.rows.RealIndexOf(row->GetNode()));
    }
    EXPECT_EQ(shown, (std::set{-11, -10, -9}));
    // The original has not moved, so its five rows are untouched by the recycling in the copy.
    EXPECT_EQ(list.Indices(), (std::set{-4, -3, -2, -1, 0}));
}

TEST_F(ScrollTest, RowsThatAreCopiedWithoutTheirPanelFollowIt) {
    List list;
    const Ref<RowContainer> copy = list.rows.GetNode().Copy(list.node)->Get<RowContainer>();
    list.view.MoveBy({0, 1000});
    // Without this check the next one could pass with both containers standing still.
    EXPECT_NE(list.rows.RealIndexOf(*list.rows.Rows()[0]), 0);
    EXPECT_EQ(copy->Rows()[0]->LocalPosition(), list.rows.Rows()[0]->LocalPosition());
}

TEST_F(ScrollTest, TheRangeAndALeapMayBeOfAnySize) {
    List list;
    // The lowest int has no positive counterpart, so arithmetic on the range must not overflow.
    list.rows.min_index = std::numeric_limits<int>::min();
    Drag(list.middle, {0, 300});
    StepSeconds(3);
    EXPECT_GT(list.Scrolled().y, 300);

    list.rows.min_index = 0;
    // The item at this distance has an index far outside of int, so the index has to stop at the
    // lowest value.
    list.view.MoveBy({0, 1e30f});
    EXPECT_EQ(*list.Indices().begin(), std::numeric_limits<int>::min());
}

}  // namespace
