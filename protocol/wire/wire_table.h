// A message's field table in the shape that the reader and the writer walk fastest.
#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <vector>

#include "base/enum.h"
#include "base/field_table.h"

namespace protos {

class WireTable;

// How a value is laid out: the low three bits of the key before it.
enum class WireType : uint8_t { Varint, Fixed64, Delimited, GroupStart, GroupEnd, Fixed32 };

constexpr int WIRE_TYPE_BITS = 3;
// A varint has seven bits to a byte, lowest first; the eighth says that another byte follows.
constexpr int VARINT_BITS = 7;
constexpr uint8_t VARINT_MORE = 0x80;

// What the values of a field are. The integers come first.
enum class WireKind : uint8_t { Int32, Int64, Flag, Enum, Double, Text, Block, Message };

// One numbered field.
struct WireField {
    // Whether its values travel as varints.
    bool IsInteger() const { return kind <= WireKind::Enum; }
    // Whether a field of the kind Enum may hold this number.
    bool Allows(int32_t value) const { return static_cast<uint32_t>(value) < gapless || members->Find(value); }

    uint32_t offset = 0;
    // The number and the wire type that it is written with.
    uint32_t key = 0;
    WireKind kind = WireKind::Int32;
    bool is_list = false;
    // Enum: every number from 0 up to this one is among the members.
    uint32_t gapless = 0;
    const EnumTable* members = nullptr;
    // The list or Optional around the values, if there is one.
    const ValueType* holder = nullptr;
    const WireTable* message = nullptr;
};

// The fields of one message by number, with all that can be settled beforehand settled. Tables are made on first use
// and last as long as the program.
class WireTable {
public:
    // Raises an error for a record that is no message, or has a field that can't travel.
    static const WireTable& Of(const ValueType& type);

    // By ascending number.
    std::span<const WireField> Fields() const { return m_fields; }
    // The field with this number, or none.
    const WireField* Find(uint32_t number) const { return number < m_by_number.size() ? m_by_number[number] : nullptr; }
    // Where the message keeps its unknown fields, as an Optional<Bytes>.
    uint32_t UnknownOffset() const { return m_unknown_offset; }

private:
    using Tables = std::map<const ValueType*, WireTable>;

    static const WireTable& FindOrMake(Tables& tables, const ValueType& type);
    void Fill(Tables& tables, const ValueType& type);

    std::vector<WireField> m_fields;
    std::vector<const WireField*> m_by_number;
    uint32_t m_unknown_offset = 0;
};

}  // namespace protos
