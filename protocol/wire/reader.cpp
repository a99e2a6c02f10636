// The one reader of all messages. Nothing is allocated before the bytes that it is for have been seen.

#include <bit>
#include <limits>
#include <utility>

#include "protocol/wire/wire.h"
#include "protocol/wire/wire_table.h"

namespace protos {
namespace {

static_assert(std::endian::native == std::endian::little, "Fixed-width values are copied as they are");

// Ends the whole read; ReadMessage catches it.
[[noreturn]] void Fail(WireError error) {
    throw error;
}

// What stands before each value.
struct Key {
    uint32_t Number() const { return bits >> WIRE_TYPE_BITS; }
    WireType Type() const { return static_cast<WireType>(bits & ((1 << WIRE_TYPE_BITS) - 1)); }
    bool operator==(const Key&) const = default;

    uint32_t bits;
};

// Gives the value and the place after it. It stands apart so that the common case, one byte, is small enough to inline.
[[gnu::noinline]] std::pair<uint64_t, const char*> TakeLongVarint(const char* next, const char* end) {
    uint64_t value = 0;
    for (int shift = 0; shift < 64; shift += VARINT_BITS) {
        if (next == end) Fail(WireError::CutOff);
        const uint64_t byte = static_cast<uint8_t>(*next++);
        value |= (byte & ~uint64_t{VARINT_MORE}) << shift;
        if (byte < VARINT_MORE && (shift < 63 || byte <= 1)) return {value, next};
    }
    Fail(WireError::NumberTooLarge);
}

// The bytes that are left of one message. Nothing taken from it reaches past its end.
class Input {
public:
    explicit Input(std::string_view bytes) : m_next(bytes.data()), m_end(m_next + bytes.size()) {}

    bool AtEnd() const { return m_next == m_end; }
    const char* Position() const { return m_next; }

    uint64_t Varint() {
        if (!AtEnd() && static_cast<uint8_t>(*m_next) < VARINT_MORE) [[likely]]
            return static_cast<uint8_t>(*m_next++);
        const auto [value, next] = TakeLongVarint(m_next, m_end);
        m_next = next;
        return value;
    }

    Key NextKey() {
        const uint64_t bits = Varint();
        if (bits > std::numeric_limits<uint32_t>::max()) Fail(WireError::BadFieldNumber);
        return Key{static_cast<uint32_t>(bits)};
    }

    template <class Number>
    Number Fixed() {
        return LoadNumber<Number>(Take(sizeof(Number)).data());
    }

    std::string_view Delimited() { return Take(Varint()); }

private:
    std::string_view Take(uint64_t size) {
        if (size > static_cast<uint64_t>(m_end - m_next)) Fail(WireError::CutOff);
        m_next += size;
        return {m_next - size, size};
    }

