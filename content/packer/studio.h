// Drawings: SVG that is put together from named parts, in named colours.
//
//     <symbol id="seal" viewBox="0 0 64 64" data-defaults="wax=rose glyph=🌿">
//       <circle cx="32" cy="32" r="30" fill="wax" stroke="wax-dark"/>
//       <use href="#glyph" x="14" y="14" width="36" height="36"/>
//     </symbol>
//
// Every outermost element of an SVG file in a folder "parts" is a part; a symbol fits itself into the room that it is
// given. Parts refer to one another by id, whatever their files.
//
// A colour is #rrggbb or a name, which may end in -light, -pale, -dark or -deep, and then in /50 for half its alpha.
// Whoever draws can make any name stand for another colour or part, and "none" for no part. Else `data-defaults` tells
// what it stands for, the outermost part's first. Else it is a colour of the palette.
#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "content/packer/palette.h"
#include "content/packer/part_library.h"
#include "platform/content/outline.h"
#include "platform/draw/image.h"

// What names stand for in one drawing.
using Meanings = std::map<std::string, std::string, std::less<>>;

// The meanings that are written as `name=meaning` among some words.
Meanings ReadMeanings(std::span<const Word> words);

// Draws for one source. It reads parts and palette only when it needs them, so that a source without drawings is not
// packed again when they change. Every mistake raises a ContentError.
class Studio {
public:
    explicit Studio(const Source& source) : Studio(source, source.path.lexically_relative(source.root).parent_path()) {}
    // Draws with the parts of another folder of the content.
    Studio(const Source& source, std::filesystem::path folder) : m_source(source), m_folder(std::move(folder)) {}

    PartLibrary& Parts();
    // The colour of a name.
    std::optional<Color> FindColor(std::string_view name, Meanings meanings = {});

    // The markup that fits a symbol or a glyph into an area.
    static std::string Fitted(std::string_view part, Rect area);
    // Draws what some elements show within an area, in which y runs downward.
    Image Draw(std::string_view markup, Rect area, Vec2 size, const Meanings& meanings);

private:
    class Document;

    const Source& m_source;
    std::filesystem::path m_folder;
    std::optional<PartLibrary> m_parts;
    std::optional<Palette> m_palette;
};
