/*
 * Places the shown children either at a fixed step or, when the step is zero, by their own sizes
 * plus a gap. Both ways measure the whole first, so that the pivot's point of it lands on the
 * node's origin, and then move the children in order.
 */
#include "platform/widgets/stack.h"

#include <algorithm>
#include <ranges>

#include "platform/scene/node.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(Stack);

namespace {

auto ShownChildren(const Node& node) {
    return node.Children() | std::views::filter(&Node::IsActiveSelf);
}

Rect AreaOf(const Node& node) {
    if (const Ref<Panel> panel = node.Get<Panel>(); panel && panel->Clips()) return panel->BaseRegion();
    const Ref<Widget> widget = node.Get<Widget>();
    return widget && widget->Size() != Vec2() ? widget->LocalRect() : Bounds::Local(node).value_or(Rect());
}

// Moves a node along the axes on which `axes` is not zero.
void Move(Node& node, Vec2 place, Vec2 axes) {
    const Vec3 now = node.LocalPosition();
    const Vec3 next(axes.x == 0 ? now.x : place.x, axes.y == 0 ? now.y : place.y, now.z);
    if (next != now) node.SetLocalPosition(next);
}

}  // namespace

void Stack::Arrange() {
    step == Vec2() ? ArrangeByGaps() : ArrangeBySteps();
}

void Stack::ArrangeBySteps() {
    const auto offset = [&](int index) {
        return step * (columns > 0 ? Vec2(index % columns, index / columns) : Vec2(index, index));
    };
    const int count = static_cast<int>(std::ranges::distance(ShownChildren(GetNode())));
    // With 7 children, 5 columns and a step of (156, -156), the widest row reaches x = 624 and the
    // last child y = -156.
    const Vec2 reach(offset((columns > 0 ? std::min(count, columns) : count) - 1).x, offset(count - 1).y);
    const Rect whole = Rect::Around({}, {}).Joined(Rect::Around(reach, {}));
    const Vec2 start = -(whole.Min() + whole.Size() * SharesOf(pivot));
    int index = 0;
    for (Node* child : ShownChildren(GetNode())) Move(*child, start + offset(index++), step);
}

void Stack::ArrangeByGaps() {
    const Vec2 between(gap.x, std::abs(gap.y));
    // Starts one gap short because the loop adds one for each child, while three children have
    // only two gaps between them.
    Vec2 whole = -between;
    for (const Node* child : ShownChildren(GetNode())) whole += AreaOf(*child).Size() + between;
    Vec2 top_left = whole * (Vec2(0, 1) - SharesOf(pivot));
    for (Node* child : ShownChildren(GetNode())) {
        const Rect area = AreaOf(*child);
        // Subtracting the area's own top left corner makes its edge, not its node, meet the
        // running position.
        Move(*child, top_left - Vec2(area.x, area.Top()), gap);
        top_left += (area.Size() + between) * Vec2(1, -1);
    }
}
