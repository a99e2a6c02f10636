// The whole schema, for the tools and tests that need every message. It follows from the declarations alone.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/field_table.h"

namespace protos {

// A message or an enumeration.
struct SchemaEntry {
    const ValueType* type = nullptr;
    // Makes a fresh value of it.
    std::shared_ptr<void> (*make)() = nullptr;
};

// All of them by full name, such as "Rune.Stat".
const std::map<std::string, SchemaEntry>& Schema();

// The name of a field in the schema: its own, less the underscore that only C++ needs.
std::string_view WireName(const Field& field);

// The schema as a proto2 file: all of it, or only one message and what that needs.
std::string ProtoText(std::string_view package, const std::string& only = "");

}  // namespace protos
