// The trail of a moving figure.
#pragma once

#include <vector>

#include "platform/draw/material.h"
#include "platform/scene/node.h"

// While it plays, it leaves frozen copies of the figure below its node behind. Each ends by itself.
class MeshTrailer : public Component {
public:
    COMPONENT(MeshTrailer, Component);

    void Play() { m_b_play = true; }
    // Takes all copies away.
    void Stop();

    AssetRef<Material> FIELD(m_mat);
    // The seconds between two copies, and those that one lives.
    float FIELD(m_f_interval);
    float FIELD(m_f_alive_time);

private:
    void OnFixedStep() override;

    bool m_b_play = false;
    float m_f_update_time = 0;
    std::vector<Ref<Node>> m_l_go;
};
