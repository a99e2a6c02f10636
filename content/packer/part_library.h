// The named parts that drawings are put together from.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "content/packer/glyphs.h"
#include "content/packer/pack_step.h"

// One outermost element of an SVG file, named by its id.
struct Part {
    // Raises a ContentError that names the file and the line of a place in the markup.
    [[noreturn]] void Fail(size_t place, std::string_view complaint) const;

    std::string markup;
    std::string file = {};
    int line = 1;
};

using PartsByName = std::map<std::string, Part, std::less<>>;

// All parts that one source may use: those in art/parts/ and in a folder of its own, which go first, and the glyphs.
// Each glyph is a part, named by its character.
class PartLibrary {
public:
    // Raises a ContentError.
    PartLibrary(const Source& source, const std::filesystem::path& own_parts);

    // The part of a name, or null.
    const Part* Find(std::string_view name);
    // Adds a group, or replaces it.
    void Define(const std::string& name, std::string_view contents);

private:
    void AddGlyph(std::string_view name);

    const Source& m_source;
    PartsByName m_parts;
    std::optional<Glyphs> m_glyphs;
};
