// Where the windows of the hub and its editors stand. A bar runs along the top; the main window stands on the left,
// and below it come the characters of the battle and the console.
#pragma once

#include <cmath>

#include "platform/debug/gui.h"

namespace HubLayout {

constexpr float MARGIN = 20;
constexpr float GAP = 4;
constexpr float BAR_HEIGHT = 31;
constexpr float TOP = 40;
constexpr float EDITORS_WIDTH = 130;
constexpr float SLIDER_WIDTH = 200;
constexpr float CONSOLE_SHARE = 0.2f;

inline Gui::Area Editors() {
    return {0, 0, EDITORS_WIDTH, BAR_HEIGHT};
}

inline Gui::Area Tabs() {
    return {EDITORS_WIDTH, 0, Gui::Screen().x - EDITORS_WIDTH - SLIDER_WIDTH, 0};
}

inline Gui::Area WidthSlider() {
    return {Gui::Screen().x - SLIDER_WIDTH, 0, SLIDER_WIDTH, BAR_HEIGHT};
}

inline Gui::Area Log() {
    return {0, Gui::Screen().y * (1 - CONSOLE_SHARE), Gui::Screen().x, Gui::Screen().y * CONSOLE_SHARE};
}

inline Gui::Area Characters() {
    return {0, Log().y - BAR_HEIGHT, Gui::Screen().x, BAR_HEIGHT};
}

// The main window is a tenth of the screen wider than the hub's setting.
inline Gui::Area Main(float width_share) {
    return {MARGIN, TOP, Gui::Screen().x * (width_share + 0.1f), Characters().y - TOP - GAP};
}

// One of the windows that share the top of the screen beside it.
inline Gui::Area BesideMain(float width_share, int index, int count, float height) {
    const float left = Main(width_share).x + Main(width_share).width + GAP;
    const float width = std::floor((Gui::Screen().x - left) / count);
    return {left + index * width, TOP, width, height};
}

}  // namespace HubLayout
