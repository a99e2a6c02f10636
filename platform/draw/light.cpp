/*
 * Lists the lights between OnEnable and OnDisable, and sums them for a layer on request.
 */
#include "platform/draw/light.h"

#include <optional>
#include <vector>

REGISTER_COMPONENT(Light);

namespace {

std::vector<const Light*> live;

}  // namespace

Color Light::On(int layer) {
    std::optional<Color> sum;
    for (const Light* light : live) {
        if (light->layers.Has(layer)) sum = sum.value_or(Color::Black()) + light->color * light->intensity;
    }
    // The sum stays unset when no light matches, which tells darkness from the lack of lights.
    return sum.value_or(Color::White()).WithAlpha(1);
}

void Light::OnEnable() {
    live.push_back(this);
}

void Light::OnDisable() {
    std::erase(live, this);
}
