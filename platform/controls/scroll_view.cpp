// How a scroll view follows the finger, coasts and comes to rest.
#include "platform/controls/scroll_view.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "platform/controls/panel_spring.h"
#include "platform/controls/row_container.h"
#include "platform/input/input.h"
#include "platform/loop/clock.h"
#include "platform/widgets/bounds.h"

REGISTER_COMPONENT(ScrollView);
REGISTER_COMPONENT(ScrollDrag);

namespace {

// Rates per second at which things die away: the memory of the finger's speed, the speed while it coasts within its
// ends and beyond them, and the distance by which it has overshot.
constexpr float SPEED_MEMORY = 20;
constexpr float FRICTION = 4;
constexpr float BRAKE = 30;
constexpr float RETURN = 14;

// Beyond an end the content follows the finger by this share.
constexpr float RESISTANCE = 0.4f;
// In units, and units per second.
constexpr float NOTCH = 120;
constexpr float LEAST_DISTANCE = 0.25f;
constexpr float LEAST_SPEED = 8;

// What is left of something after it has died away for a time.
float Left(float rate, float seconds) {
    return std::exp(-rate * seconds);
}

}  // namespace

Rect ScrollView::ContentBounds() const {
    return Bounds::Local(GetNode()).value_or(Rect());
}

bool ScrollView::ShouldMoveHorizontally() const {
    return RoundHalfEven(ContentBounds().width - RestingArea().width) > 0;
}

bool ScrollView::ShouldMoveVertically() const {
    return RoundHalfEven(ContentBounds().height - RestingArea().height) > 0;
}

void ScrollView::MoveBy(Vec2 amount) {
    Node& node = GetNode();
    if (Panel* panel = GetPanel()) {
        PanelSpring::Scroll(*panel, node.LocalPosition() + node.LocalRotation() * (Vec3(amount) * node.LocalScale()));
    }
}

void ScrollView::ResetPosition(float distance) {
    StopSpring();
    m_state = State::Resting;
    if (const std::optional<Rect> content = Bounds::Local(GetNode())) Slide(WayToPivot(*content) + distance);
    if (distance != 0) Slide(WayBack());
}

HandlerList<>& ScrollView::SpringTo(Vec3 position, float strength) {
    m_state = State::Resting;
    return GetNode().GetOrAdd<PanelSpring>()->Begin(position, strength);
}

void ScrollView::StopSpring() {
    if (PanelSpring* spring = GetNode().Get<PanelSpring>()) spring->Stop();
}

bool ScrollView::IsMoving() const {
    const PanelSpring* spring = GetNode().Get<PanelSpring>();
    return m_state == State::Dragged || m_state == State::Coasting || (spring && spring->IsEnabled());
}

void ScrollView::Hold() {
    if (m_state == State::Coasting) m_state = State::Held;
    m_speed = m_dragged = 0;
}

void ScrollView::Drag(Vec2 pixels) {
    if (!TakesDrags()) return;
    TakeOverFromSpring();
    m_state = State::Dragged;
    float distance = Along(Input::CurrentTouch().MovementIn(GetNode(), pixels));
    if (distance * WayBack() < 0) distance *= RESISTANCE;
    m_dragged += distance;
    Slide(distance);
}

void ScrollView::LetGo() {
    if (m_state != State::Held && m_state != State::Dragged) return;
    if (std::exchange(m_state, State::Coasting) == State::Dragged) on_drag_finished.Run();
}

void ScrollView::Roll(float notches) {
    if (!TakesDrags() || m_state == State::Held || m_state == State::Dragged) return;
    TakeOverFromSpring();
    if (std::exchange(m_state, State::Coasting) == State::Resting) m_speed = 0;
    // Rolling down brings up what lies below, or to the right.
    m_speed += Along({notches, -notches}) * NOTCH * FRICTION;
}

void ScrollView::OnFrame() {
    const float seconds = Clock::RealDelta();
    if (m_state == State::Resting || seconds <= 0) return;
    if (m_state == State::Dragged || m_dragged != 0) {
        m_speed = Lerp(std::exchange(m_dragged, 0.0f) / seconds, m_speed, Left(SPEED_MEMORY, seconds));
    }

    if (m_state == State::Coasting) {
        Coast(seconds);
    } else if (Input::TouchCount() == 0)
        LetGo();  // The row that was pressed is hidden by now, and has missed its release.
}

bool ScrollView::TakesDrags() const {
    if (!IsLive()) return false;
    if (!no_drag_if_fits || m_state == State::Dragged) return true;
    return movement == Movement::Horizontal ? ShouldMoveHorizontally() : ShouldMoveVertically();
}

void ScrollView::Slide(float distance) {
    MoveBy(movement == Movement::Horizontal ? Vec2(distance, 0) : Vec2(0, distance));
}

// The view without its soft edges.
Rect ScrollView::RestingArea() const {
    const Panel* panel = GetPanel();
    if (!panel) return {};
    const Rect view = panel->LocalRect();
    const Vec2 softness = panel->Clips() ? panel->Softness() : Vec2();
    return Rect::FromCorners(view.Min() + softness, view.Max() - softness);
}

float ScrollView::WayToPivot(const Rect& content) const {
    const Rect view = RestingArea();
    const Vec2 pivot = SharesOf(content_pivot);
    return Along(view.Min() + view.Size() * pivot - content.Min() - content.Size() * pivot);
}

// How far the content must slide to leave no gap at either end.
float ScrollView::WayBack() const {
    std::optional<Rect> content = keeps_within_panel ? Bounds::Local(GetNode()) : std::nullopt;
    if (!content) return 0;
    if (const RowContainer* rows = GetNode().GetBelow<RowContainer>(Among::Active)) {
        content = rows->WithRowsToCome(*content);
    }

    const Rect view = RestingArea();
    const float least = Along(view.Max() - content->Max());
    const float most = Along(view.Min() - content->Min());
    return least <= most ? std::clamp(0.0f, least, most) : WayToPivot(*content);
}

void ScrollView::TakeOverFromSpring() {
    if (PanelSpring* spring = GetNode().Get<PanelSpring>()) spring->Finish();
}

void ScrollView::Coast(float seconds) {
    const float friction = m_speed * WayBack() < 0 ? BRAKE : FRICTION;
    const float speed_before = std::exchange(m_speed, m_speed * Left(friction, seconds));
    Slide((speed_before - m_speed) / friction);

    const float way_back = WayBack();
    const bool comes_to_rest = std::abs(m_speed) < LEAST_SPEED && std::abs(way_back) < LEAST_DISTANCE;
    if (comes_to_rest) m_state = State::Resting;
    Slide(comes_to_rest ? way_back : way_back * (1 - Left(RETURN, seconds)));
}

void ScrollDrag::OnPress() {
    if (ScrollView* used = ViewInUse()) used->Hold();
}

void ScrollDrag::OnDrag(Vec2 movement) {
    if (ScrollView* used = ViewInUse()) used->Drag(movement);
}

void ScrollDrag::OnRelease() {
    if (ScrollView* used = ViewInUse()) used->LetGo();
}

void ScrollDrag::OnWheel(float notches) {
    if (ScrollView* used = ViewInUse()) used->Roll(notches);
}

ScrollView* ScrollDrag::ViewInUse() const {
    if (!IsEnabled() || Input::IsSideButtonEvent()) return nullptr;
    return view ? view : GetNode().GetAbove<ScrollView>();
}
