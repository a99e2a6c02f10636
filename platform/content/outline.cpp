/*
 * Turns outline text into a tree of lines and words, and words into typed values. The parser eats
 * the text from the front: SeekLine finds the next line with a word and measures its indentation,
 * ParseBlock groups lines by it, and ParseWord takes one word with whatever it encloses. The
 * ReadWord overloads then convert single words for those who load content. Errors of either stage
 * are raised as a ContentError with the line number.
 */
#include "platform/content/outline.h"

#include <cmath>
#include <utility>

#include "base/text.h"
#include "platform/scene/layers.h"

namespace {

// Deeper nesting is damage, and would use up the stack.
constexpr int MAX_DEPTH = 64;

// Its state is the text still to be read, the line number and the indentation of the line last
// found. Code that takes a line break has to count m_line up itself.
class Parser {
public:
    explicit Parser(std::string_view text) : m_rest(text) { SeekLine(); }

    std::vector<OutlineLine> ParseAll() {
        std::vector<OutlineLine> lines = ParseBlock(0);
        // A block ends at the first line with another indentation. With indentations 0, 4 and 2,
        // the line at 2 ends the block at 4 and doesn't fit the one at 0 either, so text is left
        // over here.
        if (!m_rest.empty()) Fail("its indentation matches no line above it");
        return lines;
    }

private:
    [[noreturn]] void Fail(std::string_view complaint) const {
        throw ContentError(Text::Fill("line {0}: {1}", m_line, complaint));
    }

    bool Take(std::string_view start) {
        if (!m_rest.starts_with(start)) return false;
        m_rest.remove_prefix(start.size());
        return true;
    }

    std::string_view TakeUpTo(size_t end) {
        // An end of npos takes all that is left, so callers can pass the result of a search as it
        // is.
        const std::string_view taken = m_rest.substr(0, end);
        m_rest.remove_prefix(taken.size());
        return taken;
    }

    // Skips blanks and a comment, and tells whether a word follows on this line.
    bool SeekWord() {
        TakeUpTo(m_rest.find_first_not_of(" \t\r"));
        // Two slashes open a comment only where a word could begin; inside a plain word, as in
        // a//b, they are part of it.
        if (m_rest.starts_with("//")) TakeUpTo(m_rest.find('\n'));
        return !m_rest.empty() && !m_rest.starts_with('\n');
    }

    // Moves on to the first word of the next line that has one, and measures its indentation.
    void SeekLine() {
        // After the words of a line the text stands at its line break. The first round sees that
        // as an empty line and steps over it.
        for (; !m_rest.empty(); ++m_line, Take("\n")) {
            m_indent = static_cast<int>(TakeUpTo(m_rest.find_first_not_of(' ')).size());
            const bool tabbed = m_rest.starts_with('\t');
            if (!SeekWord()) continue;
            // Comes after SeekWord, so a tab does no harm on a line that is blank or has only a
            // comment.
            if (tabbed) Fail("it is indented with a tab");
            return;
        }
    }

    std::vector<OutlineLine> ParseBlock(int depth) {
        if (depth > MAX_DEPTH) Fail("it is nested too deeply");
        std::vector<OutlineLine> lines;
        for (const int indent = m_indent; !m_rest.empty() && m_indent == indent;) {
            OutlineLine& line = lines.emplace_back();
            // A line that starts with a plus and a space adds its words to the line before,
            // whatever its indentation. SeekLine has then measured the line after it, which
            // decides about children.
            do {
                while (SeekWord()) line.words.push_back(ParseWord(depth));
                SeekLine();
            } while (Take("+ "));
            if (!m_rest.empty() && m_indent > indent) line.children = ParseBlock(depth + 1);
        }
        return lines;
    }

    Word ParseWord(int depth) {
        Word word;
        // Noted before the value is read, because a list or record can run over several lines and
        // move m_line on.
        word.line = m_line;
        word.text = TakePlain();
        // For width=200 the first TakePlain gives "width", which moves to the key, and the second
        // gives "200". If a quotation or bracket follows the sign, the text is left empty and
        // ParseEnclosed takes over.
        if (!word.text.empty() && Take("=")) word.key = std::exchange(word.text, TakePlain());
        // Only plain text gets this test, so a quoted "$x" stays a quotation with its dollar sign.
        if (word.text.starts_with('$')) {
            word.form = Word::Form::AssetName;
            word.text.erase(0, 1);
        } else if (word.text.empty()) {
            ParseEnclosed(word, depth);
        }
        return word;
    }

    // A comma doesn't end a plain word, so 3,4 is one word, while the items of a list are parted
    // by blanks.
    std::string_view TakePlain() { return TakeUpTo(m_rest.find_first_of(" \t\r\n=\"[]{}")); }

    void ParseEnclosed(Word& word, int depth) {
        if (Take("\"")) {
            word.form = Word::Form::Quoted;
            word.text = ParseQuoted();
        } else if (Take("[")) {
            word.form = Word::Form::List;
            // The depth goes on from that of the line, so indentation and brackets share one
            // limit.
            word.items = ParseItems("]", depth + 1);
        } else if (Take("{")) {
            word.form = Word::Form::Record;
            word.items = ParseItems("}", depth + 1);
        } else {
            Fail("a value is missing, or a sign stands alone");
        }
    }

