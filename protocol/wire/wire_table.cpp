#include "protocol/wire/wire_table.h"

#include <mutex>
#include <stdexcept>

#include "base/record.h"
#include "base/text.h"
#include "protocol/result_codes.h"

namespace protos {
namespace {

[[noreturn]] void Refuse(const Field& field) {
    throw std::logic_error(Text::Fill("The field {0} can't travel on the wire", field.name));
}

const ValueType& ValueTypeOf(const Field& field) {
    return field.type->element ? *field.type->element : *field.type;
}

WireKind KindOf(const Field& field) {
    switch (ValueTypeOf(field).kind) {
        case ValueKind::Int32: return WireKind::Int32;
        case ValueKind::Int64: return WireKind::Int64;
        case ValueKind::Bool: return WireKind::Flag;
        // Servers know more result codes than we do, and a refusal must reach the screen that waits for it.
        case ValueKind::Enum: return field.type == &TypeOf<ResultCode>() ? WireKind::Int32 : WireKind::Enum;
        case ValueKind::Double: return WireKind::Double;
        case ValueKind::Text: return WireKind::Text;
        case ValueKind::Block: return WireKind::Block;
        case ValueKind::Record: return WireKind::Message;
        default: Refuse(field);
    }
}

// Blocks and messages must be able to be absent, and nothing else may be.
bool FitsHolder(WireKind kind, const ValueType& type) {
    if (type.kind == ValueKind::List) return kind != WireKind::Double && kind != WireKind::Block;
    if (kind == WireKind::Block || kind == WireKind::Message) return type.kind == ValueKind::Optional;
    return !type.element;
}

WireType WireTypeOf(const WireField& field) {
    if (field.IsInteger()) return WireType::Varint;
    return field.kind == WireKind::Double ? WireType::Fixed64 : WireType::Delimited;
}

WireField Describe(const Field& field) {
    WireField wire{.offset = field.offset, .kind = KindOf(field), .is_list = field.type->kind == ValueKind::List};
    if (field.number <= 0 || !FitsHolder(wire.kind, *field.type)) Refuse(field);
    wire.key = field.number << WIRE_TYPE_BITS | NumberOf(WireTypeOf(wire));
    if (field.type->element) wire.holder = field.type;
    if (wire.kind == WireKind::Enum) {
        wire.members = &ValueTypeOf(field).members();
        while (wire.members->Find(static_cast<int32_t>(wire.gapless))) ++wire.gapless;
    }
    return wire;
}

}  // namespace

const WireTable& WireTable::Of(const ValueType& type) {
    static std::mutex mutex;
    static Tables tables;
    const std::lock_guard lock(mutex);
    return FindOrMake(tables, type);
}

const WireTable& WireTable::FindOrMake(Tables& tables, const ValueType& type) {
    // A table is entered before it is filled, so that a message may hold its own type.
    const auto [entry, is_new] = tables.try_emplace(&type);
    try {
        if (is_new) entry->second.Fill(tables, type);
    } catch (...) {
        tables.erase(entry);
        throw;
    }
    return entry->second;
}

void WireTable::Fill(Tables& tables, const ValueType& type) {
    const std::span<const Field> fields = type.fields();
    if (fields.empty() || fields[0].number != 0 || fields[0].type != &TypeOf<Optional<Bytes>>()) {
        throw std::logic_error(Text::Fill("The record {0} is no message", type.name));
    }
    m_unknown_offset = fields[0].offset;
    m_fields.reserve(fields.size());
    for (const Field& field : fields.subspan(1)) {
        WireField& wire = m_fields.emplace_back(Describe(field));
        if (wire.kind == WireKind::Message) wire.message = &FindOrMake(tables, ValueTypeOf(field));
        if (field.number < std::ssize(m_by_number)) {
            throw std::logic_error(Text::Fill("The field numbers of {0} don't ascend", type.name));
        }
        m_by_number.resize(field.number);
        m_by_number.push_back(&wire);
    }
}

}  // namespace protos
