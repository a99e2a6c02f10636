// Small components that keep their node in step with another, or out of step with its parent.
#pragma once

#include "platform/scene/node.h"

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

    Ref<Node> FIELD(m_target_tf);
    bool FIELD(m_b_use_only_position);

private:
    void OnFrame() override;
};
