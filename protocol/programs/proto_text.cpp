// Prints the schema in the language of Protocol Buffers.

#include <algorithm>
#include <stdexcept>

#include "base/enum.h"
#include "base/text.h"
#include "protocol/programs/schema.h"

namespace protos {
namespace {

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
    return ".protos." + named->first;
}

std::string DeclareField(const Field& field) {
    const std::string_view label = field.type->kind == ValueKind::List ? "repeated" : "optional";
    return Text::Fill("{0} {1} {2} = {3};", label, TypeName(*field.type), WireName(field), field.number);
}

std::string DeclareScope(const std::string& scope, const std::string& indent);

std::string DeclareType(const std::string& full_name, const ValueType& type, const std::string& indent) {
    const std::string inner = indent + "  ";
    std::string body;
    if (type.kind == ValueKind::Enum) {
        for (const auto& [name, value] : type.members().Members())
            body += Text::Fill("{0}{1} = {2};\n", inner, name, value);
        return Text::Fill("{0}enum {1} {{\n{2}{0}}}\n", indent, type.members().Name(), body);
    }
    body = DeclareScope(full_name + ".", inner);
    for (const Field& field : type.fields()) {
        if (field.number != 0) body += inner + DeclareField(field) + "\n";
    }
    return Text::Fill("{0}message {1} {{\n{2}{0}}}\n", indent, type.name, body);
}

// Declares the types that lie directly in a scope, such as "Rune.".
std::string DeclareScope(const std::string& scope, const std::string& indent) {
    std::string text;
    for (const auto& [name, entry] : Schema()) {
        if (!name.starts_with(scope) || name.find('.', scope.size()) != std::string::npos) continue;
        text += (scope.empty() ? "\n" : "") + DeclareType(name, *entry.type, indent);
    }
    return text;
}

}  // namespace

std::string_view WireName(const Field& field) {
    const bool is_keyword = field.name == "auto_" || field.name == "char_";
    return field.name.substr(0, field.name.size() - is_keyword);
}

std::string ProtoText() {
    return "syntax = \"proto2\";\n\npackage protos;\n" + DeclareScope("", "");
}

}  // namespace protos
