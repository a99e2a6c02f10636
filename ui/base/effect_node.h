// What panels and widgets know of the effect nodes in their trees.
#pragma once

#include "platform/scene/component.h"

namespace Kiln {

// A node that fetches an effect and shows it. The object around it calls these by itself.
class EffectNode : public Component {
public:
    COMPONENT(EffectNode, Component);

    // The panel that it stands in has this sorting order now.
    virtual void SetSortOrder(int panel_sort_order) = 0;
    // Gives its effect back to the pool; and also lets go of the effect's assets.
    virtual void DespawnEffect() = 0;
    virtual void UnloadEffect() = 0;
};

}  // namespace Kiln