    const char* m_next;
    const char* m_end;
};

[[noreturn]] void FailOn(WireType type) {
    Fail(type == WireType::GroupEnd ? WireError::StrayGroupEnd : WireError::WrongWireType);
}

int Deeper(int depth) {
    if (depth == MAX_WIRE_DEPTH) Fail(WireError::NestedTooDeep);
    return depth + 1;
}

int64_t TakeInteger(Input& input, WireType type) {
    if (type == WireType::Varint) [[likely]]
        return static_cast<int64_t>(input.Varint());
    if (type == WireType::Fixed64) return input.Fixed<int64_t>();
    if (type == WireType::Fixed32) return input.Fixed<int32_t>();
    FailOn(type);
}

double TakeDouble(Input& input, WireType type) {
    if (type != WireType::Fixed64) FailOn(type);
    return input.Fixed<double>();
}

std::string_view TakeDelimited(Input& input, WireType type) {
    if (type != WireType::Delimited) FailOn(type);
    return input.Delimited();
}

// Some writers don't extend the sign, so the unsigned range is taken too. Beyond it, cutting the number down could
// turn a refusal into OK.
int32_t Narrow(int64_t value) {
    if (value < std::numeric_limits<int32_t>::min() || value > std::numeric_limits<uint32_t>::max()) {
        Fail(WireError::NumberTooLarge);
    }
    return static_cast<int32_t>(value);
}

void StoreInteger(const WireField& field, void* target, int64_t value) {
    if (field.kind == WireKind::Int64) return StoreNumber(target, value);
    if (field.kind == WireKind::Flag) {
        if (value != 0 && value != 1) Fail(WireError::BadFlag);
        return StoreNumber(target, value == 1);
    }
    const int32_t number = Narrow(value);
    if (field.kind == WireKind::Enum && !field.Allows(number)) Fail(WireError::BadEnumValue);
    StoreNumber(target, number);
}

void Join(void* block, std::string_view more) {
    Optional<Bytes>& held = ValueAs<Optional<Bytes>>(block);
    Bytes& bytes = held ? *held : held.emplace();
    bytes.insert(bytes.end(), more.begin(), more.end());
}

void SkipValue(Input& input, WireType type) {
    if (type == WireType::Delimited) {
        input.Delimited();
    } else {
        TakeInteger(input, type);
    }
}

// Gives what is left after the value of an unknown field, which may be a whole group.
Input SkipUnknown(Input input, Key key, int depth) {
    if (key.Number() == 0) Fail(WireError::BadFieldNumber);
    if (key.Type() == WireType::GroupStart) {
        const int inner_depth = Deeper(depth);
        const Key end{key.Number() << WIRE_TYPE_BITS | NumberOf(WireType::GroupEnd)};
        for (Key inner = input.NextKey(); inner != end; inner = input.NextKey()) {
            input = SkipUnknown(input, inner, inner_depth);
        }
    } else {
        SkipValue(input, key.Type());
    }
    return input;
}

// How many values follow one another under this key. Knowing it, a list grows once for all of them.
size_t CountRun(Input input, Key key) {
    size_t count = 0;
    do {
        SkipValue(input, key.Type());
        ++count;
    } while (!input.AtEnd() && input.NextKey() == key);
    return count;
}

void ReadFields(const WireTable& table, void* message, Input input, int depth);

// Reads one value into an element of a list or into a single field. A block or message that is there is added to.
[[gnu::always_inline]] inline void ReadValue(const WireField& field, void* target, Input& input, WireType type,
                                             int depth) {
    if (field.IsInteger()) return StoreInteger(field, target, TakeInteger(input, type));
    if (field.kind == WireKind::Double) return StoreNumber(target, TakeDouble(input, type));
    const std::string_view bytes = TakeDelimited(input, type);
    if (field.kind == WireKind::Block) return Join(target, bytes);
    if (field.kind == WireKind::Message) {
        void* const message = field.is_list ? target : field.holder->add(target);
        return ReadFields(*field.message, message, Input(bytes), Deeper(depth));
    }
    ValueAs<std::string>(target) = bytes;
}

void ReadPacked(const WireField& field, void* list, std::string_view bytes) {
    for (Input input(bytes); !input.AtEnd();) {
        const int64_t value = TakeInteger(input, WireType::Varint);
        StoreInteger(field, field.holder->add(list), value);
    }
}

void ReadList(const WireField& field, void* list, Input& input, Key key, int depth) {
    if (field.IsInteger() && key.Type() == WireType::Delimited) {
        return ReadPacked(field, list, input.Delimited());
    }
    const size_t count = CountRun(input, key);
    const size_t stride = field.holder->element->size;
    std::byte* element = static_cast<std::byte*>(field.holder->extend(list, count));
    for (size_t i = 0; i < count; ++i, element += stride) {
        if (i > 0) input.NextKey();
        ReadValue(field, element, input, key.Type(), depth);
    }
}

void ReadFields(const WireTable& table, void* message, Input input, int depth) {
    std::byte* const base = static_cast<std::byte*>(message);
    while (!input.AtEnd()) {
        const char* const start = input.Position();
        const Key key = input.NextKey();
        const WireField* field = table.Find(key.Number());
        if (!field) {
            input = SkipUnknown(input, key, depth);
            Join(base + table.UnknownOffset(), {start, input.Position()});
        } else if (field->is_list) {
            ReadList(*field, base + field->offset, input, key, depth);
        } else {
            ReadValue(*field, base + field->offset, input, key.Type(), depth);
        }
    }
}

}  // namespace

std::optional<WireError> ReadMessage(const ValueType& type, void* message, std::string_view bytes) {
    try {
        ReadFields(WireTable::Of(type), message, Input(bytes), 0);
        return std::nullopt;
    } catch (WireError error) {
        return error;
    }
}

}  // namespace protos
