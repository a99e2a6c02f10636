// Turns SVG into pixels, through librsvg.
#pragma once

#include <string>

#include "platform/draw/image.h"

// Draws a whole document so that it fills a size. Raises a ContentError.
Image RenderSvg(const std::string& document, int width, int height);
