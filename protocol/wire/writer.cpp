// The one writer of all messages.

#include <algorithm>
#include <bit>
#include <cstring>
#include <stdexcept>

#include "base/text.h"
#include "protocol/wire/wire.h"
#include "protocol/wire/wire_table.h"

namespace protos {
namespace {

// A key and the longest varint: enough for any field but for the content of a delimited one.
constexpr size_t MAX_HEAD_SIZE = 5 + 10;

char* PutVarint(char* out, uint64_t value) {
    for (; value >= VARINT_MORE; value >>= VARINT_BITS) *out++ = static_cast<char>(value | VARINT_MORE);
    *out++ = static_cast<char>(value);
    return out;
}

[[noreturn]] void RefuseValue(const WireField& field, int32_t value) {
    throw std::logic_error(Text::Fill("{0} is no value of {1}", value, field.members->Name()));
}

int64_t LoadInteger(const WireField& field, const void* value) {
    if (field.kind == WireKind::Int64) return LoadNumber<int64_t>(value);
    if (field.kind == WireKind::Flag) return LoadNumber<bool>(value);
    const int32_t number = LoadNumber<int32_t>(value);
    if (field.kind == WireKind::Enum && !field.Allows(number)) RefuseValue(field, number);
    return number;
}

std::string_view ViewOf(const Bytes& bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// Writes one message in a single pass. Each step takes the place to write at and gives the place after what it wrote:
// kept in a member, that place would have to be loaded anew after every byte.
class Writer {
public:
    std::string Write(const WireTable& table, const void* message) && {
        m_bytes.resize(Fields(m_bytes.data(), table, message) - m_bytes.data());
        return std::move(m_bytes);
    }

private:
    char* Fields(char* out, const WireTable& table, const void* message) {
        const std::byte* const base = static_cast<const std::byte*>(message);
        for (const WireField& field : table.Fields()) {
            out = field.holder ? Held(out, field, base + field.offset) : Single(out, field, base + field.offset);
        }
        const auto& unknown = ValueAs<Optional<Bytes>>(base + table.UnknownOffset());
        return unknown ? Raw(out, ViewOf(*unknown)) : out;
    }

    // A value that stands alone is left out while it has its default. -0.0 counts as that, NaN doesn't.
    char* Single(char* out, const WireField& field, const void* value) {
        if (field.kind <= WireKind::Enum) {
            const int64_t number = LoadInteger(field, value);
            return number == 0 ? out : Head(out, field, number);
        }
        if (field.kind == WireKind::Double) return ValueAs<double>(value) == 0 ? out : Double(out, field, value);
        const std::string& text = ValueAs<std::string>(value);
        return text.empty() ? out : Delimited(out, field, text);
    }

    // What a list or an Optional holds is written whatever it is.
    char* Held(char* out, const WireField& field, const void* holder) {
        const Elements elements = field.holder->elements(holder);
        for (size_t i = 0; i < elements.count; ++i) out = Element(out, field, elements[i]);
        return out;
    }

    char* Element(char* out, const WireField& field, const void* value) {
        if (field.kind <= WireKind::Enum) return Head(out, field, LoadInteger(field, value));
        if (field.kind == WireKind::Message) return Nested(out, field, value);
        if (field.kind == WireKind::Block) return Delimited(out, field, ViewOf(ValueAs<Bytes>(value)));
        return Delimited(out, field, ValueAs<std::string>(value));
    }

    // Most messages are so short that their length takes one byte. Only that is set aside; a longer one is moved up.
    char* Nested(char* out, const WireField& field, const void* message) {
        out = Head(out, field, 0);
        const size_t start = out - m_bytes.data();
        out = Fields(out, *field.message, message);
        const size_t length = out - m_bytes.data() - start;
        if (length >= VARINT_MORE) {
            const size_t more = (std::bit_width(length) - 1) / VARINT_BITS;
            out = Room(out, more) + more;
            std::memmove(&m_bytes[start + more], &m_bytes[start], length);
        }
        PutVarint(&m_bytes[start - 1], length);
        return out;
    }

    char* Double(char* out, const WireField& field, const void* value) {
        return Raw(PutVarint(Room(out, MAX_HEAD_SIZE), field.key), {static_cast<const char*>(value), sizeof(double)});
    }

    char* Delimited(char* out, const WireField& field, std::string_view bytes) {
        return Raw(Head(out, field, static_cast<int64_t>(bytes.size())), bytes);
    }

    // The key and a varint, which is the value itself or its length.
    char* Head(char* out, const WireField& field, int64_t number) {
        return PutVarint(PutVarint(Room(out, MAX_HEAD_SIZE), field.key), static_cast<uint64_t>(number));
    }

    char* Raw(char* out, std::string_view bytes) { return std::ranges::copy(bytes, Room(out, bytes.size())).out; }

    // The same place, with at least `size` bytes after it.
    char* Room(char* out, size_t size) { return size <= static_cast<size_t>(m_end - out) ? out : Grow(out, size); }

    [[gnu::noinline]] char* Grow(char* out, size_t size) {
        const size_t used = out - m_bytes.data();
        m_bytes.resize(2 * (used + size));
        m_end = m_bytes.data() + m_bytes.size();
        return m_bytes.data() + used;
    }

    std::string m_bytes;
    char* m_end = m_bytes.data();
};

}  // namespace

std::string WriteMessage(const ValueType& type, const void* message) {
    return Writer().Write(WireTable::Of(type), message);
}

}  // namespace protos
