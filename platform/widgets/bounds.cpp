/*
 * Measures parts of the interface as upright rectangles in the space of a chosen node. Local walks
 * down from a node, multiplying the placements on the way, and joins the areas it meets; OfView
 * takes the corners of a camera's viewport back into a node's space.
 */
#include "platform/widgets/bounds.h"

#include "platform/scene/node.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/widget.h"

namespace {

// It goes by local placements, so it also measures what is scaled to nothing from above.
void Gather(const Node& node, const Matrix& to_space, bool is_start, std::optional<Rect>& bounds) {
    const auto add = [&](const Element& element) {
        const Rect area = Bounds::Mapped(element.LocalRect(), to_space);
        bounds = bounds ? bounds->Joined(area) : area;
    };
    // The start is exempt, or a clipping panel would measure only itself and not its content.
    if (const Ref<Panel> panel = node.Get<Panel>(); panel && panel->Clips() && !is_start) return add(*panel);
    if (const Ref<Widget> widget = node.Get<Widget>(); widget && widget->IsEnabled()) add(*widget);
    for (const Node* child : node.Children()) {
        if (!child->IsActiveSelf()) continue;
        const Matrix placing = Matrix::Placing(child->LocalPosition(), child->LocalRotation(), child->LocalScale());
        Gather(*child, to_space * placing, false, bounds);
    }
}

}  // namespace

namespace Bounds {

std::optional<Rect> Local(const Node& content) {
    std::optional<Rect> bounds;
    Gather(content, {}, true, bounds);
    return bounds;
}

Rect OfView(const Camera* camera, const Node& space) {
    if (!camera) return {};
    const View view = camera->GetView();
    // Pixels need a depth to become points in the world, so the node's own is used for both
    // corners.
    const float depth = view.ToPixels(space.WorldPosition()).z;
    const Matrix to_local = space.ToLocal();
    const auto corner = [&](Vec2 pixel) {
        return Rect::Around(to_local.Point(view.FromPixels(Vec3(pixel, depth))).XY(), {});
    };
    return corner(view.viewport.Min()).Joined(corner(view.viewport.Max()));
}

Rect Mapped(Rect area, const Matrix& map) {
    // A 4 by 2 area turned by 90 degrees has sides (0, 4) and (-2, 0); their absolute parts add up
    // to 2 by 4.
    const Vec2 across = map.x_axis.XY() * area.width;
    const Vec2 up = map.y_axis.XY() * area.height;
    return Rect::Around(map.Point(Vec3(area.Center())).XY(),
                        {std::abs(across.x) + std::abs(up.x), std::abs(across.y) + std::abs(up.y)});
}

}  // namespace Bounds
