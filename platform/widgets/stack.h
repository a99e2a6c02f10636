// Rows, columns and grids:
//
//     grp_rewards  Stack step=156,0                           a row, centred on its node
//     grp_menu     Stack step=0,-96 pivot=Top                 a column whose first child stands on the node
//     grp_bag      Stack step=156,-156 columns=5 pivot=TopLeft
//     grp_price    Stack gap=12,0                             a row of children as wide as each is
#pragma once

#include "platform/widgets/widget.h"

// Sets the shown children of its node side by side, in every frame. It moves them only along the axes that it uses.
class Stack : public Component {
public:
    COMPONENT(Stack, Component);

    // Does so at once, for whoever measures the result or scrolls to it.
    void Arrange();

    // From one child's node to the next one's.
    Vec2 FIELD(step);
    // In a grid, how many stand in a row; the step's y then leads to the next row.
    int FIELD(columns);
    // In place of a step: the room between two children, rightward or downward. A child counts with its own widget,
    // or else with all that it shows, and without its scale.
    Vec2 FIELD(gap);
    // The point of the whole that lies on the node.
    Pivot FIELD_DEFAULT(pivot, Pivot::Center);

private:
    void OnCreate() override { Arrange(); }
    void OnEnable() override { Arrange(); }
    void OnLateFrame() override { Arrange(); }

    void ArrangeBySteps();
    void ArrangeByGaps();
};
