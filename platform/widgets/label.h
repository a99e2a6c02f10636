// Widgets that show a text.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "platform/widgets/font.h"
#include "platform/widgets/text_layout.h"
#include "platform/widgets/widget.h"

// Clamp breaks rows at the label's width and drops what its height has no room for. Grow takes the size of the text.
// Wrap does so too, but breaks rows at a greatest width. Shrink clamps, but first makes the text smaller until it fits;
// without a size of its own it grows, and makes the text smaller beyond the greatest width.
ENUM(Overflow, Clamp, Grow, Wrap, Shrink);
// Where short rows stand.
ENUM(Alignment, ByPivot, Left, Center, Right);

// A text in one font and size, with the colours of markup.h. Its size is right as soon as anything has been set, also
// while it is hidden. One that is authored without a size grows.
class Label : public Widget {
public:
    COMPONENT(Label, Widget);

    const std::string& GetText() const { return m_text; }
    void SetText(std::string_view text);
    // The start of the text, as far as there is room for it.
    std::string_view ShownText() const;
    // Whether the text has no room, however small it may get.
    bool IsCut() const;
    // How many characters stand in its rows, without marks and the blanks at which rows break.
    int CharacterCount() const;
    // Draws only the first so many of those, each where it stands in the whole text. None draws all.
    void SetDrawnCount(std::optional<int> count) { Change(m_drawn_count, count); }
    // Off, brackets and backslashes are shown as they are.
    bool UsesMarkup() const { return m_markup; }
    void SetUsesMarkup(bool markup) { ChangeLayout(m_markup, markup); }

    AssetRef<Font> GetFont() const { return m_font; }
    void SetFont(AssetRef<Font> font) { ChangeLayout(m_font, font); }
    int FontSize() const { return m_font_size; }
    void SetFontSize(int size) { ChangeLayout(m_font_size, size); }
    void SetBold(bool bold) { ChangeLayout(m_bold, bold); }
    void SetLetterSpacing(float units) { ChangeLayout(m_letter_spacing, units); }
    // In units, up to the font size; 0 for none. Only dynamic fonts have one.
    void SetOutlineWidth(float units) { Change(m_outline, units); }

    Overflow GetOverflow() const { return m_overflow; }
    void SetOverflow(Overflow overflow);

    Vec2 Size() const override;
    // The room that the shown text takes.
    Vec2 TextSize() const;
    // The gap before a byte of the text, at the middle of its row, in the node's space.
    Vec2 GapBefore(size_t offset) const;

private:
    class Painter;

    template <class Value>
    void ChangeLayout(Value& field, const Value& value) {
        if (Change(field, value)) m_layout_revision = 0;
    }

    void OnCreate() override;
    void OnResized() override { m_layout_revision = 0; }
    void Build(MeshBuilder& builder, Color color) override;

    const TextLayout& Layout() const;
    void LayOut() const;
    TextStyle Style() const;
    bool HasBox() const;
    Vec2 RowStart(size_t row) const;
    bool IsZooming(float pixels_per_unit);

    std::string FIELD(m_text);
    AssetRef<Font> FIELD(m_font);
    int FIELD_DEFAULT(m_font_size, 32);
    // How far it may shrink.
    int FIELD_DEFAULT(m_least_font_size, 18);
    bool FIELD(m_bold);
    bool FIELD_DEFAULT(m_markup, true);
    float FIELD(m_letter_spacing);
    float FIELD(m_row_spacing);
    float FIELD(m_outline);
    Color FIELD_DEFAULT(m_outline_color, Color::Black());
    Overflow FIELD(m_overflow);
    // The greatest width for Wrap and Shrink. At 0 the width that it was given counts.
    int FIELD(m_max_width);
    Alignment FIELD(m_align);

    std::optional<int> m_drawn_count;
    mutable TextLayout m_layout;
    // The fonts' revision when the layout was made; 0 when it must be made anew.
    mutable uint64_t m_layout_revision = 0;
    float m_built_scale = 0;
    int64_t m_built_frame = 0;
};
