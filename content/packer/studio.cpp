/*
 * Turns markup that speaks of named parts and colours into one self-contained SVG document and has
 * it rendered. Draw makes a Document for each drawing, which walks through the attribute values,
 * replaces colour names by rgba values and pulls each part that is referred to into the
 * definitions, where the same walk goes on. The part library and the palette are loaded at their
 * first use and stay with the Studio for later drawings.
 */
#include "content/packer/studio.h"

#include <algorithm>
#include <set>

#include "base/numbers.h"
#include "base/text.h"
#include "content/packer/svg.h"

namespace {

// Shadows lean to violet and lights to cream, which keeps every picture in the same evening.
struct Tone {
    std::string_view ending;
    Color toward;
    float share;
};

constexpr Color SHADOW = Color::FromBytes(0x22, 0x14, 0x2e);
constexpr Color LIGHT = Color::FromBytes(0xff, 0xf6, 0xdc);
constexpr Tone TONES[] = {
    {"-light", LIGHT, 0.3f}, {"-pale", LIGHT, 0.65f}, {"-dark", SHADOW, 0.28f}, {"-deep", SHADOW, 0.58f}};
constexpr std::string_view COLOR_ATTRIBUTES[] = {"fill", "stroke", "stop-color", "flood-color", "color"};
constexpr std::string_view NOTHING = "none";

std::string Written(Color color) {
    const Pixel pixel = ToPixel(color);
    return Text::Fill("rgba({0},{1},{2},{3:0.###})", int{pixel.r}, int{pixel.g}, int{pixel.b}, color.a);
}

}  // namespace

// Gathers the parts that some markup needs, with all names replaced by what they stand for.
class Studio::Document {
public:
    Document(Studio& studio, Meanings meanings) : m_studio(studio), m_meanings(std::move(meanings)) {}

    std::string Compose(std::string_view markup, Rect area) {
        // This has to come first, as resolving the body is what fills m_definitions.
        const std::string body = Resolve({std::string(markup)});
        return Text::Fill(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="{0} {1} {2} {3}" )"
                          R"(preserveAspectRatio="none" stroke-linejoin="round" stroke-linecap="round">)"
                          R"(<defs>{4}</defs>{5}</svg>)",
                          area.x, area.y, area.width, area.height, m_definitions, body);
    }

private:
    std::string Resolve(const Part& part) {
        const std::string_view text = part.markup;
        std::string resolved;
        size_t done = 0;
        for (size_t sign = text.find("=\""); sign != text.npos; sign = text.find("=\"", done + 1)) {
            // A name at the very start of the text has no blank before it; npos + 1 is then 0,
            // which is where it begins.
            const size_t name = text.find_last_of(" \n", sign) + 1;
            const size_t start = sign + 2;
            const size_t end = text.find('"', start);
            if (end == text.npos) part.Fail(sign, "this value never ends");
            resolved += text.substr(done, start - done);
            resolved += ResolveValue(text.substr(name, sign - name), text.substr(start, end - start), part, sign);
            // The closing quote is left for the next copy, which starts at it.
            done = end;
        }
        return resolved.append(text.substr(done));
    }

    std::string ResolveValue(std::string_view attribute, std::string_view value, const Part& part, size_t place) {
        if (attribute == "data-defaults") {
            // A merge never overwrites, so what the caller or an outer part has set holds against
            // these defaults. They count from here on, also for parts included later, but not for
            // attributes that were resolved before them.
            for (const OutlineLine& line : ParseOutline(value)) m_meanings.merge(ReadMeanings(line.words));
        } else if (attribute == "href" && value.starts_with('#')) {
            return '#' + Include(value.substr(1), part, place);
        } else if (value.starts_with("url(#")) {
            // Five characters open the value and one closes it: "url(#glow)" has 10, and the 4
            // from the fifth on are "glow".
            return "url(#" + Include(value.substr(5, value.size() - 6), part, place) + ')';
        } else if (std::ranges::count(COLOR_ATTRIBUTES, attribute) && value != NOTHING && value != "currentColor") {
            const std::optional<Color> color = m_studio.FindColor(value, m_meanings);
            if (!color) part.Fail(place, Text::Fill("{0} is no colour", value));
            return Written(*color);
        }
        return std::string(value);
    }

    // Gives the id that a name stands for.
    std::string Include(std::string_view name, const Part& user, size_t place) {
        // An id within the same markup wins over meanings and library, and stays as it is.
        if (user.markup.find(Text::Fill(" id=\"{0}\"", name)) != std::string::npos) return std::string(name);
        const auto meaning = m_meanings.find(name);
        const std::string id(meaning == m_meanings.end() ? name : meaning->second);
        // The id is noted before its part is resolved. So a part is defined once however often it
        // is used, and parts that refer to one another in a circle come to an end.
        if (id == NOTHING || !m_included.insert(id).second) return id;
        const Part* part = m_studio.Parts().Find(id);
        if (!part) user.Fail(place, "there is no part or glyph " + id);
        const std::string definition = Resolve(*part);
        m_definitions += definition;
        return id;
    }

    Studio& m_studio;
    Meanings m_meanings;
    std::set<std::string> m_included;
    std::string m_definitions;
};

