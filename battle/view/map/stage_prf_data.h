// What a map's template tells of itself.
#pragma once

#include <vector>

#include "platform/widgets/sprite.h"

// Stands on the root of every map.
class StagePrfData : public Component {
public:
    COMPONENT(StagePrfData, Component);

    // The sprites that go dark behind an active skill.
    std::vector<Ref<Sprite>> FIELD(m_l_sprites);
};
