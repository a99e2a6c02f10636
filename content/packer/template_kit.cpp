// The second half of expanding a template: formulas, colours and the depths of inner panels.
#include "content/packer/template_kit.h"

#include <algorithm>
#include <cmath>

#include "base/text.h"
#include "content/packer/formula.h"
#include "content/packer/palette.h"
#include "content/packer/styles.h"
#include "platform/content/template.h"
#include "platform/widgets/widget.h"

namespace {

using Part = DraftNode::Part;

// What the root's formulas measure by: w is 1920, h is 1080, l is -960 and b is -540, with the
// origin in the middle.
constexpr Rect SCREEN(-960, -540, 1920, 1080);
constexpr std::string_view COLOR_KEYS[] = {"color", "tint", "background"};

// A minus sign or an open formula rules a word out, so a size that is still to be worked out
// doesn't count yet. A bare number such as 12 passes as well.
bool IsSize(const Word& word) {
    return word.form == Word::Form::Plain && word.key.empty() &&
           word.text.find_first_not_of("0123456789.x") == std::string::npos;
}

// Part of the key is enough, so "outline_color" counts too. The keys "from" and "to" mean colours
// in a ColorTween alone.
bool HoldsColor(std::string_view component, std::string_view key) {
    if (component == "ColorTween" && (key == "from" || key == "to")) return true;
    return std::ranges::any_of(COLOR_KEYS, [&](std::string_view known) { return key.find(known) != key.npos; });
}

// The rectangle of a node's first component that has a size.
std::optional<Rect> AreaOf(const DraftNode& node) {
    for (const Part& part : node.parts) {
        Vec2 size;
        Pivot pivot = Pivot::Center;
        for (const Word& word : part.words) {
            if (IsSize(word)) ReadWord(word, size);
        }
        // A component without a size, or with one of zero, leaves the question to the next.
        if (size == Vec2()) continue;
        for (const Word& word : part.words) {
            const EnumTable::Member* named = word.key == "pivot" ? EnumTableOf<Pivot>().Find(word.text) : nullptr;
            if (named) pivot = static_cast<Pivot>(named->value);
        }
        // The origin is the node's pivot. Where its shares are (0.5, 0.5), a size of 200x100 puts
        // the corner at (-100, -50).
        const Vec2 corner = -SharesOf(pivot) * size;
        return Rect(corner.x, corner.y, size.x, size.y);
    }
    return std::nullopt;
}

// Works out a drafted tree from the root down.
class Finisher {
public:
    // The name's prefix decides whether colours may be written as values; see FinishColor.
    explicit Finisher(const Source& source) : m_palette(source), m_is_panel(source.name.starts_with("pnl_")) {}

    // `around` is the rectangle of the nearest node above that has a size, in the parent's space.
    OutlineLine Finish(DraftNode node, FormulaScope scope, Rect around, bool is_root) {
        // The scope is this node's own copy, so letters reach its children but not its siblings.
        // An insert leaves what is there already: below a repeated node, i is still that node's
        // number, and x and y are the place of the node above until this one's own is known.
        scope.letters.insert({{'i', 0}, {'x', 0}, {'y', 0}});
        const std::pair<char, double> letters[] = {{'w', around.width},   {'h', around.height}, {'l', around.x},
                                                   {'r', around.Right()}, {'b', around.y},      {'t', around.Top()}};
        for (const auto& [letter, value] : letters) scope.letters[letter] = value;
        if (node.turn) {
            // In "row_08..10" the second node has 9 for i and a turn of 1.
            scope.letters['i'] = node.turn->number;
            scope.turn = node.turn->count;
        }

        OutlineLine line{{node.name}, {}};
        // The place comes before the components, whose formulas see it as x and y.
        const Vec2 place = FinishOwnWords(node.words, scope);
        line.words.insert(line.words.end(), node.words.begin(), node.words.end());
        scope.letters['x'] = place.x;
        scope.letters['y'] = place.y;
        for (Part& part : node.parts) {
            FinishPart(part, scope, is_root);
            // Done after each component, so that later ones can build on the size of an earlier
            // one. The first still sees the W and H of a node above, if there are any.
            if (const std::optional<Rect> own = AreaOf(node)) {
                scope.letters['W'] = own->width;
                scope.letters['H'] = own->height;
            }
            line.words.push_back(part.name);
            line.words.insert(line.words.end(), part.words.begin(), part.words.end());
        }

        // Children measure from this node's origin. Without a size of its own, the rectangle
        // around is shifted back by its place: with l at -960 and the node at x = 100, they see l
        // at -1060.
        const Rect inside = AreaOf(node).value_or(around.Moved(-place));
        for (DraftNode& child : node.children) line.children.push_back(Finish(std::move(child), scope, inside, false));
        return line;
    }

private:
    // Gives the node's position.
    Vec2 FinishOwnWords(std::vector<Word>& words, const FormulaScope& scope) const {
        Vec3 place;
        for (Word& word : words) {
            FinishWord(word, scope, "", word.key);
            if (!word.key.empty() || !word.text.starts_with('@')) continue;
            // The sign is taken off a copy, as the word itself must keep it for the written
            // template.
            Word numbers = word;
            numbers.text.erase(0, 1);
            ReadWord(numbers, place);
        }
        return place.XY();
    }

