/*
 * Keeps one name per layer and finds a number by linear search, the lowest layer winning if two
 * share a name.
 */
#include "platform/scene/layers.h"

#include <algorithm>
#include <array>
#include <string>

namespace Layers {
namespace {

std::array<std::string, COUNT>& Names() {
    static std::array<std::string, COUNT> names = [] {
        std::array<std::string, COUNT> given;
        given[DEFAULT] = "Default";
        given[UI] = "UI";
        return given;
    }();
    return names;
}

}  // namespace

void SetName(int layer, std::string_view name) {
    // A layer outside 0 to 31 makes at() throw.
    Names().at(layer) = name;
}

int Find(std::string_view name) {
    const auto found = std::ranges::find(Names(), name);
    // Unnamed layers hold empty strings, so an empty name must not match one.
    return name.empty() || found == Names().end() ? NONE : static_cast<int>(found - Names().begin());
}

}  // namespace Layers
