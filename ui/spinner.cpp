// A node that turns for as long as it is shown:
//
//     spr_rays  Sprite $atl_common:spark Spinner degrees_per_second=-30
#include <cmath>

#include "platform/loop/clock.h"
#include "platform/scene/node.h"

// Turns its node on real time; clockwise for a negative speed.
class Spinner : public Component {
public:
    COMPONENT(Spinner, Component);

private:
    void OnFrame() override {
        m_degrees = std::fmod(m_degrees + m_degrees_per_second * Clock::RealDelta(), 360.0f);
        GetNode().SetLocalRotation(Rotation::FromAngles({0, 0, m_degrees}));
    }

    float FIELD_DEFAULT(m_degrees_per_second, -360);
    float m_degrees = 0;
};

REGISTER_COMPONENT(Spinner);
