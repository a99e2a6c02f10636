// The canvas for what doesn't come in quads.
#pragma once

#include <cstdint>

#include "platform/draw/canvas.h"

namespace Canvas {

// Draws a triangle for each three indices, over what is there.
void DrawTriangles(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const CanvasTexture& texture);

}  // namespace Canvas