// Words without a key are passed over, and of two with the same key the later holds.
Meanings ReadMeanings(std::span<const Word> words) {
    Meanings meanings;
    for (const Word& word : words) {
        if (!word.key.empty()) meanings[word.key] = word.text;
    }
    return meanings;
}

PartLibrary& Studio::Parts() {
    if (!m_parts) m_parts.emplace(m_source, m_folder / "parts");
    return *m_parts;
}

// Endings are peeled from the right, each by one more call. With wax=rose, "wax-dark/50" first
// sets aside the 50, then "-dark", then swaps wax for rose and looks that up; on the way back the
// colour goes 28% toward SHADOW and its alpha is halved. Nothing comes back if the name is unknown
// or the percentage is no number.
std::optional<Color> Studio::FindColor(std::string_view name, Meanings meanings) {
    if (const size_t slash = name.rfind('/'); slash != name.npos) {
        const std::optional<Color> color = FindColor(name.substr(0, slash), std::move(meanings));
        const std::optional<float> percent = Text::Parse<float>(name.substr(slash + 1));
        if (!color || !percent) return std::nullopt;
        return color->WithAlpha(color->a * *percent / 100);
    }
    for (const Tone& tone : TONES) {
        if (!name.ends_with(tone.ending)) continue;
        const std::optional<Color> color = FindColor(name.substr(0, name.rfind('-')), std::move(meanings));
        if (!color) return std::nullopt;
        // The blend would shift alpha as well, so that of the plain colour is put back.
        return (*color + (tone.toward - *color) * tone.share).WithAlpha(color->a);
    }
    if (name.starts_with('#')) return Color::FromHex(name.substr(1));
    // A meaning serves once, so that a name may stand for its namesake in the palette.
    if (const auto meaning = meanings.extract(std::string(name))) return FindColor(meaning.mapped(), meanings);
    if (!m_palette) m_palette.emplace(m_source);
    return m_palette->Find(name);
}

// The name goes in unresolved; when Draw gets this markup, the reference is replaced by the id
// that the name stands for in that drawing.
std::string Studio::Fitted(std::string_view part, Rect area) {
    return Text::Fill(R"(<use href="#{0}" x="{1}" y="{2}" width="{3}" height="{4}"/>)", part, area.x, area.y,
                      area.width, area.height);
}

Image Studio::Draw(std::string_view markup, Rect area, Vec2 size, const Meanings& meanings) {
    // A new Document each time keeps the included ids and gathered defaults of one drawing out of
    // the next.
    return RenderSvg(Document(*this, meanings).Compose(markup, area), RoundHalfEven(size.x), RoundHalfEven(size.y));
}
