// Widgets that stay over something in the world.
#pragma once

#include "platform/math/vector.h"
#include "platform/scene/component.h"
#include "platform/scene/ref.h"

class Camera;

namespace Kiln {

// Keeps its node where a camera shows a target, and hides the node's widget while the target is off the screen.
class UIFollowTarget : public Component {
public:
    COMPONENT(UIFollowTarget, Component);

    // Goes to a target at once. The offset is in units; its height shrinks as the camera draws back.
    void Follow(Node* target, Vec3 offset);
    void SetVisible(bool visible);

    bool FIELD_DEFAULT(disableIfInvisible, true);
    // The camera size at which the offset counts as it is.
    float FIELD_DEFAULT(m_base_game_camera_size, 3.32f);
    // Units of height for each unit of the target's depth.
    float FIELD(m_ref_z_value);

private:
    void OnEnable() override { Reposition(); }
    void OnLateFrame() override { Reposition(); }
    void Reposition();

    Ref<Node> FIELD(m_target);
    Vec3 FIELD_DEFAULT(m_offset, Vec3(0, 260, 0));
    Ref<Camera> m_game_camera;
    Ref<Camera> m_ui_camera;
};

}  // namespace Kiln