    std::string ParseQuoted() {
        std::string text;
        while (true) {
            text += TakeUpTo(m_rest.find_first_of("\"\\\n"));
            if (Take("\"")) return text;
            if (Take("\\n")) {
                text += '\n';
            } else if (Take("\\\"")) {
                text += '"';
            } else if (Take("\\\\")) {
                text += '\\';
            } else {
                // Also reached at a bare line break or the end of the text, since a quotation must
                // close on its own line.
                Fail("a quotation is not closed, or has a stray backslash");
            }
        }
    }

    // Between brackets and braces a line may end anywhere.
    std::vector<Word> ParseItems(std::string_view closing, int depth) {
        if (depth > MAX_DEPTH) Fail("it is nested too deeply");
        std::vector<Word> items;
        while (true) {
            while (!SeekWord() && Take("\n")) ++m_line;
            if (m_rest.empty()) Fail(Text::Fill("a {0} is missing", closing));
            if (Take(closing)) return items;
            items.push_back(ParseWord(depth));
        }
    }

    std::string_view m_rest;
    int m_line = 1;
    int m_indent = 0;
};

template <class Number>
Number ParseNumber(const Word& word, std::string_view text, std::string_view complaint) {
    const std::optional<Number> number = word.form == Word::Form::Plain ? Text::Parse<Number>(text) : std::nullopt;
    // The test for finite numbers turns away infinity and NaN, should the text parse as one of
    // them.
    if (!number || !std::isfinite(static_cast<double>(*number))) word.Fail(complaint);
    return *number;
}

std::vector<float> ParseReals(const Word& word, size_t least, size_t most, std::string_view complaint) {
    std::vector<float> reals;
    // One x anywhere makes x the separator: 3x4 gives 3 and 4. A text with both signs is split at
    // the x alone.
    const char separator = word.text.find('x') == word.text.npos ? ',' : 'x';
    for (const std::string_view part : Text::Split(word.text, separator)) {
        reals.push_back(ParseNumber<float>(word, part, complaint));
    }
    if (reals.size() < least || reals.size() > most) word.Fail(complaint);
    return reals;
}

}  // namespace

void Word::Fail(std::string_view complaint) const {
    throw ContentError(Text::Fill("line {0}: \"{1}\" {2}", line, key.empty() ? text : key + '=' + text, complaint));
}

std::vector<OutlineLine> ParseOutline(std::string_view text) {
    return Parser(text).ParseAll();
}

const OutlineLine& OnlyLine(const std::vector<OutlineLine>& lines, std::string_view first_word) {
    // words[0] exists because the parser gives each line at least one word. The result refers into
    // `lines`, which must outlive it.
    if (lines.size() == 1 && lines[0].words[0].text == first_word) return lines[0];
    throw ContentError(Text::Fill("it needs just one outermost line, which opens with \"{0}\"", first_word));
}

void ReadWord(const Word& word, bool& value) {
    if (word.text != "true" && word.text != "false") word.Fail("is neither true nor false");
    value = word.text == "true";
}

void ReadWord(const Word& word, int& value) {
    value = ParseNumber<int32_t>(word, word.text, "is no whole number");
}

void ReadWord(const Word& word, unsigned& value) {
    value = ParseNumber<uint32_t>(word, word.text, "is no whole number from 0 up");
}

void ReadWord(const Word& word, float& value) {
    value = ParseNumber<float>(word, word.text, "is no number");
}

void ReadWord(const Word& word, std::string& value) {
    if (word.form != Word::Form::Plain && word.form != Word::Form::Quoted) word.Fail("is no text");
    value = word.text;
}

void ReadWord(const Word& word, Vec2& value) {
    const std::vector<float> reals = ParseReals(word, 1, 2, "is no pair of numbers");
    // With a single number front and back are the same element, so 5 gives 5,5.
    value = {reals.front(), reals.back()};
}

void ReadWord(const Word& word, Vec3& value) {
    const std::vector<float> reals = ParseReals(word, 1, 3, "is not one, two or three numbers");
    // Reads the old z out of `value` before it is overwritten: 3,4 on a value with z 7 gives
    // 3,4,7.
    value = reals.size() == 1 ? Vec3::All(reals[0]) : Vec3(reals[0], reals[1], reals.size() == 3 ? reals[2] : value.z);
}

void ReadWord(const Word& word, Rotation& value) {
    const std::vector<float> reals = ParseReals(word, 1, 3, "is not one angle or three");
    // ParseReals checks only a range, so two numbers get through it and are refused here.
    if (reals.size() == 2) word.Fail("is not one angle or three");
    value = Rotation::FromAngles(reals.size() == 1 ? Vec3(0, 0, reals[0]) : Vec3(reals[0], reals[1], reals[2]));
}

void ReadWord(const Word& word, Rect& value) {
    const std::vector<float> reals = ParseReals(word, 4, 4, "is not x,y,width,height");
    value = {reals[0], reals[1], reals[2], reals[3]};
}

void ReadWord(const Word& word, Color& value) {
    const std::optional<Color> color = word.text.starts_with('#') ? Color::FromHex(word.text.substr(1)) : std::nullopt;
    if (!color) word.Fail("is no colour");
    value = *color;
}

int ReadLayer(const Word& word) {
    // A number is preferred to a name. An unknown name and a number out of range are both caught
    // by the empty mask below.
    const int layer = Text::Parse<int>(word.text).value_or(Layers::Find(word.text));
    if (Layers::Mask(layer) == 0) word.Fail("is no layer");
    return layer;
}
