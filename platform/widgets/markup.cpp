/*
 * Turns a text into characters that each carry their colour and byte offset. The Reader takes
 * marks and characters off the front of the rest, and what is left gives the offset in the
 * original text. Escape() relies on this reading: it puts in word joiners that split up marks, and
 * the Reader drops them again from its output.
 */
#include "platform/widgets/markup.h"

#include "base/text.h"

namespace {

// The word joiner: it takes no room and shows nothing, and no mark can be read across it.
constexpr char32_t MARK_BREAKER = U'\u2060';

// Walks a text and keeps track of the marks that are open.
class Reader {
public:
    explicit Reader(std::string_view text) : m_text(text), m_rest(text) {}

    std::vector<MarkedCharacter> ReadAll(bool heed_marks) {
        while (!m_rest.empty()) {
            if (heed_marks && TakeMark()) continue;
            // Taken before anything is consumed, so it points at the character's first byte.
            const size_t offset = Offset();
            Add(heed_marks && Take("\\n") ? U'\n' : Text::TakeCharacter(m_rest), offset);
        }
        return std::move(m_characters);
    }

private:
    size_t Offset() const { return m_text.size() - m_rest.size(); }

    bool Take(std::string_view mark) {
        if (!m_rest.starts_with(mark)) return false;
        m_rest.remove_prefix(mark.size());
        return true;
    }

    bool TakeMark() {
        if (Take("[-]")) {
            // The white at the bottom stays, so a surplus [-] does no harm and back() has a colour
            // to give.
            if (m_colors.size() > 1) m_colors.pop_back();
        } else if (Take("[c]")) {
            m_as_written = true;
        } else if (Take("[/c]")) {
            m_as_written = false;
        } else {
            return TakeColor(6) || TakeColor(8);
        }
        return true;
    }

    bool TakeColor(size_t digits) {
        // The length is checked first, since the closing bracket is looked up at a fixed place:
        // [ff0000] needs 8 bytes.
        if (m_rest.size() < digits + 2 || m_rest[0] != '[' || m_rest[digits + 1] != ']') return false;
        const std::optional<Color> color = Color::FromHex(m_rest.substr(1, digits));
        if (!color) return false;
        m_colors.push_back(*color);
        m_rest.remove_prefix(digits + 2);
        return true;
    }

    void Add(char32_t code, size_t offset) {
        if (code == U'\t') code = U' ';
        if (code == MARK_BREAKER || (code < U' ' && code != U'\n')) return;
        // Outside any colour mark the label's colour still applies, even after [c].
        const bool is_tinted = !m_as_written || m_colors.size() == 1;
        m_characters.push_back({code, static_cast<uint32_t>(offset), m_colors.back(), is_tinted});
    }

    std::string_view m_text;
    std::string_view m_rest;
    std::vector<Color> m_colors{Color::White()};
    bool m_as_written = false;
    std::vector<MarkedCharacter> m_characters;
};

}  // namespace

namespace Markup {

std::vector<MarkedCharacter> Read(std::string_view text) {
    return Reader(text).ReadAll(true);
}

std::vector<MarkedCharacter> ReadPlain(std::string_view text) {
    return Reader(text).ReadAll(false);
}

std::string Escape(std::string_view text) {
    std::string escaped;
    // Without this, a text such as "c]" put right after a bracket would complete a mark.
    if (!text.empty()) Text::AppendCharacter(escaped, MARK_BREAKER);
    for (const char byte : text) {
        escaped += byte;
        // "[c]" gets a joiner after its bracket and so stays visible. Going byte by byte is fine,
        // as UTF-8 uses neither value inside longer characters.
        if (byte == '[' || byte == '\\') Text::AppendCharacter(escaped, MARK_BREAKER);
    }
    return escaped;
}

}  // namespace Markup
