// Hides an object after a time.
#pragma once

#include "platform/routine/routine.h"
#include "platform/scene/component.h"

// Switches its object off some seconds of game time after each time that it was switched on.
class DeActivate : public Component {
public:
    COMPONENT(DeActivate, Component);

    float FIELD(m_f_duration);

private:
    void OnEnable() override { Start(*this, CoDeActivate()); }
    void OnDisable() override { StopRoutines(*this); }

    Routine CoDeActivate();
};
