// What lies above what.
#pragma once

#include "platform/scene/component.h"

class Panel;

namespace Kiln {

// Marks a panel within another with how far above that one it lies. It comes by itself: a template only says
// `Panel depth=3`, or nothing for 1.
class KURelSortOrder : public Component {
public:
    COMPONENT(KURelSortOrder, Component);

    int FIELD_DEFAULT(m_n_rel_sort_order, 1);
};

}  // namespace Kiln

namespace Layering {

// Each panel of the history lies so far above all of the one below it.
constexpr int PANEL_STEP = 10;
constexpr int TOP_BAR_DEPTH = 70;
constexpr int PUSH_MESSAGE_DEPTH = 80;

// The layers of nodes that a blurred picture of the screen leaves out.
constexpr int LOADING_LAYER = 30;
constexpr int TOUCH_EFFECT_LAYER = 31;

// Gives a panel a depth, and the same sorting order.
void SetDepth(Panel& panel, int depth);
// Places the panels and effects below a panel by its depth.
void PlaceContents(const Panel& panel);
// Places the panels and effects on and below a node by the depth of the panel around it.
void PlaceWithinOuterPanel(Node& node);

}  // namespace Layering
