/*
 * Rebuilds at run time what the compiler made of an enumeration, from the text of its declaration.
 * The constructor splits that text at the commas and counts values as C++ does; both Find methods
 * then search the finished list from the front.
 */
#include "base/enum.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "base/numbers.h"
#include "base/text.h"

namespace {

int32_t ParseLiteral(std::string_view literal) {
    const bool is_hex = literal.starts_with("0x");
    const char* end = literal.data() + literal.size();
    int32_t value = 0;
    // from_chars takes no "0x", hence the skip. An expression such as "1 << 2" stops at the space
    // and throws, as does a number too large for int32_t.
    const auto [stop, error] = std::from_chars(literal.data() + (is_hex ? 2 : 0), end, value, is_hex ? 16 : 10);
    if (error != std::errc() || stop != end) {
        throw std::logic_error(Text::Fill("The enumeration value '{0}' is not a plain number", literal));
    }
    return value;
}

}  // namespace

EnumTable::EnumTable(std::string_view name, std::string_view declaration) : m_name(name) {
    int32_t value = 0;
    for (std::string_view entry : Text::Split(declaration, ',')) {
        // A comma after the last member leaves an empty entry.
        if (Text::Trim(entry).empty()) continue;
        const size_t equals = entry.find('=');
        if (equals != std::string_view::npos) value = ParseLiteral(Text::Trim(entry.substr(equals + 1)));
        std::string_view member = Text::Trim(entry.substr(0, equals));
        if (member.ends_with('_')) member.remove_suffix(1);
        m_members.push_back({member, value});
        // "A, B = 4, C" gives 0, 4 and 5.
        value = WrapAdd(value, 1);
    }
}

const EnumTable::Member* EnumTable::Find(int32_t value) const {
    // Where two members share a value, the one declared first gives the name.
    const auto found = std::ranges::find(m_members, value, &Member::value);
    return found == m_members.end() ? nullptr : &*found;
}

const EnumTable::Member* EnumTable::Find(std::string_view name) const {
    const auto found = std::ranges::find(m_members, name, &Member::name);
    return found == m_members.end() ? nullptr : &*found;
}
