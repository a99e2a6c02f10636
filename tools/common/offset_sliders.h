// Three sliders over one offset.
#pragma once

#include <string>

#include "platform/debug/gui.h"

// They are captioned "NAME Offset X : " and so on.
inline void OffsetSliders(const std::string& name, Vec3& offset, float least, float most) {
    Gui::Slider(name + " Offset X : ", offset.x, least, most);
    Gui::Slider(name + " Offset Y : ", offset.y, least, most);
    Gui::Slider(name + " Offset Z : ", offset.z, least, most);
}
