// The boot sequence.
#pragma once

#include "platform/scene/component.h"

class Root;

// The first thing that runs. It prepares the device and the interface, opens the managers of the boot scene in their
// order, chooses the language and enters the intro. It has no fall-back: the scene must hold all that it names.
class BootStrap : public Component {
public:
    COMPONENT(BootStrap, Component);

    // The developer's scene that it enters in place of the intro, if any.
    std::string tool_scene;

private:
    void OnStart() override;
    void FitInterface() const;

    Ref<Root> FIELD(m_interface_root);
};
