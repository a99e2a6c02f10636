/*
 * Appends JSON tokens to one growing string and tells from its last character whether a comma is
 * due, so no nesting is tracked.
 */
#include "base/json_events.h"

namespace JsonEvents {

void Writer::Text(std::string_view text) {
    constexpr std::string_view ESCAPED = "\"\\\b\f\n\r\t";
    constexpr std::string_view ESCAPES = "\"\\bfnrt";
    constexpr std::string_view HEX = "0123456789ABCDEF";

    Put("\"");
    for (const char letter : text) {
        // The cast keeps UTF-8 bytes from 0x80 up, negative in a signed char, out of the escapes.
        if (static_cast<unsigned char>(letter) >= ' ' && letter != '"' && letter != '\\') {
            m_text += letter;
        } else if (const size_t at = ESCAPED.find(letter); at != std::string_view::npos) {
            m_text += {'\\', ESCAPES[at]};
        } else {
            m_text += {'\\', 'u', '0', '0', HEX[letter / 16], HEX[letter % 16]};
        }
    }
    m_text += '"';
}

void Writer::Key(std::string_view key) {
    Text(key);
    m_text += ':';
}

void Writer::Put(std::string_view start) {
    // Texts end in a quote, so a brace inside one isn't taken for an opening.
    const bool is_first = m_text.empty() || m_text.back() == '{' || m_text.back() == '[' || m_text.back() == ':';
    if (!is_first) m_text += ',';
    m_text += start;
}

}  // namespace JsonEvents
