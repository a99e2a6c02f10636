// Comparing records and showing them in the log.
#pragma once

#include <string>

#include "base/record.h"

bool SameValue(const ValueType& type, const void* a, const void* b);
std::string DumpValue(const ValueType& type, const void* value);

// Whether all fields hold the same, all the way down. Reals are compared bit for bit.
template <Record T>
bool SameRecord(const T& a, const T& b) {
    return SameValue(TypeOf<T>(), &a, &b);
}

// One line for the log, such as Gift{sender: "Ida", token: <hidden>}. Fields that still have their default are left
// out, and secrets never show.
template <Record T>
std::string Dump(const T& record) {
    return DumpValue(TypeOf<T>(), &record);
}
