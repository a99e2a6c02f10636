#include "platform/widgets/glyph_painter.h"

#include <algorithm>
#include <cmath>

namespace {

// Larger text is stretched from pictures of this size.
constexpr float MAX_GLYPH_PIXELS = 256;
// A glyph is drawn for this many places between two pixels, so that letters keep their spacing.
constexpr float PEN_STEPS = 4;

float RoundToSteps(float value, float steps) {
    return std::round(value * steps) / steps;
}

}  // namespace

GlyphPainter::GlyphPainter(const Font& font, bool bold, float font_size, MeshBuilder& builder, bool is_zooming)
    : m_font(font), m_bold(bold), m_builder(builder) {
    const float wanted = font_size * builder.PixelsPerUnit();
    const float rounded = is_zooming ? std::exp2(std::ceil(std::log2(wanted))) : RoundToSteps(wanted, 16);
    m_glyph_size = std::clamp(rounded, 1.0f, MAX_GLYPH_PIXELS);
    m_units_per_pixel = Vec2(1, 1) * (font_size / m_glyph_size);

    const std::optional<PixelGrid> grid = builder.Grid();
    if (!grid || is_zooming || rounded != m_glyph_size || !font.IsDynamic()) return;
    if (std::abs(std::abs(grid->step.x / grid->step.y) - 1) > 0.001f) return;
    m_grid = grid;
    m_units_per_pixel = {1 / std::abs(grid->step.x), 1 / std::abs(grid->step.y)};
}

void GlyphPainter::Add(char32_t code, Vec2 pen, float spread, Color color) {
    GlyphStyle style{m_glyph_size, 0, RoundToSteps(std::min(spread / m_units_per_pixel.x, m_glyph_size), 8)};
    if (m_grid) style.shift = SnapToPixel(pen);
    const Glyph glyph = m_font.Find(code, m_bold, style);
    if (!glyph.texture) return;
    const Rect area =
        Rect::FromCorners(pen + glyph.area.Min() * m_units_per_pixel, pen + glyph.area.Max() * m_units_per_pixel);
    m_builder.Add(QuadOf(area, glyph.uv, color), glyph.texture);
}

// Moves the pen onto a whole pixel, and gives the fraction by which the glyph must make up for it.
float GlyphPainter::SnapToPixel(Vec2& pen) const {
    const auto [origin, step] = *m_grid;
    const Vec2 pixel = origin + pen * step;
    const float x = RoundToSteps(pixel.x, step.x > 0 ? PEN_STEPS : 1);
    pen = {(std::floor(x) - origin.x) / step.x, (std::round(pixel.y) - origin.y) / step.y};
    return x - std::floor(x);
}
