// Small components that keep their node in step with another, or out of step with its parent.
#pragma once

#include "platform/scene/node.h"

class Camera;

namespace Kiln {

// Keeps the world rotation that its node had when the component was made.
class IgnoreParentRotation : public Component {
public:
    COMPONENT(IgnoreParentRotation, Component);

private:
    void OnCreate() override { m_origin_rot = GetNode().WorldRotation(); }
    void OnLateFrame() override { GetNode().SetWorldRotation(m_origin_rot); }

    Rotation m_origin_rot;
};

}  // namespace Kiln

// Stands where its target stands and turns as it does, for as long as there is one.
class FollowTarget : public Component {
public:
    COMPONENT(FollowTarget, Component);

    // Mirrors its node along z.
    void InverseScale() { GetNode().SetLocalScale(GetNode().LocalScale() * Vec3(1, 1, -1)); }

    Ref<Node> FIELD(m_target_tf);
    bool FIELD(m_b_use_only_position);

private:
    void OnFrame() override;
};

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
