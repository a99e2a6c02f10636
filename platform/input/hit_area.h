// The places where nodes take touches.
#pragma once

#include <optional>
#include <vector>

#include "platform/math/rect.h"
#include "platform/scene/component.h"

class Camera;
struct View;

// An area in its node's plane. Of all areas under a pointer only the foremost gets the event. One that is disabled,
// stands under a disabled drawing panel or is clipped away lets touches through.
class HitArea : public Component {
public:
    COMPONENT(HitArea, Component);

    struct Hit {
        Ref<Node> node;
        Ref<Camera> camera;
    };

    // What a touch at a point of the screen would hit; none for empty space.
    static Hit Foremost(Vec2 screen_point);

    // Whether it holds a point of its node's space.
    virtual bool Contains(Vec2 point) const = 0;

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static Node* ForemostFor(const Camera& camera, Vec2 screen_point);

    // Where in the world a line of sight meets it.
    std::optional<Vec3> Meet(Vec3 eye, Vec3 direction) const;

    // Its place in the list of the live ones.
    size_t m_place = 0;
};

// A rectangle. Without a size of its own it follows the widget or panel on its node.
class HitBox : public HitArea {
public:
    COMPONENT(HitBox, HitArea);

    // In its node's space.
    Rect Area() const;
    bool Contains(Vec2 point) const override;

    Vec2 FIELD(offset);
    Vec2 FIELD(size);
};

// Any outline that does not cross itself, such as a tile's.
class HitPolygon : public HitArea {
public:
    COMPONENT(HitPolygon, HitArea);

    bool Contains(Vec2 point) const override;

    std::vector<Vec2> FIELD(corners);
};
