// The scale with which a control answers a press.
#pragma once

#include "platform/input/input_listener.h"
#include "platform/routine/routine.h"
#include "platform/tween/ease.h"

// Scales a node while its own node is pressed, on real time. A short tap still plays the whole motion. Beside a
// disabled button it does nothing.
class PressScale : public Component, public InputListener {
public:
    COMPONENT(PressScale, Component);

    // Its own node, unless another is named.
    Ref<Node> FIELD(target);
    // Multiplies the scale that the target has at rest.
    Vec3 FIELD_DEFAULT(pressed, Vec3::All(1.05f));
    float FIELD_DEFAULT(duration, 0.2f);
    Ease FIELD_DEFAULT(ease, Ease::SineInOut);

private:
    // A copy that is made during a press is not pressed itself.
    void OnCreate() override { Show(0); }
    void OnPress() override;
    void OnRelease() override { m_pressed_down = false; }
    void OnDisable() override;

    Node& Target() const { return target ? *target : GetNode(); }
    Routine FollowPress();
    Routine MoveTo(float share);
    void Show(float share);

    Vec3 FIELD(m_rest_scale);
    // From 0 at rest to 1 when fully pressed.
    float FIELD(m_share);
    bool m_pressed_down = false;
    RoutineHandle m_moving;
};
