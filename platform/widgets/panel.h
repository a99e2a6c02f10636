// Drawing panels.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/draw/drawable.h"
#include "platform/draw/mesh_builder.h"
#include "platform/widgets/element.h"

class Widget;

// Draws the widgets on and below its node, as far as the next panel, and may clip them and all panels below it. It
// keeps their quads from frame to frame and places only those anew that have changed.
class Panel : public Element, public Drawable {
public:
    COMPONENT(Panel, Element);

    // The nearest panel on or above a node.
    static Ref<Panel> Of(const Node& node);
    // Has all widgets placed anew, because something that they share has changed.
    static void RedrawAll();

    int Depth() const { return m_depth; }
    void SetDepth(int depth) { m_depth = depth; }
    int SortingOrder() const { return m_sorting_order; }
    void SetSortingOrder(int order) { m_sorting_order = order; }
    // Without this flag the sorting order counts as 0.
    void SetUsesSortingOrder(bool uses) { m_uses_sorting_order = uses; }
    DrawOrder Order() const;
    // Whether it is active, and neither it nor a panel above it is disabled.
    bool IsDrawn() const { return IsLive() && !IsVeiled(GetNode()); }

    bool Clips() const { return m_clips; }
    void SetClips(bool clips) { m_clips = clips; }
    // The clip region before the offset moves it.
    Rect BaseRegion() const { return Rect::Around(m_center, m_size); }
    void SetBaseRegion(Vec2 center, Vec2 size);
    Vec2 ClipOffset() const { return m_offset; }
    // A change raises `clip_moved`.
    void SetClipOffset(Vec2 offset);
    // How far from the edges, in units, things begin to fade.
    Vec2 Softness() const { return m_softness; }
    void SetSoftness(Vec2 softness) { m_softness = softness; }
    Rect FinalRegion() const { return BaseRegion().Moved(m_offset); }
    // The final region when it clips, else all that its camera shows.
    Rect LocalRect() const override;
    // Whether a point of the world lies inside its clip region and those of all panels above it.
    bool Shows(Vec3 world_point) const;

    DrawOrder Order(const View&) const override { return Order(); }
    void Draw(const View& view) override { MeshFor(view).Draw(); }
    // The quads of its widgets, brought up to date.
    const Mesh& MeshFor(const View& view);

    HandlerList<> FIELD(clip_moved);

private:
    friend class Widget;

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void Occupy(Rect area) override;
    bool VeilsWhenDisabled() const override { return true; }

    Ref<Panel> Outer() const;
    bool TakeSurroundings(const View& view);
    void Regroup();
    void GatherWidgets(const Node& node);
    void Rebuild(bool all);

    int FIELD(m_depth);
    int FIELD(m_sorting_order);
    bool FIELD(m_uses_sorting_order);
    // It lies behind all renderers of its camera, as a map and its tile marks do.
    bool FIELD(m_ground);
    bool FIELD(m_clips);
    Vec2 FIELD(m_center);
    Vec2 FIELD(m_size);
    Vec2 FIELD(m_offset);
    Vec2 FIELD(m_softness);

    // Its live widgets from back to front. While `m_regroup` is set some of them may be gone.
    std::vector<Widget*> m_widgets;
    bool m_regroup = true;
    bool m_has_stale = false;
    // What the mesh was built with.
    Mesh m_mesh;
    View m_view;
    std::vector<ClipRegion> m_clip_regions;
    uint64_t m_grouping = 0;
    uint64_t m_revision = 0;
};
