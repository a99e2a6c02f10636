// The screen's brightness.
#pragma once

// From 0 for dark to 1. A desktop keeps its backlight to itself, so here the value is only remembered.
namespace Brightness {

float Get();
void Set(float brightness);

}  // namespace Brightness
