// The named colours, which templates and pictures share.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "content/packer/pack_step.h"
#include "platform/math/color.h"

// The lines `name #rrggbb` of all files kit/*.palette.
class Palette {
public:
    // Reads them for a source, which is packed again when they change. Raises a ContentError.
    explicit Palette(const Source& source);

    // The colour "brass", or "brass/40" with 40 percent of its alpha; none for any other text.
    std::optional<Color> Find(std::string_view name) const;
    const std::map<std::string, Color, std::less<>>& Colors() const { return m_colors; }

private:
    std::map<std::string, Color, std::less<>> m_colors;
};

// "#rrggbb", or "#rrggbbaa" for a colour that is not opaque.
std::string HexOf(Color color);
