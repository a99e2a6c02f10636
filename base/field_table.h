// What code that walks records knows of them at run time. Records are declared with base/record.h; readers, writers,
// comparison and dump need only this file, and so are written once, without templates.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <functional>
#include <span>
#include <stdexcept>
#include <string_view>
#include <vector>

class EnumTable;
struct ValueType;

// A block of bytes in a record.
using Bytes = std::vector<uint8_t>;

// Stored files hold these numbers: add new kinds at the end.
enum class ValueKind : uint8_t {
    Bool,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double,
    Enum,      // held as an int32_t
    Text,      // std::string
    Block,     // Bytes
    Record,    // has fields
    Optional,  // one element or none
    Poly,      // one record of a registered class, or none
    List,
    Map,
};

// One field of a record.
struct Field {
    std::string_view name;
    const ValueType* type = nullptr;
    uint32_t offset = 0;
    // Its number on the wire, or 0.
    int32_t number = 0;
    // A password, token or device id: never shown.
    bool is_secret = false;

    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
};

// A value together with its type.
struct TypedValue {
    const ValueType* type = nullptr;
    void* value = nullptr;
};

// What an optional, a polymorphic pointer or a list holds.
struct Elements {
    const ValueType* type = nullptr;
    const void* first = nullptr;
    size_t count = 0;

    const void* operator[](size_t index) const;
};

// One entry of a map.
struct MapEntry {
    const void* key;
    const void* value;
};

// The description of one C++ type that a field can have. Members that don't apply to its kind are null.
struct ValueType {
    ValueKind kind;
    size_t size;
    // Gives the value the state of a freshly constructed one.
    void (*reset)(void* value) = nullptr;

    // Enum, if it was declared with ENUM.
    const EnumTable& (*members)() = nullptr;

    // Record: its name, its fields (those of the base class first) and one freshly constructed instance.
    std::string_view name = "";
    std::span<const Field> (*fields)() = nullptr;
    const void* (*fresh)() = nullptr;

    // Optional, List, and the values of a Map.
    const ValueType* element = nullptr;
    // Optional, Poly and List.
    Elements (*elements)(const void* holder) = nullptr;
    // A List gets a new last element; an Optional makes its element unless it has one.
    void* (*add)(void* holder) = nullptr;
    // A List gets so many new last elements at once. Gives the first of them.
    void* (*extend)(void* list, size_t count) = nullptr;
    // Poly: holds a fresh record of the named class from now on. Gives nothing for a name that is not registered.
    TypedValue (*become)(void* holder, std::string_view class_name) = nullptr;

    // Map. Inserting calls `read_key` to fill a fresh key, and gives the value under it.
    const ValueType* key = nullptr;
    std::vector<MapEntry> (*entries)(const void* map) = nullptr;
    void* (*insert)(void* map, const std::function<void(void* key)>& read_key) = nullptr;
};

inline const void* Elements::operator[](size_t index) const {
    return static_cast<const std::byte*>(first) + index * type->size;
}

// The value behind an untyped pointer.
template <class T>
T& ValueAs(void* value) {
    return *static_cast<T*>(value);
}

template <class T>
const T& ValueAs(const void* value) {
    return *static_cast<const T*>(value);
}

// Whether the kind is a number or an enumeration.
constexpr bool IsNumber(ValueKind kind) {
    return kind >= ValueKind::Int32 && kind <= ValueKind::Enum;
}

// Calls `use` with a zero of the C++ type that holds numbers of this kind. Copy values in and out with LoadNumber and
// StoreNumber: an enumeration must not be touched through a reference to an integer.
template <class Use>
decltype(auto) WithNumberType(ValueKind kind, Use&& use) {
    switch (kind) {
        case ValueKind::Enum:
        case ValueKind::Int32: return use(int32_t{});
        case ValueKind::UInt32: return use(uint32_t{});
        case ValueKind::Int64: return use(int64_t{});
        case ValueKind::UInt64: return use(uint64_t{});
        case ValueKind::Float: return use(float{});
        case ValueKind::Double: return use(double{});
        default: throw std::logic_error("The value is not a number");
    }
}

template <class Number>
Number LoadNumber(const void* value) {
    Number number;
    std::memcpy(&number, value, sizeof number);
    return number;
}

template <class Number>
void StoreNumber(void* value, Number number) {
    std::memcpy(value, &number, sizeof number);
}

// The field with this name, or none. Fields mostly arrive in the order of their declaration, so the search starts at
// `next` and leaves it just past the find.
inline const Field* FindField(std::span<const Field> fields, std::string_view name, size_t& next) {
    for (size_t tried = 0; tried < fields.size(); ++tried) {
        if (next >= fields.size()) next = 0;
        const Field& field = fields[next++];
        if (field.name == name) return &field;
    }
    return nullptr;
}
