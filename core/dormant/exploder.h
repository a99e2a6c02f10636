// Things that fly apart.
#pragma once

#include <vector>

#include "platform/scene/node.h"

// Throws its children away from a point each time it is shown, and puts them back when it is hidden. They fall freely
// and hit nothing.
class Exploder : public Component {
public:
    COMPONENT(Exploder, Component);

    // In the world.
    Vec3 FIELD(m_explosion_pos);
    // The force that pushes a chunk for one fixed step. It fades to nothing at the radius, unless that is 0.
    float FIELD(m_f_explosion_power);
    float FIELD(m_f_explosion_radius);

private:
    struct Chunk {
        Ref<Node> m_tf_chunk;
        Vec3 m_org_local_pos;
        Vec3 m_velocity = {};
    };

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;

    std::vector<Chunk> m_l_chunks;
};
