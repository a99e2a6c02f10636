// Lights.
#pragma once

#include "platform/draw/layer_mask.h"
#include "platform/scene/component.h"

// Tints the lit materials on its layers evenly, wherever it stands. Several lights add up.
class Light : public Component {
public:
    COMPONENT(Light, Component);

    // The light that falls on a layer; white where none shines.
    static Color On(int layer);

    Color FIELD(color);
    float FIELD_DEFAULT(intensity, 1);
    LayerMask FIELD(layers);

private:
    void OnEnable() override;
    void OnDisable() override;
};
