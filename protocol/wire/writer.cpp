// The one writer of all messages. Its branch hints and its few shortcuts are there because bench-wire asks for them.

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
    *out = static_cast<char>(value);
    if (value < VARINT_MORE) [[likely]]
        return out + 1;
    do {
        *out++ = static_cast<char>(value | VARINT_MORE);
        value >>= VARINT_BITS;
    } while (value >= VARINT_MORE);
    *out = static_cast<char>(value);
    return out + 1;
}

// The key and a varint, which is the value itself or its length.
char* PutHead(char* out, uint32_t key, int64_t number) {
    return PutVarint(PutVarint(out, key), static_cast<uint64_t>(number));
}

// A zero is written too, and then not counted: that is cheaper than a branch that can't be foreseen.
char* PutUnlessZero(char* out, uint32_t key, int64_t number) {
    return out + (PutHead(out, key, number) - out) * (number != 0);
}

[[noreturn]] void RefuseValue(const WireField& field, int32_t value) {
    throw std::logic_error(Text::Fill("{0} is no value of {1}", value, field.members->Name()));
}

int32_t LoadEnum(const WireField& field, const void* value) {
    const int32_t number = LoadNumber<int32_t>(value);
    if (!field.Allows(number)) RefuseValue(field, number);
    return number;
}

int64_t LoadInteger(const WireField& field, const void* value) {
    if (field.kind == WireKind::Int32) [[likely]]
        return LoadNumber<int32_t>(value);
    if (field.kind == WireKind::Int64) return LoadNumber<int64_t>(value);
    return field.kind == WireKind::Flag ? LoadNumber<bool>(value) : LoadEnum(field, value);
}

std::string_view ViewOf(const Bytes& bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// Writes messages in a single pass, into a buffer that it keeps for the next. Each step takes the place to write at and
// gives the place after what it wrote: kept in a member, that place would have to be loaded anew after every byte.
class Writer {
public:
    std::string Write(const WireTable& table, const void* message) {
        char* const end = Fields(m_bytes.data(), table, message);
        return {m_bytes.data(), end};
    }

private:
    // Single integers are most of any message, so the room for them is made ahead.
    char* Fields(char* out, const WireTable& table, const void* message) {
        const std::byte* const base = static_cast<const std::byte*>(message);
        const size_t room = table.Fields().size() * MAX_HEAD_SIZE;
        out = Room(out, room);
        for (const WireField& field : table.Fields()) {
            const void* const value = base + field.offset;
            if (field.IsInteger() && !field.is_list) [[likely]] {
                out = PutUnlessZero(out, field.key, LoadInteger(field, value));
            } else {
                out = Room(field.holder ? Held(out, field, value) : RealOrText(out, field, value), room);
            }
        }
        const auto& unknown = ValueAs<Optional<Bytes>>(base + table.UnknownOffset());
        return unknown ? Raw(out, ViewOf(*unknown)) : out;
    }

    // Left out while it has its default. -0.0 counts as that, NaN doesn't.
    char* RealOrText(char* out, const WireField& field, const void* value) {
        if (field.kind == WireKind::Double) return ValueAs<double>(value) == 0 ? out : Double(out, field, value);
        const std::string& text = ValueAs<std::string>(value);
        return text.empty() ? out : Delimited(out, field, text);
    }

    // What a list or an Optional holds is written whatever it is.
    char* Held(char* out, const WireField& field, const void* holder) {
        if (field.kind == WireKind::Int32) return Numbers(out, field.key, ValueAs<std::vector<int32_t>>(holder));
        if (field.kind == WireKind::Int64) return Numbers(out, field.key, ValueAs<std::vector<int64_t>>(holder));
        const Elements elements = field.holder->elements(holder);
        for (size_t i = 0; i < elements.count; ++i) {
            out = field.message ? Nested(out, field, elements[i]) : Element(out, field, elements[i]);
        }
        return out;
    }

    char* Numbers(char* out, uint32_t key, const auto& numbers) {
        out = Room(out, numbers.size() * MAX_HEAD_SIZE);
        for (const int64_t number : numbers) out = PutHead(out, key, number);
        return out;
    }

    char* Element(char* out, const WireField& field, const void* value) {
        if (field.kind == WireKind::Text) return Delimited(out, field, ValueAs<std::string>(value));
        if (field.kind == WireKind::Block) return Delimited(out, field, ViewOf(ValueAs<Bytes>(value)));
        return Head(out, field, LoadInteger(field, value));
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
        return Raw(Head(out, field, std::ssize(bytes)), bytes);
    }

    char* Head(char* out, const WireField& field, int64_t number) {
        return PutHead(Room(out, MAX_HEAD_SIZE), field.key, number);
    }

    char* Raw(char* out, std::string_view bytes) {
        return std::copy(bytes.begin(), bytes.end(), Room(out, bytes.size()));
    }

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
    thread_local Writer writer;
    return writer.Write(WireTable::Of(type), message);
}

}  // namespace protos
