// The pictures of the characters that labels have shown lately, on a few shared textures.
#pragma once

#include "platform/draw/texture.h"
#include "platform/math/rect.h"
#include "platform/widgets/typeface.h"

// A character's picture on a texture; without a texture it shows nothing.
struct Glyph {
    Texture* texture = nullptr;
    Rect uv;
    // Where it lies, seen from the pen on the base line.
    Rect area;
};

namespace GlyphCache {

// The character in a style, with its area in pixels. It is drawn when first asked for. When the textures have grown too
// many, all are dropped between two frames and the labels ask again.
Glyph Find(Typeface& typeface, char32_t character, const GlyphStyle& style);

}  // namespace GlyphCache