    void FinishPart(Part& part, const FormulaScope& scope, bool is_on_root) {
        // This comes before the search for a depth, which may itself be a formula.
        for (Word& word : part.words) FinishWord(word, scope, part.name.text, word.key);
        if (part.name.text != "Panel") return;
        const auto depth = std::ranges::find(part.words, "depth", &Word::key);
        if (depth != part.words.end()) {
            // The root's depth is where counting starts: after depth=5 the inner panels without
            // one get 6, 7 and so on, and without it they start at 1. A depth written on an inner
            // panel stays and doesn't move the count.
            if (is_on_root) m_depth = ReadAs<int>(*depth);
        } else if (!is_on_root) {
            // Tree order is draw order for panels too.
            part.words.push_back({Word::Form::Plain, "depth", std::to_string(++m_depth), {}, part.name.line});
        }
    }

    void FinishWord(Word& word, const FormulaScope& scope, std::string_view component, std::string_view key) const {
        // An item without a key goes by that of its list, so each name in a list of colours is
        // looked up too.
        for (Word& item : word.items) FinishWord(item, scope, component, item.key.empty() ? key : item.key);
        // Quoted text is for reading, so brackets in it are no formula.
        if (word.form == Word::Form::Quoted) return;
        const bool has_formula = word.text.find('(') != std::string::npos;
        if (has_formula) word.text = WorkOut(word, scope);
        if (word.text.empty() && word.form == Word::Form::Plain) word.Fail("is empty");
        // A size that a later one overrules may come out below zero.
        if (has_formula && word.key.empty() && word.text.find_first_not_of("-0123456789.x") == std::string::npos) {
            // A result of -12.4x30.6 becomes 0x31. Results under a key don't come here and keep
            // their fractions.
            const Vec2 size = ReadAs<Vec2>(word);
            word.text = Text::Fill("{0}x{1}", std::max(std::lround(size.x), 0L), std::max(std::lround(size.y), 0L));
        }
        if (word.form == Word::Form::Plain && HoldsColor(component, key)) FinishColor(word, key);
    }

    // A key may only sound like a colour's; then its value is left to the template's reader.
    void FinishColor(Word& word, std::string_view key) const {
        // This must stand before the lookup, which turns names into just such values.
        if (m_is_panel && word.text.starts_with('#')) word.Fail("is a value; a panel names its colours");
        const std::optional<Color> color = m_palette.Find(word.text);
        if (color) word.text = HexOf(*color);
        if (key == "color" && !word.text.starts_with('#')) word.Fail("is no colour of the palette");
    }

    Palette m_palette;
    bool m_is_panel;
    // The depth given last. It runs on through the whole tree, so each template needs a Finisher
    // of its own.
    int m_depth = 0;
};

// Among the shared files a second definition of a name is a mistake, whereas a template may
// replace a shared style with its own.
Styles SharedStyles(const Source& source) {
    Styles styles;
    for (const std::filesystem::path& file : source.List(".", ".style")) {
        InFile(file.lexically_normal(), [&] {
            for (const OutlineLine& line : ParseOutline(source.Read(file))) {
                if (!styles.Define(line)) line.words[0].Fail("is defined twice");
            }
        });
    }
    return styles;
}

// Declared ahead because lists and records hold words again, so the two functions call each other.
std::string Written(std::span<const Word> words);

std::string WrittenValue(const Word& word) {
    switch (word.form) {
        case Word::Form::Plain: return word.text;
        case Word::Form::AssetName: return '$' + word.text;
        case Word::Form::List: return '[' + Written(word.items) + ']';
        case Word::Form::Record: return '{' + Written(word.items) + '}';
        case Word::Form::Quoted: break;
    }
    // Backslashes are doubled first; done later, this would also double those that the quotes and
    // line breaks have just been given. With its breaks escaped, a text can't split the line that
    // it stands on.
    return '"' + Text::Replace(Text::Replace(Text::Replace(word.text, "\\", "\\\\"), "\"", "\\\""), "\n", "\\n") + '"';
}

std::string Written(std::span<const Word> words) {
    std::vector<std::string> texts;
    for (const Word& word : words) texts.push_back((word.key.empty() ? "" : word.key + '=') + WrittenValue(word));
    return Text::Join(texts, " ");
}

// Each level is indented by one more space, and each line ends with the number of the source line
// it came from. For what a style brought, that is the line which uses the style.
void WriteLines(const OutlineLine& line, size_t indent, std::string& text) {
    text += std::string(indent, ' ') + Written(line.words) + " // " + std::to_string(line.words[0].line) + '\n';
    for (const OutlineLine& child : line.children) WriteLines(child, indent + 1, text);
}

void PackTemplate(const Source& source, PackOutput& output) {
    const OutlineLine root = ExpandTemplate(source);
    // The needs are taken from the expanded tree, which also holds what the styles have brought.
    output.NoteNeeds({root});
    output.Add(source.name, Template::KIND, WriteTemplate(source, root));
}

const PackStep TEMPLATES(".tree", PackTemplate);

}  // namespace

OutlineLine ExpandTemplate(const Source& source) {
    // The shared styles come first, so that the template's own can take their place.
    Styles styles = SharedStyles(source);
    std::optional<OutlineLine> root;
    for (const OutlineLine& line : ParseOutline(source.bytes)) {
        if (Styles::IsDefinition(line)) {
            styles.Define(line);
        } else if (std::exchange(root, line)) {
            // The exchange hands back the root before this one, which exists from the second such
            // line on.
            line.words[0].Fail("is a second root");
        }
    }
    if (!root) throw ContentError("it has no node");
    // Styles are applied after the whole source has been read, so a definition may also stand
    // below the root that uses it.
    return Finisher(source).Finish(styles.Apply(*root), {}, SCREEN, true);
}

std::string WriteTemplate(const Source& source, const OutlineLine& root) {
    std::string text = "// " + source.path.lexically_relative(source.root).string() + '\n';
    WriteLines(root, 0, text);
    return text;
}
