// What lies above what.
#pragma once

#include "platform/scene/component.h"

class Panel;

namespace Kiln {

// Marks an inner panel with how far above its template's root it lies. It comes by itself, from the authored depth.
class KURelSortOrder : public Component {
public:
    COMPONENT(KURelSortOrder, Component);

    int FIELD(m_n_rel_sort_order);
};

}  // namespace Kiln

namespace Layering {

// Each panel of the history lies so far above all of the one below it.
constexpr int PANEL_STEP = 10;
constexpr int TOP_BAR_DEPTH = 70;
constexpr int PUSH_MESSAGE_DEPTH = 80;

// Gives a panel a depth, and the same sorting order.
void SetDepth(Panel& panel, int depth);
// Places the panels and effects below a panel by its depth.
void PlaceContents(const Panel& panel);
// Places the panels and effects on and below a node by the depth of the panel around it.
void PlaceWithinOuterPanel(Node& node);

}  // namespace Layering
