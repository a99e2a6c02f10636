// The screen: a window, or without a display a picture that is only drawn when somebody looks.
#pragma once

#include <filesystem>

#include "platform/draw/image.h"

namespace Display {

// Whether the process was started with a desktop on which a window could be shown.
bool IsAvailable();

// Whether drawing yields pixels. Without a display it doesn't, and a frame costs no more than its cameras' hooks.
bool DrawsPixels();
// Says that somebody will look, so that what is drawn into render textures from now on is really there. It lasts until
// the layer closes.
void WantPixels();

// The screen as it stands now. The cameras draw for it once more, with their hooks.
Image Capture();
// Writes that picture as a PNG file. A failure is logged.
bool SaveScreenshot(const std::filesystem::path& file);

// For cameras: sends drawing to an area of the screen.
void Aim(PixelRect area);

}  // namespace Display
