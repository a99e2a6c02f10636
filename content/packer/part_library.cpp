/*
 * Cuts SVG files into their outermost elements and keeps them by id. The constructor loads the
 * source's own folder and the shared one, Find adds a glyph when its character is first asked for,
 * and Define writes into the same map, so a defined part takes the place of any other of its name.
 */
#include "content/packer/part_library.h"

#include <algorithm>

#include "base/text.h"
#include "platform/content/outline.h"

namespace fs = std::filesystem;

namespace {

const fs::path SHARED_PARTS = "art/parts";

int LinesIn(std::string_view text) {
    return static_cast<int>(std::ranges::count(text, '\n'));
}

// The elements just below a document's root, as pieces of its text.
std::vector<std::string_view> OutermostElements(const Part& file) {
    const std::string_view text = file.markup;
    std::vector<std::string_view> elements;
    size_t start = 0;
    int depth = 0;
    for (size_t open = text.find('<'); open != text.npos;) {
        const std::string_view rest = text.substr(open);
        // A comment may hold ">" itself, so only "-->" ends it.
        const size_t close = text.find(rest.starts_with("<!--") ? "-->" : ">", open);
        if (close == text.npos) file.Fail(open, "this tag never ends");
        if (!rest.starts_with("<!") && !rest.starts_with("<?")) {
            const bool opens = !rest.starts_with("</");
            // The root has depth 1, so a piece starts where the depth rises to 2 and ends where it
            // falls back to 1. `<svg><g><path/></g></svg>` yields `<g><path/></g>`; the path only
            // goes to 3 and back.
            if (opens && ++depth == 2) start = open;
            const bool closes = !opens || text[close - 1] == '/';
            if (closes && --depth == 1) elements.push_back(text.substr(start, close + 1 - start));
        }
        open = text.find('<', close);
    }
    if (depth != 0) file.Fail(start, "its tags don't match");
    return elements;
}

std::string IdOf(const Part& part) {
    constexpr std::string_view KEY = " id=\"";
    const size_t key = part.markup.find(KEY);
    // A missing id gives npos, which exceeds any position, so it fails here just like an id that
    // belongs to an inner element.
    if (key > part.markup.find('>')) part.Fail(0, "a part needs an id");
    const size_t start = key + KEY.size();
    return part.markup.substr(start, part.markup.find('"', start) - start);
}

void AddParts(const Part& file, PartsByName& parts) {
    const char* counted = file.markup.data();
    int line = 1;
    for (const std::string_view element : OutermostElements(file)) {
        // Counts only the lines since the previous element. The elements are views into the file's
        // markup, which makes the two pointers comparable.
        line += LinesIn({counted, element.data()});
        counted = element.data();
        const Part part{std::string(element), file.file, line};
        if (!parts.emplace(IdOf(part), part).second) part.Fail(0, "another part is named " + IdOf(part));
    }
}

}  // namespace

void Part::Fail(size_t place, std::string_view complaint) const {
    // Glyphs and defined groups come from no file, so there is no place to name.
    if (file.empty()) throw ContentError(std::string(complaint));
    const int at = line + LinesIn(std::string_view(markup).substr(0, place));
    throw ContentError(Text::Fill("{0}: line {1}: {2}", file, at, complaint));
}

PartLibrary::PartLibrary(const Source& source, const fs::path& own_parts) : m_source(source) {
    for (const fs::path& folder : {own_parts, SHARED_PARTS}) {
        PartsByName parts;
        for (const fs::path& path : source.List(folder, ".svg")) AddParts({source.Read(path), path}, parts);
        // Merging keeps what is already there, so the own folder must come first to win. Within
        // one folder a repeated id has failed before.
        m_parts.merge(parts);
    }
}

const Part* PartLibrary::Find(std::string_view name) {
    if (!m_parts.contains(name)) AddGlyph(name);
    const auto found = m_parts.find(name);
    // Stays valid when parts are added, as a map doesn't move its elements, but Define may change
    // what it points to.
    return found == m_parts.end() ? nullptr : &found->second;
}

void PartLibrary::Define(const std::string& name, std::string_view contents) {
    m_parts[name] = {Text::Fill(R"(<g id="{0}">{1}</g>)", name, contents)};
}

void PartLibrary::AddGlyph(std::string_view name) {
    std::string_view rest = name;
    const char32_t character = rest.empty() ? 0 : Text::TakeCharacter(rest);
    // Keyboards add a mark that asks for the coloured form.
    if (character < 0x80 || !(rest.empty() || rest == "\uFE0F")) return;
    // Opened only once a name that could be a glyph is missing among the parts.
    if (!m_glyphs) m_glyphs.emplace(m_source);
    if (const std::optional<std::string> image = m_glyphs->Markup(character)) {
        m_parts[std::string(name)] = {
            Text::Fill(R"(<symbol id="{0}" viewBox="0 0 128 128" overflow="visible">{1}</symbol>)", name, *image)};
    }
}
