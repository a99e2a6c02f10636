// Messages as Protocol Buffers bytes, and back. Any thread may call these.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/record.h"

namespace protos {

// Why some bytes are no message.
ENUM(WireError,
     CutOff,          // they end inside a field
     BadFieldNumber,  // 0, or more than a key can hold
     WrongWireType,   // none that exists, or none that the field can take
     StrayGroupEnd,   // it closes no group, or not the open one
     NumberTooLarge,  // for 64 bits, or for its 32-bit field
     BadFlag,         // neither 0 nor 1
     BadEnumValue,    // outside its set; only result codes may be
     NestedTooDeep);

// How deep records, and the groups among unknown fields, may lie inside a message.
constexpr int MAX_WIRE_DEPTH = 32;

// The walkers behind ToWire and FromWire. A message that ReadMessage fails on is left half filled.
std::string WriteMessage(const ValueType& type, const void* message);
std::optional<WireError> ReadMessage(const ValueType& type, void* message, std::string_view bytes);

// The fields that differ from their default, by ascending number, and then the unknown ones. Raises an error for an
// enumeration value outside its set.
template <Record T>
std::string ToWire(const T& message) {
    return WriteMessage(TypeOf<T>(), &message);
}

// The message in these bytes, or none; `why` then tells the reason. No bytes at all are a message of defaults.
template <Record T>
std::optional<T> FromWire(std::string_view bytes, WireError* why = nullptr) {
    std::optional<T> message(std::in_place);
    if (const std::optional<WireError> error = ReadMessage(TypeOf<T>(), &*message, bytes)) {
        if (why) *why = *error;
        message.reset();
    }
    return message;
}

}  // namespace protos
