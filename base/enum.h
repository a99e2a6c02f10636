// Enumerations that know their names.
//
//     ENUM(Season, Spring, Summer, Winter = 4);
//
// declares a 32-bit `enum class` and its one list of values and names. A value is a plain decimal or hexadecimal
// number. Inside a class, write NESTED_ENUM; for a set of bits, FLAG_ENUM. A name that the C library has taken for a
// macro is declared with an underscore after it, which is no part of the name.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

// The names and values of one enumeration, in the order of declaration.
class EnumTable {
public:
    struct Member {
        std::string_view name;
        int32_t value;
    };

    // Reads the text between the braces of the declaration. Both texts must outlive the table.
    EnumTable(std::string_view name, std::string_view declaration);

    std::string_view Name() const { return m_name; }
    std::span<const Member> Members() const { return m_members; }
    // The first member with this value, or none.
    const Member* Find(int32_t value) const;
    // The member with exactly this name, or none.
    const Member* Find(std::string_view name) const;

private:
    std::string_view m_name;
    std::vector<Member> m_members;
};

#define ENUM(Name, ...) DECLARE_ENUM(inline, Name, #__VA_ARGS__, __VA_ARGS__)
#define NESTED_ENUM(Name, ...) DECLARE_ENUM(friend, Name, #__VA_ARGS__, __VA_ARGS__)
#define DECLARE_ENUM(linkage, Name, declaration, ...)     \
    enum class Name : int32_t { __VA_ARGS__ };            \
    linkage const EnumTable& DescribeEnum(Name) {         \
        static const EnumTable table(#Name, declaration); \
        return table;                                     \
    }                                                     \
    static_assert(sizeof(DescribeEnum(Name{})) > 0)

#define FLAG_ENUM(Name, ...)                               \
    DECLARE_ENUM(inline, Name, #__VA_ARGS__, __VA_ARGS__); \
    constexpr Name operator|(Name a, Name b) {             \
        return Name{int32_t(a) | int32_t(b)};              \
    }                                                      \
    constexpr Name operator&(Name a, Name b) {             \
        return Name{int32_t(a) & int32_t(b)};              \
    }                                                      \
    constexpr Name& operator|=(Name& a, Name b) {          \
        return a = a | b;                                  \
    }                                                      \
    static_assert(FlagEnum<Name>)

template <class E>
concept FlagEnum = std::is_enum_v<E> && requires(E flags) { flags |= flags; };

// Whether two sets of bits have one in common.
template <FlagEnum E>
constexpr bool HasAny(E flags, E wanted) {
    return (flags & wanted) != E{};
}

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) { DescribeEnum(value); };

template <NamedEnum E>
const EnumTable& EnumTableOf() {
    return DescribeEnum(E{});
}

// The number behind an enumeration value.
template <class E>
    requires std::is_enum_v<E>
constexpr auto NumberOf(E value) {
    return static_cast<std::underlying_type_t<E>>(value);
}

// The name of a value; empty for a number that has none.
template <NamedEnum E>
std::string_view NameOf(E value) {
    const EnumTable::Member* member = EnumTableOf<E>().Find(NumberOf(value));
    return member ? member->name : std::string_view();
}

// The value with exactly this name.
template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
    const EnumTable::Member* member = EnumTableOf<E>().Find(name);
    return member ? std::optional(static_cast<E>(member->value)) : std::nullopt;
}

// All values, in the order of declaration.
template <NamedEnum E>
std::vector<E> ValuesOf() {
    std::vector<E> values;
    for (const EnumTable::Member& member : EnumTableOf<E>().Members()) values.push_back(static_cast<E>(member.value));
    return values;
}
