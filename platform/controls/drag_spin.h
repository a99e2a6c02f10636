// Turning a figure by hand.
#pragma once

#include "platform/input/input_listener.h"

// Turns another node while its own is dragged sideways. A tap on it is still a click.
class DragSpin : public Component, public InputListener {
public:
    COMPONENT(DragSpin, Component);

    Ref<Node> FIELD(target);
    // In the space of the target's parent. About this one, the side that faces the viewer follows the finger.
    Vec3 FIELD_DEFAULT(axis, Vec3(0, 1, 0));
    float FIELD_DEFAULT(degrees_per_pixel, 0.5f);

private:
    void OnDrag(Vec2 movement) override;
};
