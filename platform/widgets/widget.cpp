/*
 * Keeps a widget's size, colour and depth, and builds its mesh on demand. A changed value marks
 * the widget stale and tells its panel so; a new depth, parent or enabled state makes the panel
 * regroup instead or as well. Join records the panel and the place in it, and Rebuild clears the
 * stale mark and fills the mesh.
 */
#include "platform/widgets/widget.h"

#include <algorithm>

#include "base/numbers.h"
#include "platform/scene/node.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(Widget);

namespace {

// Half a step of an 8-bit channel; anything less would round to 0.
constexpr float LEAST_VISIBLE_ALPHA = 0.5f / 255;

}  // namespace

// Pivots run row by row from the top left. Right is number 5: column 2 and row 1, which gives (1,
// 0.5).
Vec2 SharesOf(Pivot pivot) {
    return {NumberOf(pivot) % 3 * 0.5f, 1 - NumberOf(pivot) / 3 * 0.5f};
}

WidgetOrder WidgetOrder::Of(const Node& node) {
    WidgetOrder order;
    if (const Ref<Panel> panel = Panel::Of(node)) order.panel = panel->Order();
    if (const Ref<Widget> widget = node.GetBelow<Widget>(Among::Active)) order.depth = widget->Depth();
    for (const Node* step = &node; step; step = step->Parent()) order.path.push_back(step->SiblingIndex());
    // Collected upward, but compared from the root down. A parent's path begins its child's, so
    // the parent sorts behind.
    std::ranges::reverse(order.path);
    return order;
}

void Widget::SetSize(int width, int height) {
    // Two statements, so that a changed width doesn't keep the height from being written.
    const bool wider = Change(m_width, std::max(width, 0));
    const bool higher = Change(m_height, std::max(height, 0));
    if (wider || higher) OnResized();
}

void Widget::SetHeight(int height) {
    SetSize(m_keep_aspect ? RoundHalfEven(height * m_aspect) : m_width, height);
}

void Widget::SetKeepsAspect(bool keep) {
    m_keep_aspect = keep;
    if (keep && m_aspect == 0 && m_height > 0) m_aspect = static_cast<float>(m_width) / m_height;
}

Rect Widget::LocalRect() const {
    const Vec2 size = Size();
    const Vec2 corner = -SharesOf(m_pivot) * size;
    return {corner.x, corner.y, size.x, size.y};
}

void Widget::SetDepth(int depth) {
    // Depth changes the order and not the quads, so this asks for regrouping without a redraw.
    if (std::exchange(m_depth, depth) != depth) Regroup();
}

void Widget::SetColor(Color color) {
    Change(m_color, color.WithAlpha(1));
    SetAlpha(color.a);
}

Ref<Panel> Widget::GetPanel() const {
    return Panel::Of(GetNode());
}

void Widget::Redraw() {
    m_stale = true;
    if (Panel* panel = m_panel) panel->m_has_stale = true;
}

void Widget::OnCreate() {
    // Moves the authored colour's alpha into the widget's: 0.5 in the colour and 0.8 in the widget
    // make 0.4.
    SetColor(m_color.WithAlpha(m_color.a * Alpha()));
    SetKeepsAspect(m_keep_aspect);
}

void Widget::OnEnable() {
    Element::OnEnable();
    Regroup();
    Redraw();
}

void Widget::OnDisable() {
    Element::OnDisable();
    if (m_panel) m_panel->m_regroup = true;
}

void Widget::OnParentChanged() {
    Element::OnParentChanged();
    Regroup();
    Redraw();
}

void Widget::Occupy(Rect area) {
    const int height = RoundHalfEven(area.height);
    SetSize(RoundHalfEven(m_keep_aspect ? height * m_aspect : area.width), height);

    // Rounding errors of the anchors would otherwise move it in every frame.
    constexpr float NOTICEABLE = 0.01f;
    // How far the area's pivot point lies from the node. For an area of 100x40 that starts at (0,
    // 0), a centred pivot gives (50, 20).
    const Vec2 shift = area.Min() + area.Size() * SharesOf(m_pivot);
    if (shift.Length() < NOTICEABLE) return;
    Node& node = GetNode();
    node.SetLocalPosition(node.LocalPosition() + node.LocalRotation() * (Vec3(shift) * node.LocalScale()));
}

void Widget::Join(Panel& panel, size_t place) {
    m_place = place;
    if (std::exchange(m_panel, &panel).Get() != &panel) m_stale = true;
}

// Tells the panel that listed it, and the one that it belongs to now.
void Widget::Regroup() {
    if (!IsLive()) return;
    for (const Ref<Panel> panel : {m_panel, GetPanel()}) {
        if (panel) panel->m_regroup = true;
    }
}

void Widget::Rebuild(const View& view, std::span<const ClipRegion> clips) {
    // Cleared before building, so a redraw that is asked for meanwhile isn't lost.
    m_stale = false;
    m_mesh.Clear();
    // Even an unseen widget reads its placement, or it would not hear of the next move.
    MeshBuilder builder(m_mesh, view, GetNode().ToWorld(), clips);
    builder.SetFinish({m_look});
    const float alpha = FinalAlpha();
    if (alpha >= LEAST_VISIBLE_ALPHA) Build(builder, m_color.WithAlpha(alpha));
}
