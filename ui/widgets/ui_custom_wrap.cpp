/*
 * Shows a long list through a few row widgets that are reused as the view scrolls. Begin has to
 * run first: it notes the resting clip offset, counts the rows needed and has rows drawn whenever
 * they are placed. Refresh lays out and draws everything for a new count. Indices and distances
 * are measured along one heading, so the same code serves horizontal, vertical and inverted lists.
 */
#include "ui/widgets/ui_custom_wrap.h"

#include "base/numbers.h"
#include "platform/controls/scroll_view.h"
#include "platform/widgets/panel.h"
#include "ui/panels.h"

REGISTER_COMPONENT(UICustomWrap);

namespace {

float LengthAlong(Vec2 heading, Vec2 vector) {
    return heading.x * vector.x + heading.y * vector.y;
}

}  // namespace

void UICustomWrap::Begin() {
    m_rest_offset = scrollView()->GetPanel()->ClipOffset();
    first_pass = culls = active_rows_only = false;
    const float view = std::abs(LengthAlong(Heading(), scrollView()->GetPanel()->BaseRegion().Size()));
    // One row more than covers the view, for when both ends are cut: a view of 500 with items of
    // 120 needs 5 rows, so 6 are made.
    m_most_rows = RoundUp(view / item_size) + 1;
    on_row_placed.Add(this, [this](Node& row, int, int) {
        // Refresh moves rows about several times and draws them all once at its end, so placements
        // are ignored meanwhile.
        if (!m_is_refreshing) DrawRow(row);
    });
}

void UICustomWrap::MakeMissingRows() {
    // Rows are only ever added; DrawRow hides those that a shorter list leaves over.
    while (std::ssize(m_l_uibases) < std::min(m_n_count, m_most_rows)) {
        const Ref<UiBase> row = CreateWidget(m_row, &GetNode());
        if (!row) return;
        if (m_on_made) m_on_made(*row);
        m_l_uibases.push_back(row);
    }
}

void UICustomWrap::Refresh(size_t count, bool b_need_move_to_first) {
    const Ref<ScrollView> view = scrollView();
    const float scrolled = b_need_move_to_first ? 0 : Scrolled();
    const bool rises = Heading().x + Heading().y > 0;
    m_n_count = static_cast<int>(count);
    // The bounds follow the sign of the positions: 10 items running right or up span 0 to 9,
    // running left or down -9 to 0.
    min_index = rises ? 0 : 1 - m_n_count;
    max_index = rises ? m_n_count - 1 : 0;
    view->StopSpring();
    view->keeps_within_panel = shouldMove();
    view->no_drag_if_fits = true;
    SetShown(m_empty, count == 0);
    MakeMissingRows();

    m_is_refreshing = true;
    PlaceItself();
    ResetRows();
    // Rows start out rightward or downward.
    if (m_inverted) {
        for (Node* row : GetNode().Children()) row->SetLocalPosition(row->LocalPosition() * -1);
    }
    // Keeps the old position as far as the new list allows: 800 scrolled with an overhang of 300
    // becomes 300.
    ScrollTo(std::clamp(scrolled, 0.0f, std::max(Overhang(), 0.0f)));
    OnClipMoved();
    m_is_refreshing = false;
    for (const Ref<UiBase> row : m_l_uibases) DrawRow(row->GetNode());
}

Job<> UICustomWrap::SpringToWdgtIndex(int index) {
    const Job<> arrived;
    // The content moves against the heading: going from 100 to 240 shifts it back by 140.
    const Vec3 place = scrollView()->GetNode().LocalPosition() - Vec3(Heading() * (ScrollOf(index) - Scrolled()));
    scrollView()->SpringTo(place).Add([arrived] { arrived.Finish(); });
    return arrived;
}

void UICustomWrap::JumpToIndex(int index) {
    scrollView()->StopSpring();
    ScrollTo(ScrollOf(index));
}

int UICustomWrap::viewMinItemCount() const {
    return Truncate(ViewLength() / item_size);
}

Ref<ScrollView> UICustomWrap::scrollView() const {
    return GetNode().GetAbove<ScrollView>();
}

// With fewer items than rows, every item has its row for good.
void UICustomWrap::OnClipMoved() {
    if (m_n_count >= m_most_rows) Recycle();
}

void UICustomWrap::DrawRow(Node& row) const {
    const int index = IndexOf(row);
    row.SetActive(index >= 0 && index < m_n_count);
    if (row.IsActiveSelf()) m_draw(*row.Get<UiBase>(), index);
}

Ref<UiBase> UICustomWrap::RowAt(int index) const {
    for (const Ref<UiBase> row : m_l_uibases) {
        if (row->GetNode().IsActiveSelf() && IndexOf(row->GetNode()) == index) return row;
    }
    return nullptr;
}

int UICustomWrap::IndexOf(const Node& row) const {
    // Rounding absorbs small drift: a row 240.3 along the heading with items of 120 has index 2.
    return RoundHalfEven(LengthAlong(Heading(), row.LocalPosition().XY()) / item_size);
}

Vec2 UICustomWrap::Heading() const {
    return (scrollView()->movement == Movement::Horizontal ? Vec2(1, 0) : Vec2(0, -1)) * (m_inverted ? -1 : 1);
}

// Less its soft edges, of which items at rest keep clear.
float UICustomWrap::ViewLength() const {
    const Ref<Panel> panel = scrollView()->GetPanel();
    return std::abs(LengthAlong(Heading(), panel->BaseRegion().Size() - panel->Softness() * 2));
}

float UICustomWrap::Scrolled() const {
    return LengthAlong(Heading(), scrollView()->GetPanel()->ClipOffset() - m_rest_offset);
}

float UICustomWrap::ScrollOf(int index) const {
    // Items near the end can't reach the front: with an overhang of 500, item 6 at 720 stops at
    // 500.
    return std::clamp(static_cast<float>(index) * item_size, 0.0f, std::max(Overhang(), 0.0f));
}

void UICustomWrap::ScrollTo(float distance) const {
    scrollView()->MoveBy(Heading() * (Scrolled() - distance));
}

void UICustomWrap::PlaceItself() const {
    // Positions count from the first item's centre, hence the item size taken off below: in a view
    // of 600 with items of 120, it lies 240 before the middle.
    const float span = m_centers_few && !shouldMove() ? m_n_count * item_size : ViewLength();
    const Vec2 middle = scrollView()->GetPanel()->BaseRegion().Center() + m_rest_offset;
    const Vec3 place = GetNode().LocalPosition();
    const float way = LengthAlong(Heading(), middle - place.XY()) - (span - item_size) / 2;
    GetNode().SetLocalPosition(place + Vec3(Heading() * way));
}
