// The ear in the scene.
#pragma once

#include "platform/scene/component.h"

// Marks the node from which sounds are heard, as a rule a camera's. Only one hears at a time.
class SoundListener : public Component {
public:
    COMPONENT(SoundListener, Component);

    // Of the live listeners the one that was enabled last, or none.
    static Ref<SoundListener> Current();

private:
    void OnEnable() override;
    void OnDisable() override;
};
