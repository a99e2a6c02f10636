// Finds what lies under a pointer.
#include "platform/input/hit_area.h"

#include "platform/draw/camera.h"
#include "platform/math/polygon.h"
#include "platform/scene/node.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/widget.h"

REGISTER_COMPONENT(HitArea);
REGISTER_COMPONENT(HitBox);
REGISTER_COMPONENT(HitPolygon);

namespace {

// Their order means nothing, since OnDisable fills a gap with the last one.
std::vector<HitArea*> live_areas;

// Whether a camera would show a point of a node, if the node drew something there.
bool IsSeen(const Node& node, Vec3 point, const Camera& camera) {
    // Inside a panel the panel's layer counts, not the node's own, and the panel must also be
    // drawn and show that point.
    const Panel* panel = Panel::Of(node);
    if (!panel) return camera.layers.Has(node.Layer());
    return camera.layers.Has(panel->GetNode().Layer()) && panel->IsDrawn() && panel->Shows(point);
}

// Areas outside the interface lie behind it, and among them the nearest is in front.
WidgetOrder OrderOf(const Node& node, float distance) {
    WidgetOrder order = WidgetOrder::Of(node);
    if (!Panel::Of(node)) order.panel = {.queue = DrawOrder::SOLID_QUEUE, .depth = -distance};
    return order;
}

}  // namespace

HitArea::Hit HitArea::Foremost(Vec2 screen_point) {
    const std::vector<Ref<Camera>> cameras = Camera::All();
    // Goes from the last camera to the first, and the first to find something ends the search. The
    // decrement inside the test lets the unsigned index stop at zero.
    for (size_t index = cameras.size(); index-- > 0;) {
        const Camera& camera = *cameras[index];
        if (!camera.takes_touches || camera.target || !camera.PixelArea().Contains(screen_point)) continue;
        if (Node* node = ForemostFor(camera, screen_point)) return {node, cameras[index]};
    }
    return {};
}

void HitArea::OnEnable() {
    m_place = live_areas.size();
    live_areas.push_back(this);
}

void HitArea::OnDisable() {
    // Removes without shifting the rest: when A leaves A, B, C, then C moves to place 0 and is
    // told so. The last area merely replaces itself before it is dropped.
    live_areas[m_place] = live_areas.back();
    live_areas[m_place]->m_place = m_place;
    live_areas.pop_back();
}

Node* HitArea::ForemostFor(const Camera& camera, Vec2 screen_point) {
    const View view = camera.GetView();
    // The ray is laid through the pixel at depths 0 and 1. With perspective, depth 0 is the
    // camera's own position for every pixel; without it, each pixel has a start of its own.
    const Vec3 eye = view.FromPixels(Vec3(screen_point, 0));
    const Vec3 direction = view.FromPixels(Vec3(screen_point, 1)) - eye;

    Node* foremost = nullptr;
    WidgetOrder foremost_order;
    for (const HitArea* area : live_areas) {
        const std::optional<Vec3> point = area->Meet(eye, direction);
        if (!point || !IsSeen(area->GetNode(), *point, camera)) continue;
        const float distance = view.to_camera.Point(*point).z;
        // Meet also finds points behind the start of the ray, and this drops them for a
        // perspective camera.
        if (view.has_perspective && distance < View::NEAREST_DEPTH) continue;

        WidgetOrder order = OrderOf(area->GetNode(), distance);
        // On a tie the area that was found first stays.
        if (foremost && order <= foremost_order) continue;
        foremost = &area->GetNode();
        foremost_order = std::move(order);
    }
    return foremost;
}

std::optional<Vec3> HitArea::Meet(Vec3 eye, Vec3 direction) const {
    const Matrix& to_world = GetNode().ToWorld();
    const Vec3 normal = Cross(to_world.x_axis, to_world.y_axis);
    // It is seen from its edge, or is scaled to nothing.
    if (Dot(normal, direction) == 0) return std::nullopt;
    // The lengths of both vectors cancel out, so neither has to be 1. From the origin along (0, 0,
    // 1), a facing plane at z = 5 gives a factor of 5.
    const Vec3 point = eye + direction * (Dot(normal, to_world.origin - eye) / Dot(normal, direction));
    return Contains(to_world.Inverse().Point(point).XY()) ? std::optional(point) : std::nullopt;
}

Rect HitBox::Area() const {
    // A size of zero stands for the element's own rectangle. Without an element the area is then
    // empty, and Contains is false everywhere.
    const Element* element = size == Vec2() ? GetNode().Get<Element>().Get() : nullptr;
    return element ? element->LocalRect().Moved(offset) : Rect::Around(offset, size);
}

bool HitBox::Contains(Vec2 point) const {
    const Rect area = Area();
    return !area.IsEmpty() && area.Contains(point);
}

bool HitPolygon::Contains(Vec2 point) const {
    return PolygonContains(corners, point);
}
