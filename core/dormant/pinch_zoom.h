// Pages that two fingers make larger.
#pragma once

#include <map>

#include "platform/input/input_listener.h"

// Stands beside the ScrollDrag of a page. Once that is larger than its view, one finger also moves it sideways.
class PinchZoom : public Component, public InputListener {
public:
    COMPONENT(PinchZoom, Component);

    float FIELD_DEFAULT(most, 3);

private:
    void OnCreate() override { m_rest = GetNode().LocalPosition().x; }
    void OnPress() override;
    void OnDrag(Vec2 movement) override;
    void OnRelease() override;

    float m_rest = 0;
    // Where in the world the fingers on the page are, by their numbers.
    std::map<int, Vec3> m_fingers;
};
