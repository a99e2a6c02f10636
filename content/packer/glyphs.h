// The ready icons of Noto Color Emoji.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "content/packer/pack_step.h"

struct FT_LibraryRec_;
struct FT_FaceRec_;

// The font of the machine that builds. Its glyphs are pictures of some 128 pixels a side.
class Glyphs {
public:
    // Raises a ContentError.
    explicit Glyphs(const Source& source);
    ~Glyphs();

    // An SVG element that shows a character in the square from 0,0 to 128,128. None if the font lacks it.
    std::optional<std::string> Markup(char32_t character) const;

private:
    std::string m_file;
    FT_LibraryRec_* m_library = nullptr;
    FT_FaceRec_* m_face = nullptr;
};
