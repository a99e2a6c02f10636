// The switch for a camera's finishing touches.
#pragma once

#include "platform/scene/component.h"

// Stands beside a camera; enabled, post-processing is on. The renderer has no shaders, so the picture stays plain.
class PostProcess : public Component {
public:
    COMPONENT(PostProcess, Component);

    bool FIELD(bloom);
    bool FIELD(motion_blur);
};
