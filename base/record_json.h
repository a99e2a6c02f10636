// Records as JSON text.
//
// Every field stands under its own name in the order of declaration, base class first. Enumerations are numbers. Maps
// and polymorphic fields are left out. An absent sub-record is written as an empty one. Reals come back bit for bit.
#pragma once

#include <optional>
#include <string>

#include "base/record.h"

// The text of a value of this type.
std::string WriteJson(const ValueType& type, const void* value);
// Reads over a value; see FromJson. False when the text is damaged, which leaves the value half written.
bool ReadJson(const ValueType& type, void* value, std::string text, std::string* why);

template <Record T>
std::string ToJson(const T& record) {
    return WriteJson(TypeOf<T>(), &record);
}

// Reads into a freshly constructed record: missing keys keep its values, unknown keys are skipped, zero characters
// after the last brace are ignored. Damaged text gives none, and `why` the reason. The text is parsed in place, so
// move a long one in.
template <Record T>
std::optional<T> FromJson(std::string text, std::string* why = nullptr) {
    std::optional<T> record(std::in_place);
    if (!ReadJson(TypeOf<T>(), &*record, std::move(text), why)) record.reset();
    return record;
}
