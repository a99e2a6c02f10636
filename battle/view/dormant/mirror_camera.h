// Cameras that draw a mirror image.
#pragma once

#include "platform/scene/component.h"

// Mirrors what the camera on its node draws, from left to right. One-sided materials still show their fronts.
class MirrorCamera : public Component {
public:
    COMPONENT(MirrorCamera, Component);

private:
    void OnStart() override;
};
