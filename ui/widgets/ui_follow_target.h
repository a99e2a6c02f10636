// Interface widgets that stay over something in the world.
#pragma once

#include "platform/math/vector.h"
#include "platform/scene/component.h"

// Keeps the widget on its node over a target, at an offset that grows as the game's camera zooms in.
class UIFollowTarget : public Component {
public:
    COMPONENT(UIFollowTarget, Component);

    void SetVisible(bool visible);

    Ref<Node> FIELD(m_target);
    // In units, at the camera's base size.
    Vec3 FIELD_DEFAULT(m_offset, Vec3(0, 260, 0));
    float FIELD_DEFAULT(m_base_game_camera_size, 3.32f);
    // Units upward for each unit of the target's depth.
    float FIELD(m_ref_z_value);
    // The widget fades out while the target is off the screen.
    bool FIELD_DEFAULT(disableIfInvisible, true);

private:
    void OnStart() override;
    void OnEnable() override { Follow(); }
    void OnLateFrame() override { Follow(); }
    void Follow();

    bool m_b_is_visable = false;
};
