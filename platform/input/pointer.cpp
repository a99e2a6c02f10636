// The order of events within one touch.
#include "platform/input/pointer.h"

#include <utility>

#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "platform/input/hit_area.h"
#include "platform/input/input.h"
#include "platform/input/input_listener.h"

namespace {

// How far a touch may wander and still be a tap, as a share of the screen's height.
constexpr float DRAG_THRESHOLD = 1 / 60.0f;

// Asks the switch anew for every event, as the handler of the one before may have turned it on.
template <class... Parameters, class... Arguments>
void Send(Node* node, void (InputListener::*event)(Parameters...), Arguments... arguments) {
    if (!Input::IsIgnoringEvents()) InputListener::Send(node, event, arguments...);
}

}  // namespace

void Pointer::Press(Vec2 position) {
    const HitArea::Hit hit = HitArea::Foremost(position);
    m_silent = Input::IsIgnoringEvents();
    m_may_click = !m_silent;
    m_state = State::Down;
    m_sent_movement = {};

    m_touch.phase = TouchPhase::Began;
    m_touch.position = position;
    m_touch.total_movement = {};
    m_touch.hovered = hit.node;
    m_touch.camera = hit.camera;
    // A silent touch records no node, so it has nobody to send to for the rest of its life.
    m_touch.pressed = m_touch.dragged = m_silent ? nullptr : hit.node;
    m_touch.last = nullptr;

    // Done before OnPress, so a pressed node can take the keyboard in its handler.
    if (!m_silent && hit.node != Input::Focus()) Input::SetFocus(nullptr);
    InputListener::Send(m_touch.pressed, &InputListener::OnPress);
}

void Pointer::Move(Vec2 position) {
    if (m_state == State::Lifted || position == m_touch.position) return;
    const Vec2 movement = position - std::exchange(m_touch.position, position);
    if (!IsDown()) return;
    m_touch.total_movement += movement;
    // A touch that began in this frame stays Began even if it moves.
    if (m_touch.phase == TouchPhase::Stationary) m_touch.phase = TouchPhase::Moved;
    Refresh();
}

void Pointer::Lift() {
    if (!IsDown()) return;
    // Refresh no longer looks once the touch is lifted, so a release that is sent later still
    // judges the click by the node found here.
    m_touch.hovered = HitArea::Foremost(m_touch.position).node;
    m_touch.phase = TouchPhase::Ended;
    m_state = State::Lifted;
    Refresh();
}

void Pointer::Lose() {
    m_touch.is_lost = true;
    m_may_click = false;
}

void Pointer::Refresh() {
    if (m_state != State::Lifted) m_touch.hovered = HitArea::Foremost(m_touch.position).node;
    if (m_state == State::Down && !m_silent && !Input::IsIgnoringEvents()) Drag();
    if (m_state == State::Lifted) Finish();
    // A lock that is taken and given back within one handler costs no click.
    if (Input::IsIgnoringEvents()) m_may_click = false;
}

void Pointer::Drag() {
    if (!m_dragging) {
        // This is the straight distance from the press, not the path. On a screen 1080 pixels
        // high, 18 pixels are still a tap and 19 start a drag.
        if (m_touch.total_movement.Length() <= DRAG_THRESHOLD * Device::ScreenHeight()) return;
        m_dragging = true;
        m_may_click = false;
        Send(m_touch.dragged, &InputListener::OnDragStart);
    }
    // Movement made while events are ignored is not lost. If (20, 0) was sent and the total has
    // since grown to (50, 0), the next drag carries (30, 0).
    if (m_touch.total_movement != m_sent_movement && !Input::IsIgnoringEvents()) {
        const Vec2 movement = m_touch.total_movement - std::exchange(m_sent_movement, m_touch.total_movement);
        Send(m_touch.dragged, &InputListener::OnDrag, movement);
    }
    PassOver(m_touch.dragged && m_touch.hovered != m_touch.dragged ? m_touch.hovered : nullptr);
}

void Pointer::PassOver(Ref<Node> node) {
    if (node == m_touch.last || Input::IsIgnoringEvents()) return;
    Send(std::exchange(m_touch.last, nullptr), &InputListener::OnDragOut);
    // The last node is already null here, so a later call still sends the OnDragOver that is
    // skipped now.
    if (Input::IsIgnoringEvents()) return;
    m_touch.last = node;
    Send(node, &InputListener::OnDragOver);
}

// Any handler may turn the ignore switch on. The rest is then left for a later call.
void Pointer::Finish() {
    PassOver(nullptr);
    // While events are ignored the exchange is not reached, so the drag end stays owed.
    if (!Input::IsIgnoringEvents() && std::exchange(m_dragging, false)) {
        Send(m_touch.dragged, &InputListener::OnDragEnd);
    }
    // The state stays Lifted, so the next Refresh comes back here. A touch that owes nothing goes
    // on and becomes idle.
    if (Input::IsIgnoringEvents() && (m_dragging || m_touch.pressed)) return;

    // Set before OnRelease, whose handler can read it. Press and lift on empty space compare null
    // with null and count as a click.
    m_touch.will_click = m_may_click && m_touch.hovered == m_touch.pressed;
    Send(m_touch.pressed, &InputListener::OnRelease);
    if (m_touch.will_click) Click();

    m_touch.will_click = false;
    m_touch.pressed = m_touch.dragged = m_touch.last = nullptr;
    m_state = State::Idle;
}

void Pointer::Click() {
    const Ref<Node> node = m_touch.pressed;
    const bool is_empty_space = node.Id() == ObjectId();
    // A click on empty space goes on to the general handlers, while one on an inactive node is
    // dropped for them too.
    if (Input::IsIgnoringEvents() || !(is_empty_space || node->IsActive())) return;
    Input::OnAnyClick().Run(node);
    Send(node, &InputListener::OnClick);
}
