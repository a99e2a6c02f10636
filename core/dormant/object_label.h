// A name tag for something on the screen.
#pragma once

#include "platform/scene/node.h"

class Camera;

// Puts its node at the viewport point where a camera shows a target, as a name tag needs it.
class ObjectLabel : public Component {
public:
    COMPONENT(ObjectLabel, Component);

    Ref<Node> FIELD(target);
    Vec3 FIELD_DEFAULT(offset, Vec3(0, 1, 0));
    // It stays this share away from the edges, also when the target is out of sight.
    bool FIELD_DEFAULT(clampToScreen, true);
    float FIELD_DEFAULT(clampBorderSize, 0.05f);
    // The main camera also takes over when the other one is hidden.
    bool FIELD_DEFAULT(useMainCamera, true);
    Ref<Camera> FIELD(cameraToUse);

private:
    void OnStart() override;
    void OnFrame() override;
    Vec3 ClampedViewportPoint(Vec3 world) const;

    Ref<Camera> cam;
    // The node of the first camera, also after another has taken over.
    Ref<Node> camTransform;
};
