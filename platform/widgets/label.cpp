/*
 * Lays out a label's text when something first asks about it, and paints it from that same layout,
 * so measured and drawn places agree. Setters that affect the layout only mark it stale; Layout()
 * makes it anew if it is marked or if any font has changed since. Size, cursor gaps and row
 * positions all go through Layout(), and Build() hands its rows to a Painter, which turns them
 * into glyphs.
 */
#include "platform/widgets/label.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/clock.h"
#include "platform/widgets/glyph_painter.h"

REGISTER_COMPONENT(Label);

// Lives only during one Build(), since it keeps references to the label and the mesh builder. It
// dereferences the label's font, so Build() must have ruled out a missing one first.
class Label::Painter {
public:
    Painter(const Label& label, MeshBuilder& builder, bool is_zooming)
        : m_label(label), m_glyphs(*label.m_font, label.m_bold, label.Layout().FontSize(), builder, is_zooming) {}

    // Adds every character, with its strokes grown by so many units.
    void AddText(float spread, auto color_of) {
        const std::vector<TextRow>& rows = m_label.Layout().Rows();
        const float drop = m_label.Layout().FontSize() * TextLayout::BASE_LINE_DROP;
        int count = 0;
        for (size_t row = 0; row < rows.size(); ++row) {
            const Vec2 start = m_label.RowStart(row) - Vec2(0, drop);
            for (const PlacedCharacter& placed : rows[row].characters) {
                // With a count of 3 the fourth character ends the drawing. An empty optional
                // equals no number, so then all are drawn.
                if (count++ == m_label.m_drawn_count) return;
                m_glyphs.Add(placed.character.code, start + Vec2(placed.x, 0), spread, color_of(placed.character));
            }
        }
    }

private:
    const Label& m_label;
    GlyphPainter m_glyphs;
};

void Label::SetText(std::string_view text) {
    if (text != m_text) ChangeLayout(m_text, std::string(text));
}

std::string_view Label::ShownText() const {
    return std::string_view(m_text).substr(0, Layout().CutOffset());
}

bool Label::IsCut() const {
    if (HasBox()) return Layout().CutOffset() < m_text.size();
    // A shrinking label without a box gets no width limit from Style(), so its rows don't break
    // and the overrun has to be measured here.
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
    // The mode changes last, because under Clamp Size() gives the stored box instead of the
    // measured text.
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
        // An offset inside a mark or a character of several bytes gives the gap before the next
        // character of that row.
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
    // Asks for another build, so that the first frame with a steady scale replaces the stretched
    // pictures by ones of the exact size.
    if (is_zooming) Redraw();

    Painter painter(*this, builder, is_zooming);
    // The outline goes in first so that the letters lie on top of it.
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
    // The revision is stored before LayOut() runs. LayOut() calls IsCut(), which comes back here
    // and must get the layout in progress rather than start another.
    if (std::exchange(m_layout_revision, Font::Revision()) == Font::Revision()) return m_layout;
    m_layout = {};
    if (m_font) LayOut();
    return m_layout;
}

void Label::LayOut() const {
    const std::vector<MarkedCharacter> text = m_markup ? Markup::Read(m_text) : Markup::ReadPlain(m_text);
    TextStyle style = Style();
    m_layout = TextLayout(text, *m_font, style);
    // Tries one unit less each time, so from 32 down to 18 it lays out at most 14 more times. If
    // the least size is still too big, the loop ends and IsCut() stays true.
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
    // Left gives 0, Center 0.5 and Right 1 of the free width as the space before the row.
    const float share =
        m_align == Alignment::ByPivot ? pivot.x : (NumberOf(m_align) - NumberOf(Alignment::Left)) / 2.0f;
    // With a box 100 high, text 60 high and a pivot in the middle, the text starts 20 below the
    // top of the box.
    const float top = box.Top() - (box.height - layout.Height()) * (1 - pivot.y);
    return {box.x + (box.width - layout.Rows()[row].width) * share, top - layout.RowMiddle(row)};
}

// Whether its size on the target differs from that of the frame before.
bool Label::IsZooming(float pixels_per_unit) {
    // The scales are compared only if the last build was in the frame before; a label that was
    // idle for a while counts as steady. Both exchanges come before the return, so the records are
    // kept up either way.
    const bool was_just_built = std::exchange(m_built_frame, Clock::Frame()) == Clock::Frame() - 1;
    const float before = std::exchange(m_built_scale, pixels_per_unit);
    return was_just_built && before > 0 && std::abs(pixels_per_unit - before) > before * 0.001f;
}
