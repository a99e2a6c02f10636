#include "platform/widgets/label.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/clock.h"

REGISTER_COMPONENT(Label);

namespace {

// Larger text is stretched from pictures of this size.
constexpr float MAX_GLYPH_PIXELS = 256;
// A glyph is drawn for this many places between two pixels, so that letters keep their spacing.
constexpr float PEN_STEPS = 4;

float RoundToSteps(float value, float steps) {
    return std::round(value * steps) / steps;
}

}  // namespace

// Puts glyphs into a mesh. Upright text that keeps its size gets pictures that lie pixel for pixel on the target.
class Label::Painter {
public:
    Painter(const Label& label, MeshBuilder& builder, bool is_zooming) : m_label(label), m_builder(builder) {
        const float wanted = label.Layout().FontSize() * builder.PixelsPerUnit();
        // A zooming label would otherwise have all its glyphs drawn anew in every frame.
        const float rounded = is_zooming ? std::exp2(std::ceil(std::log2(wanted))) : RoundToSteps(wanted, 16);
        m_glyph_size = std::clamp(rounded, 1.0f, MAX_GLYPH_PIXELS);
        m_units_per_pixel = Vec2(1, 1) * (label.Layout().FontSize() / m_glyph_size);

        const std::optional<PixelGrid> grid = builder.Grid();
        if (!grid || is_zooming || rounded != m_glyph_size || !label.m_font->IsDynamic()) return;
        if (std::abs(std::abs(grid->step.x / grid->step.y) - 1) > 0.001f) return;
        m_grid = grid;
        m_units_per_pixel = {1 / std::abs(grid->step.x), 1 / std::abs(grid->step.y)};
    }

    // Adds every character, with its strokes grown by so many units.
    void AddText(float spread, auto color_of) {
        const std::vector<TextRow>& rows = m_label.Layout().Rows();
        const float drop = m_label.Layout().FontSize() * TextLayout::BASE_LINE_DROP;
        int count = 0;
        for (size_t row = 0; row < rows.size(); ++row) {
            const Vec2 start = m_label.RowStart(row) - Vec2(0, drop);
            for (const PlacedCharacter& placed : rows[row].characters) {
                if (count++ == m_label.m_drawn_count) return;
                AddCharacter(placed.character.code, start + Vec2(placed.x, 0), spread, color_of(placed.character));
            }
        }
    }

private:
    void AddCharacter(char32_t code, Vec2 pen, float spread, Color color) {
        GlyphStyle style{m_glyph_size, 0, RoundToSteps(std::min(spread / m_units_per_pixel.x, m_glyph_size), 8)};
        if (m_grid) style.shift = SnapToPixel(pen);
        const Glyph glyph = m_label.m_font->Find(code, m_label.m_bold, style);
        if (!glyph.texture) return;
        const Rect area =
            Rect::FromCorners(pen + glyph.area.Min() * m_units_per_pixel, pen + glyph.area.Max() * m_units_per_pixel);
        m_builder.Add(QuadOf(area, glyph.uv, color), glyph.texture);
    }

    // Moves the pen onto a whole pixel, and gives the fraction by which the glyph must make up for it.
    float SnapToPixel(Vec2& pen) const {
        const auto [origin, step] = *m_grid;
        const Vec2 pixel = origin + pen * step;
        const float x = RoundToSteps(pixel.x, step.x > 0 ? PEN_STEPS : 1);
        pen = {(std::floor(x) - origin.x) / step.x, (std::round(pixel.y) - origin.y) / step.y};
        return x - std::floor(x);
    }

    const Label& m_label;
    MeshBuilder& m_builder;
    float m_glyph_size = 0;
    Vec2 m_units_per_pixel;
    std::optional<PixelGrid> m_grid;
};

void Label::SetText(std::string_view text) {
    if (text != m_text) ChangeLayout(m_text, std::string(text));
}

std::string_view Label::ShownText() const {
    return std::string_view(m_text).substr(0, Layout().CutOffset());
}

bool Label::IsCut() const {
    if (HasBox()) return Layout().CutOffset() < m_text.size();
    return m_overflow == Overflow::Shrink && m_max_width > 0 && Layout().Width() > m_max_width;
}

int Label::CharacterCount() const {
    size_t count = 0;
    for (const TextRow& row : Layout().Rows()) count += row.characters.size();
    return static_cast<int>(count);
}

