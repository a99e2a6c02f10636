/*
 * Turns drags into a place and a scale for the page, with the map of fingers as the state between
 * calls. A press enters a finger, each drag renews its point, and a release removes it.
 */
#include "core/dormant/pinch_zoom.h"

#include <algorithm>

#include "platform/input/input.h"
#include "platform/widgets/widget.h"

REGISTER_COMPONENT(PinchZoom);

void PinchZoom::OnPress() {
    const Touch& touch = Input::CurrentTouch();
    if (touch.IsPrimary()) m_fingers[touch.id] = touch.PointOn(GetNode());
}

// What lies between the fingers stays there. Up and down, the scroll view sees to the ends.
void PinchZoom::OnDrag(Vec2 movement) {
    Node& node = GetNode();
    const Touch& touch = Input::CurrentTouch();
    const auto finger = m_fingers.find(touch.id);
    if (finger == m_fingers.end()) return;
    // Keeps the old point for the distance before the move, while the map already holds the new
    // one.
    const Vec3 before = std::exchange(finger->second, touch.PointOn(node));
    const auto other = std::ranges::find_if(m_fingers, [&](const auto& entry) { return entry.first != touch.id; });

    const float zoom = node.LocalScale().x;
    Vec3 place = node.LocalPosition();
    if (other == m_fingers.end()) {
        place.x += touch.MovementIn(*node.Parent(), movement).x;
    } else {
        // Keeps the division below from meeting zero when both fingers were on one point.
        const float apart = std::max((before - other->second).Length(), 0.001f);
        const float wanted = std::clamp(zoom * (finger->second - other->second).Length() / apart, 1.0f, most);
        const Vec3 middle = node.Parent()->ToLocal().Point((finger->second + other->second) / 2);
        // Going from scale 1 to 2 about a middle of 100, a place of 40 becomes -20. The spot under
        // the middle stays at 100.
        place = middle + (place - middle) * (wanted / zoom);
        node.SetLocalScale(Vec3::All(wanted));
    }
    const Rect page = node.Get<Widget>()->LocalRect();
    const float spare = node.LocalScale().x - 1;
    // A page from -200 to 200 at scale 1.5 may shift 100 either way from its rest; at scale 1 not
    // at all.
    place.x = std::clamp(place.x, m_rest - page.Right() * spare, m_rest - page.Left() * spare);
    node.SetLocalPosition(place);
}

void PinchZoom::OnRelease() {
    m_fingers.erase(Input::CurrentTouch().id);
}
