/*
 * Loads all palette files into one map, in which a name may occur once across the files, and looks
 * colours up with an optional percentage of their alpha.
 */
#include "content/packer/palette.h"

#include <cmath>

#include "base/text.h"
#include "platform/content/outline.h"

Palette::Palette(const Source& source) {
    for (const std::filesystem::path& file : source.List("kit", ".palette")) {
        InFile(file, [&] {
            for (const OutlineLine& line : ParseOutline(source.Read(file))) {
                const Word& name = line.words[0];
                if (line.words.size() != 2) name.Fail("needs one colour");
                if (!m_colors.emplace(name.text, ReadAs<Color>(line.words[1])).second) name.Fail("is named twice");
            }
        });
    }
}

std::optional<Color> Palette::Find(std::string_view name) const {
    const size_t slash = name.find('/');
    const auto found = m_colors.find(name.substr(0, slash));
    // Without a slash the whole name was looked up and keeps its full alpha. "brass/40" on an
    // alpha of 0.5 gives 0.2.
    const std::optional<int> percent = slash == name.npos ? 100 : Text::Parse<int>(name.substr(slash + 1));
    if (found == m_colors.end() || !percent || *percent < 0 || *percent > 100) return std::nullopt;
    return found->second.WithAlpha(found->second.a * *percent / 100);
}

std::string HexOf(Color color) {
    constexpr std::string_view DIGITS = "0123456789abcdef";
    std::string text = "#";
    for (const float channel : {color.r, color.g, color.b, color.a}) {
        // Channels run from 0 to 1: 0.5 gives 127.5, rounded to 128, which is written "80".
        const long byte = std::lround(channel * 255);
        text += {DIGITS[byte >> 4 & 15], DIGITS[byte & 15]};
    }
    return color.a < 1 ? text : text.substr(0, 7);
}