void Label::SetOverflow(Overflow overflow) {
    // A side that was never given a length keeps the one that it has grown to.
    if (overflow == Overflow::Clamp && Widget::Size().x == 0) SetWidth(Width());
    if (overflow == Overflow::Clamp && Widget::Size().y == 0) SetHeight(Height());
    ChangeLayout(m_overflow, overflow);
}

Vec2 Label::Size() const {
    return HasBox() ? Widget::Size() : TextSize();
}

Vec2 Label::TextSize() const {
    return {std::ceil(Layout().Width()), std::ceil(Layout().Height())};
}

Vec2 Label::GapBefore(size_t offset) const {
    const std::vector<TextRow>& rows = Layout().Rows();
    if (rows.empty()) return {};
    size_t row = rows.size() - 1;
    while (row > 0 && rows[row].offset > offset) --row;
    for (const PlacedCharacter& placed : rows[row].characters) {
        if (placed.character.offset >= offset) return RowStart(row) + Vec2(placed.x, 0);
    }
    return RowStart(row) + Vec2(rows[row].width, 0);
}

void Label::OnCreate() {
    if (m_overflow == Overflow::Clamp && Widget::Size() == Vec2()) m_overflow = Overflow::Grow;
    Widget::OnCreate();
}

void Label::Build(MeshBuilder& builder, Color color) {
    const float pixels_per_unit = builder.PixelsPerUnit();
    if (!m_font || !(m_font_size * pixels_per_unit > 0)) return;
    const bool is_zooming = IsZooming(pixels_per_unit);
    if (is_zooming) Redraw();

    Painter painter(*this, builder, is_zooming);
    if (m_outline > 0 && m_font->IsDynamic()) {
        painter.AddText(m_outline, [&](const MarkedCharacter& character) {
            return m_outline_color.WithAlpha(m_outline_color.a * color.a * character.color.a);
        });
    }
    painter.AddText(0, [&](const MarkedCharacter& character) {
        return character.color * (character.is_tinted ? color : Color::White().WithAlpha(color.a));
    });
}

const TextLayout& Label::Layout() const {
    if (std::exchange(m_layout_revision, Font::Revision()) == Font::Revision()) return m_layout;
    m_layout = {};
    if (m_font) LayOut();
    return m_layout;
}

void Label::LayOut() const {
    const std::vector<MarkedCharacter> text = m_markup ? Markup::Read(m_text) : Markup::ReadPlain(m_text);
    TextStyle style = Style();
    m_layout = TextLayout(text, *m_font, style);
    while (m_overflow == Overflow::Shrink && style.size > m_least_font_size && (IsCut() || m_layout.BreaksAWord())) {
        --style.size;
        m_layout = TextLayout(text, *m_font, style);
    }
}

bool Label::HasBox() const {
    return m_overflow == Overflow::Clamp || (m_overflow == Overflow::Shrink && Widget::Size().x > 0);
}

TextStyle Label::Style() const {
    TextStyle style{static_cast<float>(std::max(m_font_size, 0)), m_bold, m_letter_spacing, m_row_spacing};
    const Vec2 box = Widget::Size();
    if (HasBox()) {
        style.max_width = box.x;
        style.max_height = box.y;
    } else if (m_overflow == Overflow::Wrap && (m_max_width > 0 || box.x > 0)) {
        style.max_width = m_max_width > 0 ? m_max_width : box.x;
    }
    return style;
}

// The left end of a row, at its middle.
Vec2 Label::RowStart(size_t row) const {
    const TextLayout& layout = Layout();
    const Rect box = LocalRect();
    const Vec2 pivot = SharesOf(GetPivot());
    const float share =
        m_align == Alignment::ByPivot ? pivot.x : (NumberOf(m_align) - NumberOf(Alignment::Left)) / 2.0f;
    const float top = box.Top() - (box.height - layout.Height()) * (1 - pivot.y);
    return {box.x + (box.width - layout.Rows()[row].width) * share, top - layout.RowMiddle(row)};
}

// Whether its size on the target differs from that of the frame before.
bool Label::IsZooming(float pixels_per_unit) {
    const bool was_just_built = std::exchange(m_built_frame, Clock::Frame()) == Clock::Frame() - 1;
    const float before = std::exchange(m_built_scale, pixels_per_unit);
    return was_just_built && before > 0 && std::abs(pixels_per_unit - before) > before * 0.001f;
}
