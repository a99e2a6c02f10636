// Flat pictures on things that turn in space:
//
//     cha_knight
//       paper  Paper SortingGroup
#pragma once

#include "platform/scene/component.h"

// Keeps its node parallel to the screen of a level camera, however the parent is turned or mirrored. What is drawn on
// it looks to the right; it flips when the parent's z axis, its "forward", points to the left. It owns the node's
// rotation and scale.
class Paper : public Component {
public:
    COMPONENT(Paper, Component);

    // Whether it narrows to a third as forward turns into the depth.
    bool FIELD_DEFAULT(narrows, true);

private:
    void OnEnable() override { Straighten(); }
    void OnLateFrame() override { Straighten(); }

    void Straighten();
};
