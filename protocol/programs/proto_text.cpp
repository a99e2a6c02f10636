// Prints the schema in the language of Protocol Buffers.

#include <algorithm>
#include <set>
#include <stdexcept>

#include "base/enum.h"
#include "base/text.h"
#include "protocol/programs/schema.h"

namespace protos {
namespace {

// Optional and list types give their element's name, since DeclareField's label says the rest.
// Enums and messages fall through to a search of the schema by address, not by name, so a field
// must point at the very ValueType that the schema holds.
std::string TypeName(const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Bool: return "bool";
        case ValueKind::Int32: return "int32";
        case ValueKind::Int64: return "int64";
        case ValueKind::Double: return "double";
        case ValueKind::Text: return "string";
        case ValueKind::Block: return "bytes";
        case ValueKind::Optional:
        case ValueKind::List: return TypeName(*type.element);
        default: break;
    }
    const auto named = std::ranges::find(Schema(), &type, [](const auto& entry) { return entry.second.type; });
    if (named == Schema().end()) throw std::logic_error("A field has a type that is not in the schema");
    return named->first;
}

// Without a dot, find gives npos and the whole name is kept; "LobbyResponse.Skin.Selected" gives
// "LobbyResponse".
std::string Outermost(const std::string& name) {
    return name.substr(0, name.find('.'));
}

// Adds the outermost type around this one, and those around all that its fields name.
void AddWithNeeds(std::set<std::string>& outermost, const std::string& name) {
    // Scalars such as "int32" end here, as they aren't in the schema. Inserting before the fields
    // are followed also ends the recursion when types refer to each other.
    if (!Schema().contains(name) || !outermost.insert(Outermost(name)).second) return;
    for (const auto& [inner, entry] : Schema()) {
        // Declare prints an outermost type with everything nested in it, so the fields of all its
        // nested messages count, not just those of `name`.
        if (!entry.type->fields || Outermost(inner) != Outermost(name)) continue;
        for (const Field& field : entry.type->fields()) AddWithNeeds(outermost, TypeName(*field.type));
    }
}

std::string DeclareEnum(const EnumTable& table, const std::string& indent) {
    std::string text = Text::Fill("{0}enum {1} {{\n", indent, table.Name());
    for (const auto& [name, value] : table.Members()) text += Text::Fill("{0}  {1} = {2};\n", indent, name, value);
    return text + indent + "}\n";
}

std::string DeclareField(const Field& field, const std::string& indent) {
    const std::string_view label = field.type->kind == ValueKind::List ? "repeated" : "optional";
    return Text::Fill("{0}{1} {2} {3} = {4};\n", indent, label, TypeName(*field.type), WireName(field), field.number);
}

std::string Declare(const std::string& name, const std::string& indent) {
    const ValueType& type = *Schema().at(name).type;
    if (type.kind == ValueKind::Enum) return DeclareEnum(type.members(), indent);
    std::string text = Text::Fill("{0}message {1} {{\n", indent, type.name);
    for (const auto& [inner, entry] : Schema()) {
        // Takes direct children only: for "LobbyResponse" (13 characters), "LobbyResponse.Skin"
        // has its last dot at 13, but "LobbyResponse.Skin.Selected" has it at 18 and is left to
        // the recursive call.
        if (inner.starts_with(name) && inner.rfind('.') == name.size()) text += Declare(inner, indent + "  ");
    }
    for (const Field& field : type.fields()) {
        if (field.number != 0) text += DeclareField(field, indent + "  ");
    }
    return text + indent + "}\n";
}

}  // namespace

std::string_view WireName(const Field& field) {
    // These names end in an underscore because the bare words are C++ keywords; the bool then
    // subtracts 1 from the length. Other names keep theirs, such as `event_`.
    const bool is_keyword = field.name == "auto_" || field.name == "char_";
    return field.name.substr(0, field.name.size() - is_keyword);
}

std::string ProtoText(std::string_view package, const std::string& only) {
    // Being a set, it prints each type once and in sorted order.
    std::set<std::string> outermost;
    for (const auto& [name, entry] : Schema()) {
        if (only.empty() || name == only) AddWithNeeds(outermost, name);
    }
    std::string text = Text::Fill("syntax = \"proto2\";\n\npackage {0};\n", package);
    for (const std::string& name : outermost) text += "\n" + Declare(name, "");
    return text;
}

}  // namespace protos
