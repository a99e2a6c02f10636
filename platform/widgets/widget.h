// The base of all widgets.
#pragma once

#include <span>
#include <vector>

#include "platform/draw/drawable.h"
#include "platform/draw/mesh_builder.h"
#include "platform/widgets/element.h"

class Panel;

// The point of a widget that lies on its node.
ENUM(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight);

// A pivot in shares of the width and the height, from the bottom left.
Vec2 SharesOf(Pivot pivot);

// A node's place in the order of one camera. What is greater lies in front.
struct WidgetOrder {
    // A node without a widget counts at the depth of the first one below it, or else at 0.
    static WidgetOrder Of(const Node& node);

    auto operator<=>(const WidgetOrder&) const = default;

    DrawOrder panel;
    int depth = 0;
    // The way down to the node, as places among siblings.
    std::vector<int> path;
};

// A rectangle of whole units that the nearest panel draws. By itself it shows nothing, and serves to group, fade and
// anchor others.
class Widget : public Element {
public:
    COMPONENT(Widget, Element);

    int Width() const { return static_cast<int>(Size().x); }
    int Height() const { return static_cast<int>(Size().y); }
    virtual Vec2 Size() const { return Vec2(m_width, m_height); }
    void SetSize(int width, int height);
    void SetWidth(int width) { SetSize(width, m_height); }
    // In keep-aspect mode the width follows.
    void SetHeight(int height);
    // The ratio that it keeps is the authored one, or else the present one.
    void SetKeepsAspect(bool keep);
    Pivot GetPivot() const { return m_pivot; }
    // The node stays where it is.
    void SetPivot(Pivot pivot) { Change(m_pivot, pivot); }
    Rect LocalRect() const override;

    int Depth() const { return m_depth; }
    void SetDepth(int depth);
    // The colour's alpha is the widget's.
    Color GetColor() const { return m_color.WithAlpha(Alpha()); }
    void SetColor(Color color);
    // The panel that it belongs to, or none.
    Ref<Panel> GetPanel() const;

protected:
    // Adds its quads, in the node's space. `color` is its own, with the final alpha.
    virtual void Build(MeshBuilder&, Color /*color*/) {}
    virtual void OnResized() {}

    // Writes a value that the quads depend on. False when it was the same.
    template <class Value>
    bool Change(Value& field, const Value& value) {
        if (field == value) return false;
        field = value;
        Redraw();
        return true;
    }
    void Redraw() final;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnMoved() override { Redraw(); }
    void OnParentChanged() override;

private:
    friend class Panel;

    void Occupy(Rect area) override;
    void Join(Panel& panel, size_t place);
    void Regroup();
    void Rebuild(const View& view, std::span<const ClipRegion> clips);

    int FIELD(m_width);
    int FIELD(m_height);
    int FIELD(m_depth);
    Color FIELD(m_color);
    Pivot FIELD_DEFAULT(m_pivot, Pivot::Center);
    Look FIELD(m_look);
    bool FIELD(m_keep_aspect);
    // Width divided by height.
    float FIELD(m_aspect);

    // The panel that last listed it, and its place there in tree order.
    Ref<Panel> m_panel;
    size_t m_place = 0;
    bool m_stale = true;
    Mesh m_mesh;
};
