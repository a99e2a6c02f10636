// Puts characters into a mesh.
#pragma once

#include <optional>

#include "platform/draw/mesh_builder.h"
#include "platform/widgets/font.h"

// Draws characters of one font and size. Upright ones that keep their size get pictures that lie pixel for pixel on the
// target.
class GlyphPainter {
public:
    // The font and the builder must outlive it. A text that is zooming would otherwise have all its glyphs drawn anew
    // in every frame.
    GlyphPainter(const Font& font, bool bold, float font_size, MeshBuilder& builder, bool is_zooming);

    // The pen stands on the base line, in the node's space. The strokes grow by `spread` units on each side.
    void Add(char32_t code, Vec2 pen, float spread, Color color);

private:
    float SnapToPixel(Vec2& pen) const;

    const Font& m_font;
    bool m_bold;
    MeshBuilder& m_builder;
    float m_glyph_size = 0;
    Vec2 m_units_per_pixel;
    std::optional<PixelGrid> m_grid;
};
