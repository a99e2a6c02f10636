// Places rows and lets them jump.
#include "platform/controls/row_container.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/numbers.h"
#include "platform/controls/scroll_view.h"
#include "platform/input/input.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(RowContainer);

void RowContainer::ResetRows() {
    // The container may have moved under another panel since the last pass.
    FindPanel();
    m_rows.clear();
    for (Node* child : GetNode().Children()) {
        if (!active_rows_only || child->IsActiveSelf()) m_rows.push_back(child);
    }
    Sort(m_rows);
    // Vertical rows run downward, so their indices fall: with an item size of 100, three rows lie
    // at 0, -100 and -200.
    for (int slot = 0; slot < std::ssize(m_rows); ++slot) Place(slot, IsHorizontal() ? slot : -slot);
}

void RowContainer::Recycle() {
    // The item size is a divisor below, so it must be above zero.
    if (!m_panel || item_size <= 0) return;
    // The panel's middle is brought into the container's space, where it can be compared with the
    // rows' local positions.
    const Matrix from_panel = GetNode().ToAbove(m_panel->GetNode()).Inverse();
    const float center = Along(from_panel.Point(Vec3(m_panel->LocalRect().Center())));

    for (int slot = 0; slot < std::ssize(m_rows); ++slot) {
        // Placing runs handlers that may destroy the row or rebuild the list. The loop therefore
        // holds its own reference, and tests it again before culling.
        const Ref<Node> row = m_rows[slot];
        if (!row) continue;
        const int index = IndexAfterJumps(RealIndexOf(*row), center);
        if (index != RealIndexOf(*row)) Place(slot, index);
        if (culls && row) Cull(*row, center);
    }
}

int RowContainer::RealIndexOf(const Node& row) const {
    // With an item size of 100, a row at 260 has index 3 and one at -140 has index -1. A row
    // exactly between two takes the even one, so 250 gives 2.
    return RoundHalfEven(Along(row.LocalPosition()) / item_size);
}

// Widens the content by the rows of the range that lie beyond the shown ones. With a range of -9
// to 0, an item size of 100 and rows at 0 to -4, it adds 500 at the lower end and nothing at the
// upper.
Rect RowContainer::WithRowsToCome(Rect content) const {
    if (min_index >= max_index) return content;
    // The range may end at the limits of a whole number.
    int64_t least = std::numeric_limits<int64_t>::max();
    int64_t most = std::numeric_limits<int64_t>::min();
    for (const Node* row : m_rows) {
        if (!row || !row->IsActiveSelf()) continue;
        least = std::min<int64_t>(least, RealIndexOf(*row));
        most = std::max<int64_t>(most, RealIndexOf(*row));
    }
    // No row is shown, so there is nothing to measure the range from.
    if (least > most) return content;

    const Vec2 step = IsHorizontal() ? Vec2(item_size, 0) : Vec2(0, item_size);
    return Rect::FromCorners(content.Min() - step * std::max<int64_t>(least - min_index, 0),
                             content.Max() + step * std::max<int64_t>(max_index - most, 0));
}

void RowContainer::Sort(std::vector<Ref<Node>>& rows) const {
    // Names compare as text, so "row_10" comes before "row_2". Rows of equal name keep their order
    // as children.
    std::ranges::stable_sort(rows, {}, [](Ref<Node> row) -> const std::string& { return row->Name(); });
}

// A copy knows the panel of its source, but that panel knows the copy only if both were copied together.
void RowContainer::OnCreate() {
    Follow(Panel::Of(GetNode()));
}

void RowContainer::OnStart() {
    if (!first_pass) return;
    ResetRows();
    Recycle();
}

void RowContainer::FindPanel() {
    const Ref<Panel> panel = Panel::Of(GetNode());
    if (panel != m_panel) Follow(panel);
}

void RowContainer::Follow(Ref<Panel> panel) {
    // Removing before adding leaves one handler, also when the panel is the same as before.
    if (m_panel) m_panel->clip_moved.Remove(this, &RowContainer::OnClipMoved);
    m_panel = panel;
    if (m_panel) m_panel->clip_moved.Add(this, &RowContainer::OnClipMoved);
}

bool RowContainer::IsHorizontal() const {
    const ScrollView* view = GetNode().GetAbove<ScrollView>();
    return view && view->movement == Movement::Horizontal;
}

// After a long leap of the view a row may have to jump several times.
int RowContainer::IndexAfterJumps(int index, float center) const {
    const double count = static_cast<double>(m_rows.size());
    const double distance = static_cast<double>(center) / item_size - index;
    // A row jumps by the whole row count once it is more than half of that from the middle. With 5
    // rows of size 100, index 2 and a middle at 1230, the distance is 10.3, which gives 2 jumps
    // and index 12.
    double jumps = std::ceil(std::abs(distance) / count - 0.5);
    if (min_index != max_index) {
        const double way = distance > 0 ? count : -count;
        // If even one jump would leave the range, the row stays. The sums are in doubles, since
        // the limits may be those of a whole number.
        if (index + way < min_index || index + way > max_index) return index;
        // Only as many jumps are made as the range allows: in the example above, a max_index of 9
        // leaves one jump, to index 7.
        jumps =
            std::min(jumps, std::floor(((distance > 0 ? max_index : min_index) - static_cast<double>(index)) / way));
    }
    return jumps > 0 ? Truncate(index + std::copysign(jumps * count, distance)) : index;
}

void RowContainer::Place(int slot, int index) {
    Node* row = m_rows[slot];
    // A destroyed row leaves its slot empty, so the slots of the others do not shift.
    if (!row) return;
    const float place = static_cast<float>(index) * item_size;
    row->SetLocalPosition(IsHorizontal() ? Vec3(place, 0) : Vec3(0, place));
    on_row_placed.Run(*row, slot, index);
}

// The row under the finger stays, or the drag would end with it.
void RowContainer::Cull(Node& row, float center) const {
    // The extra item size keeps a row shown until it is well past the edge: a view of 400 with
    // items of 100 shows rows less than 300 from its middle.
    const float reach = Along(Vec3(m_panel->LocalRect().Size())) / 2 + item_size;
    const Node* pressed = Input::CurrentTouch().pressed;
    row.SetActive(std::abs(Along(row.LocalPosition()) - center) < reach || (pressed && pressed->IsWithin(&row)));
}
