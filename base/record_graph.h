// Records as an object graph: the binary form of cache files and script assets. Unlike JSON it keeps maps, absent
// sub-records and polymorphic fields.
//
//     file    = "TWG1" text(name of the root record) chunk(root) checksum(8 bytes)
//     chunk   = kind(1 byte) length(4 bytes) body          text = length(4 bytes) bytes
//     body of a flag or number: its bytes       of a text or block: its bytes
//          of a record: { text(field name) chunk }         of a list or optional: { chunk }
//          of a map: { chunk(key) chunk(value) }           of a polymorphic field: [ text(class name) chunk ]
//
// Numbers are little-endian. Fields go by name, so a file outlives changes to its record: an unknown name is skipped
// and a missing one keeps its default.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/record.h"

// The bytes of a record of this type.
std::string WriteGraph(const ValueType& type, const void* record);
// Reads over a record; see FromGraph. False when the bytes are damaged, which leaves the record half written.
bool ReadGraph(const ValueType& type, void* record, std::string_view bytes, std::string* why);

template <Record T>
std::string ToGraph(const T& record) {
    return WriteGraph(TypeOf<T>(), &record);
}

// The record in the bytes; zero bytes may follow it. Gives none, and `why` the reason, when they are damaged, hold
// another record or a field of another kind, or name a class that is not registered.
template <Record T>
std::optional<T> FromGraph(std::string_view bytes, std::string* why = nullptr) {
    std::optional<T> record(std::in_place);
    if (!ReadGraph(TypeOf<T>(), &*record, bytes, why)) record.reset();
    return record;
}
