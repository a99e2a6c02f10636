/*
 * Finds the shown row nearest to the middle of the view and has the scroll view slide it there.
 * WayTo measures the offset along the scroll direction, CenterOn hands it to a spring, and JumpTo
 * applies it at once. The node must carry a ScrollView from the start, since OnCreate already
 * hooks into its drag list.
 */
#include "platform/controls/row_centering.h"

#include <cmath>

#include "platform/controls/scroll_view.h"

REGISTER_COMPONENT(RowCentering);

void RowCentering::CenterOn(Node& row) {
    const Vec3 place = GetNode().LocalPosition() + Vec3(WayTo(row));
    GetNode().Get<ScrollView>()->SpringTo(place, strength).Add(this, [this] { on_rest.Run(); });
    on_centering.Run(row);
}

void RowCentering::JumpTo(const Node& row) const {
    const Ref<ScrollView> view = GetNode().Get<ScrollView>();
    // The reset comes first, because WayTo must measure from the position that MoveBy starts from.
    view->ResetPosition();
    view->MoveBy(WayTo(row));
}

void RowCentering::OnCreate() {
    GetNode().Get<ScrollView>()->on_drag_finished.Add(this, &RowCentering::CenterOnNearest);
}

void RowCentering::CenterOnNearest() {
    if (!IsEnabled() || !rows) return;
    // One coordinate of the way is 0, so the sum is the signed distance. On a tie the earlier
    // child wins.
    const auto distance = [this](const Node& row) { return std::abs(WayTo(row).x + WayTo(row).y); };
    Node* nearest = nullptr;
    for (Node* row : rows->Children()) {
        if (row->IsActiveSelf() && (!nearest || distance(*row) < distance(*nearest))) nearest = row;
    }
    if (nearest) CenterOn(*nearest);
}

Vec2 RowCentering::WayTo(const Node& row) const {
    const Ref<ScrollView> view = GetNode().Get<ScrollView>();
    const Vec2 middle = view->GetPanel()->LocalRect().Center();
    const Vec3 place = row.ToAbove(GetNode()).origin;
    return view->movement == Movement::Horizontal ? Vec2(middle.x - place.x, 0) : Vec2(0, middle.y - place.y);
}
