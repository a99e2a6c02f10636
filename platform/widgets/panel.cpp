/*
 * Builds the one mesh that holds the quads of a panel's widgets, redoing only what is out of date.
 * MeshFor drives this in a fixed order: it gathers and sorts the widgets if the grouping has
 * changed, then compares the view and clip regions with those of the last build, then rebuilds.
 * Two counters shared by all panels announce a change with a single increment. Each panel keeps
 * the values it last caught up with and compares them when its mesh is next asked for.
 */
#include "platform/widgets/panel.h"

#include <algorithm>

#include "platform/scene/node.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/widget.h"

REGISTER_COMPONENT(Panel);

namespace {

// Counts up when a panel comes or goes, and so takes widgets from another or leaves them to it.
uint64_t grouping = 1;
// Counts up when all widgets must be placed anew. Both counters start at 1 and a panel's copies at
// 0, so a new panel counts as out of date.
uint64_t revision = 1;

}  // namespace

Ref<Panel> Panel::Of(const Node& node) {
    return node.GetAbove<Panel>();
}

void Panel::RedrawAll() {
    ++revision;
}

DrawOrder Panel::Order() const {
    return {.queue = m_ground ? DrawOrder::GROUND_QUEUE : DrawOrder::CLEAR_QUEUE,
            .sorting_order = m_uses_sorting_order ? m_sorting_order : 0,
            .depth = static_cast<float>(m_depth),
            .tie = -Serial()};
}

void Panel::SetBaseRegion(Vec2 center, Vec2 size) {
    m_center = center;
    m_size = size;
}

void Panel::SetClipOffset(Vec2 offset) {
    // The new offset is stored before the comparison, so the handlers already read it.
    if (std::exchange(m_offset, offset) != offset) clip_moved.Run();
}

Rect Panel::LocalRect() const {
    return m_clips ? FinalRegion() : Bounds::OfView(GetCamera(), GetNode());
}

bool Panel::Shows(Vec3 world_point) const {
    for (const Panel* panel = this; panel; panel = panel->Outer()) {
        if (!panel->m_clips) continue;
        // Each region is in its own panel's space, so the point is converted anew at every step
        // outward.
        if (!panel->FinalRegion().Contains(panel->GetNode().ToLocal().Point(world_point).XY())) return false;
    }
    return true;
}

const Mesh& Panel::MeshFor(const View& view) {
    if (m_regroup || m_grouping != grouping) Regroup();
    // Must come after Regroup and before Rebuild, which reads the view and clip regions stored
    // here. It runs even when stale widgets already force a rebuild.
    const bool all = TakeSurroundings(view);
    if (all || m_has_stale) Rebuild(all);
    return m_mesh;
}

void Panel::OnWake() {
    ++grouping;
}

void Panel::OnEnable() {
    Element::OnEnable();
    Offer(GetNode());
}

void Panel::OnDisable() {
    Element::OnDisable();
    Withdraw();
    ++grouping;
}

void Panel::OnDestroy() {
    Element::OnDestroy();
    ++grouping;
}

void Panel::Occupy(Rect area) {
    // Rounding errors of the anchors would otherwise have the whole panel placed anew in every frame.
    constexpr float NOTICEABLE = 0.01f;
    // The area is where the final region should lie, so the offset is taken off first: a centre at
    // 50 with an offset of 20 gives a base centre of 30.
    const Vec2 center = area.Center() - m_offset;
    if ((center - m_center).Length() + (area.Size() - m_size).Length() > NOTICEABLE) SetBaseRegion(center, area.Size());
}

Ref<Panel> Panel::Outer() const {
    const Ref<Node> parent = GetNode().Parent();
    return parent ? Of(*parent) : nullptr;
}

// Notes all outside its widgets that their quads depend on. True when some of it has changed.
bool Panel::TakeSurroundings(const View& view) {
    // Static so that its memory is reused; another panel may have filled it last, hence the clear.
    static std::vector<ClipRegion> regions;
    regions.clear();
    for (const Panel* panel = this; panel; panel = panel->Outer()) {
        if (panel->m_clips) regions.push_back({panel->GetNode().ToLocal(), panel->FinalRegion(), panel->m_softness});
    }
    if (view == m_view && regions == m_clip_regions && revision == m_revision) return false;
    m_view = view;
    m_clip_regions = regions;
    m_revision = revision;
    return true;
}

void Panel::Regroup() {
    m_widgets.clear();
    // A widget reports to one panel only, so a second one on the same node gets none.
    if (Of(GetNode()).Get() == this) GatherWidgets(GetNode());
    std::ranges::sort(m_widgets, {}, [](const Widget* widget) { return std::pair(widget->m_depth, widget->m_place); });
    m_regroup = false;
    m_grouping = grouping;
    m_has_stale = true;
}

void Panel::GatherWidgets(const Node& node) {
    for (Component* component : node.Components()) {
        if (!component->IsLive() || !component->Is(TagOf<Widget>())) continue;
        m_widgets.push_back(static_cast<Widget*>(component));
        // The widget is already in the list, so places count from 1, in tree order.
        m_widgets.back()->Join(*this, m_widgets.size());
    }
    for (const Node* child : node.Children()) {
        if (child->IsActive() && !child->Get<Panel>()) GatherWidgets(*child);
    }
}

void Panel::Rebuild(bool all) {
    m_has_stale = false;
    m_mesh.Clear();
    for (Widget* widget : m_widgets) {
        if (all || widget->m_stale) widget->Rebuild(m_view, m_clip_regions);
        // The mesh was emptied, so unchanged widgets add their kept quads again, which also keeps
        // the order from back to front.
        m_mesh.Add(widget->m_mesh);
    }
}
