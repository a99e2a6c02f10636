// A widget inside another template:
//
//     dummy_thumb_0..4  Embed widget=wdgt_thumb_basic
#pragma once

#include <string>

#include "platform/scene/component.h"

namespace Kiln {
class UiBase;
}

// Has a widget made below its node when the object around it is set up. A NODE with this node's path and the widget's
// class gives the widget.
class Embed : public Component {
public:
    COMPONENT(Embed, Component);

    // Makes the widget, shown, unless it is there.
    void Create();
    Ref<Kiln::UiBase> Embedded() const { return m_embedded; }

private:
    std::string FIELD(m_widget);
    Ref<Kiln::UiBase> m_embedded;
};
