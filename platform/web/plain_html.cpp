/*
 * Rewrites a web page into a small, well nested part of HTML. Run eats the page from the front of
 * m_rest and appends text and known tags to m_plain, while m_open holds the elements that are
 * still open, outermost first. Closing tags are written only by CloseDownTo, so the result nests
 * properly even if the page doesn't. A page that breaks a limit, or has nothing to show, gives an
 * empty string.
 */
#include "platform/web/plain_html.h"

#include <algorithm>
#include <vector>

#include "base/text.h"

namespace {

constexpr size_t MAX_BYTES = 256 << 10;
constexpr int MAX_TAGS = 4000;
// Elements in one another. A table is measured several times for each one around it.
constexpr size_t MAX_DEPTH = 64;
constexpr int MAX_TABLE_DEPTH = 2;
constexpr int MAX_SPAN = 20;
// The rest are left out.
constexpr int MAX_PICTURES = 16;

using Names = std::initializer_list<std::string_view>;

constexpr Names INLINE = {"a", "b", "strong", "i", "em", "u", "s", "small", "span", "code"};
constexpr Names BLOCKS = {"h1",     "h2",   "h3",  "h4",     "p",          "div",        "section", "article", "header",
                          "footer", "main", "nav", "figure", "figcaption", "blockquote", "ul",      "ol",      "li",
                          "dl",     "dt",   "dd",  "table",  "caption",    "tr",         "th",      "td",      "hr"};
constexpr Names WITHOUT_CONTENTS = {"br", "hr", "img"};
// Their contents are no text of the page.
constexpr Names UNSEEN = {"script", "style", "title", "noscript", "template", "iframe",
                          "object", "svg",   "math",  "select",   "textarea", "button"};
// Many pages don't close these. Each ends where the next one begins, unless one of the others lies between.
constexpr Names ROWS = {"li", "dt", "dd", "tr", "th", "td"};
// The search for an open row stops at these, so an item of an inner list doesn't end the outer
// item around it.
constexpr Names AROUND_ROWS = {"ul", "ol", "dl", "table"};

bool Is(std::string_view name, Names names) {
    return std::ranges::find(names, name) != names.end();
}

bool IsLetter(char byte) {
    return (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z');
}

bool IsBlank(char byte) {
    return byte == ' ' || (byte >= '\t' && byte <= '\r');
}

bool IsInName(char byte) {
    return !IsBlank(byte) && byte != '=' && byte != '/' && byte != '>';
}

// Holds a view of the page, which must outlive it. It is good for one Run, which moves the result
// out.
class Rewriter {
public:
    explicit Rewriter(std::string_view page) : m_rest(page) {}

    std::string Run() {
        // Each branch takes at least one byte, so the loop comes to an end.
        while (!m_rest.empty() && m_is_sound) {
            if (m_rest.front() != '<') {
                AddText(TakeUntil("<"));
            } else if (Skip("<!--")) {
                // Comments are tried before other "<!" pieces, which end at the first ">" and
                // would spill the rest of a comment into the text.
                TakeUntil("-->");
                Skip("-->");
            } else if (m_rest.size() > 1 && (IsLetter(m_rest[1]) || m_rest[1] == '/')) {
                ReadTag();
            } else if (Skip("<!") || Skip("<?")) {
                TakeUntil(">");
                Skip(">");
            } else {
                m_rest.remove_prefix(1);
                // A "<" that begins no tag is text, so "a < b" becomes "a &lt; b".
                AddText("&lt;");
            }
        }
        CloseDownTo(0);
        return m_is_sound && m_shows_something ? std::move(m_plain) : std::string();
    }

private:
    bool Skip(std::string_view text) {
        if (!m_rest.starts_with(text)) return false;
        m_rest.remove_prefix(text.size());
        return true;
    }

    std::string_view TakeUntil(std::string_view text) {
        // If the text isn't found, this takes all that is left. An unclosed comment thus swallows
        // the rest of the page.
        const std::string_view taken = m_rest.substr(0, m_rest.find(text));
        m_rest.remove_prefix(taken.size());
        return taken;
    }

    std::string_view TakeWhile(auto holds) {
        const std::string_view taken(m_rest.begin(), std::ranges::find_if_not(m_rest, holds));
        m_rest.remove_prefix(taken.size());
        return taken;
    }

    void AddText(std::string_view text) {
        if (!std::ranges::all_of(text, IsBlank)) m_shows_something = true;
        m_plain += text;
    }

    void ReadTag() {
        m_rest.remove_prefix(1);
        const bool closes = Skip("/");
        const std::string name = Text::Lower(TakeWhile(IsInName));
        // Attributes are read before the name is judged, so that a tag which is left out is still
        // taken whole.
        const std::string attributes = ReadAttributes();
        if (closes) return Close(name);
        if (Is(name, UNSEEN)) return SkipPast(name);
        // An unknown tag is dropped, but what it contains is still read.
        if (!Is(name, INLINE) && !Is(name, BLOCKS) && !Is(name, WITHOUT_CONTENTS)) return;
        if (name == "img" && ++m_pictures > MAX_PICTURES) return;

        if (Is(name, BLOCKS)) EndParagraph();
        if (Is(name, ROWS)) EndOpenRow(name);
        m_plain += '<' + name + attributes + '>';
        if (name == "img") m_shows_something = true;
        if (!Is(name, WITHOUT_CONTENTS)) m_open.push_back(name);
        // Checked after the element is pushed, so it counts too. Once false, it ends the loop in
        // Run and voids the result.
        m_is_sound = ++m_tags <= MAX_TAGS && m_open.size() <= MAX_DEPTH &&
                     std::ranges::count(m_open, "table") <= MAX_TABLE_DEPTH;
    }

    // Takes all up to the end of the tag.
    std::string ReadAttributes() {
        std::string kept;
        for (;;) {
            // Stray slashes and equals signs are passed over here, so the name below has at least
            // one byte and each round moves on.
            TakeWhile([](char byte) { return IsBlank(byte) || byte == '/' || byte == '='; });
            if (m_rest.empty() || Skip(">")) return kept;
            const std::string name = Text::Lower(TakeWhile(IsInName));
            TakeWhile(IsBlank);
            if (!Skip("=")) continue;
            const std::string_view value = ReadValue();
            const int number = Text::Parse<int>(value).value_or(0);
            const bool is_span = Is(name, {"colspan", "rowspan"}) && number > 0 && number <= MAX_SPAN;
            // Other attributes, such as style, are left out. Values are written in double quotes
            // whatever the page used, so a double quote inside must be escaped: 'a"b' becomes
            // "a&quot;b".
            if (Is(name, {"class", "id", "href", "src"}) || is_span)
                kept += ' ' + name + "=\"" + Text::Replace(value, "\"", "&quot;") + '"';
        }
    }

    std::string_view ReadValue() {
        TakeWhile(IsBlank);
        // Empty at the end of the page, which then counts as a value without quotes. It views the
        // page itself and so stays valid after the Skip.
        const std::string_view quote = m_rest.substr(0, 1);
        if (quote != "\"" && quote != "'") return TakeWhile([](char byte) { return !IsBlank(byte) && byte != '>'; });
        Skip(quote);
        const std::string_view value = TakeUntil(quote);
        Skip(quote);
        return value;
    }

    // Passes over the contents as raw bytes, since a script may hold a "<" that begins no tag.
    // Without a closing tag the rest of the page is dropped.
    void SkipPast(std::string_view name) {
        while (!m_rest.empty()) {
            TakeUntil("</");
            Skip("</");
            if (Text::Lower(m_rest.substr(0, name.size())) != name) continue;
            TakeUntil(">");
            Skip(">");
            return;
        }
    }

    void Close(std::string_view name) {
        const auto open = std::ranges::find(m_open.rbegin(), m_open.rend(), name);
        // Closes what lies inside as well: with div, b and i open, "</b>" leaves one element and
        // writes "</i></b>". A closing tag that matches nothing open is ignored.
        if (open != m_open.rend()) CloseDownTo(m_open.rend() - open - 1);
    }

    // An open one ends at the next block.
    void EndParagraph() {
        // Inline elements on top are looked through, so a div after "<p><b>" closes both. Any
        // other element in between protects the paragraph.
        size_t count = m_open.size();
        while (count > 0 && Is(m_open[count - 1], INLINE)) --count;
        if (count > 0 && m_open[count - 1] == "p") CloseDownTo(count - 1);
    }

    void EndOpenRow(std::string_view name) {
        const auto is_alike = [&](std::string_view open) {
            // A cell or item ends any other but a row of a table; a "tr" ends only a "tr", along
            // with the cells in it.
            return open == name || (name != "tr" && open != "tr" && Is(open, ROWS));
        };
        for (size_t i = m_open.size(); i-- > 0 && !Is(m_open[i], AROUND_ROWS);) {
            if (is_alike(m_open[i])) return CloseDownTo(i);
            // A new cell belongs into the open row, so nothing outside that row is ended.
            if (name != "tr" && m_open[i] == "tr") return;
        }
    }

    void CloseDownTo(size_t count) {
        // Innermost first, or the closing tags would cross.
        for (; m_open.size() > count; m_open.pop_back()) m_plain += "</" + m_open.back() + '>';
    }

    std::string_view m_rest;
    std::string m_plain;
    std::vector<std::string> m_open;
    int m_tags = 0;
    int m_pictures = 0;
    bool m_is_sound = true;
    bool m_shows_something = false;
};

}  // namespace

std::string PlainHtml(std::string_view page) {
    // The cheap test of the size comes first, so a huge page isn't scanned at all.
    return page.size() <= MAX_BYTES && Text::IsUtf8(page) ? Rewriter(page).Run() : std::string();
}
