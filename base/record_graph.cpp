/*
 * Turns a record into bytes and back, led on both sides by its ValueType. The writer appends to
 * one string: PutBody picks a form by kind, and fields, entries and elements go through PutChunk
 * again. The reader mirrors it: TakeChunk checks the kind, cuts out the body and gives it to a
 * nested reader, which has to use it up. A change to a Put method therefore needs the same change
 * in its Take partner. Damage travels as an exception from any depth up to ReadGraph, which turns
 * it into false and a reason.
 */
#include "base/record_graph.h"

#include <bit>

#include "base/text.h"

static_assert(std::endian::native == std::endian::little, "Numbers are stored as they lie in memory");

namespace {

constexpr std::string_view SIGNATURE = "TWG1";
// The body of the root is at depth 1, so 100 chunks may lie one inside another and the 101st is
// refused. Without a limit, a small file could nest until the stack runs out.
constexpr int DEEPEST = 100;

using Length = uint32_t;

// FNV-1a. Without it a damaged name would pass for an unknown one, and its field would silently fall back.
uint64_t Checksum(std::string_view bytes) {
    uint64_t sum = 0xCBF29CE484222325;
    // The byte has to be unsigned. A signed char of 0x80 would widen to a number with all its
    // upper bits set and change the sum.
    for (const unsigned char byte : bytes) sum = (sum ^ byte) * 0x100000001B3;
    return sum;
}

class GraphWriter {
public:
    std::string PutFile(const ValueType& type, const void* record) {
        m_bytes += SIGNATURE;
        PutText(type.name);
        PutChunk(type, record);
        const uint64_t checksum = Checksum(m_bytes);
        // Eight bare bytes without kind or length. The sum is taken before they are added, so it
        // covers the signature, the name and the root chunk, but not itself.
        PutBody(TypeOf<uint64_t>(), &checksum);
        return std::move(m_bytes);
    }

private:
    void PutText(std::string_view text) {
        const size_t start = OpenLength();
        m_bytes += text;
        CloseLength(start);
    }

    void PutChunk(const ValueType& type, const void* value) {
        m_bytes += static_cast<char>(type.kind);
        const size_t start = OpenLength();
        PutBody(type, value);
        CloseLength(start);
    }

    // Leaves four zero bytes for a length not yet known and answers the offset behind them, which
    // stays right when the string moves as it grows. With 10 bytes written it answers 14; after a
    // body of 6 bytes the size is 20, and CloseLength stores 6 at offset 10.
    size_t OpenLength() { return m_bytes.append(sizeof(Length), '\0').size(); }
    void CloseLength(size_t start) {
        StoreNumber(&m_bytes[start - sizeof(Length)], static_cast<Length>(m_bytes.size() - start));
    }

    void PutBody(const ValueType& type, const void* value) {
        switch (type.kind) {
            case ValueKind::Text: m_bytes += ValueAs<std::string>(value); break;
            case ValueKind::Block: m_bytes.append(ValueAs<Bytes>(value).begin(), ValueAs<Bytes>(value).end()); break;
            case ValueKind::Record: PutFields(type, value); break;
            case ValueKind::Map: PutEntries(type, value); break;
            // These three show what they hold as elements. An absent value has none, so its body
            // is empty and its length 0.
            case ValueKind::Optional:
            case ValueKind::Poly:
            case ValueKind::List: PutElements(type, value); break;
            default: m_bytes.append(static_cast<const char*>(value), type.size);
        }
    }

    void PutFields(const ValueType& type, const void* record) {
        for (const Field& field : type.fields()) {
            PutText(field.name);
            PutChunk(*field.type, field.In(record));
        }
    }

    void PutEntries(const ValueType& type, const void* map) {
        for (const MapEntry& entry : type.entries(map)) {
            PutChunk(*type.key, entry.key);
            PutChunk(*type.element, entry.value);
        }
    }

    void PutElements(const ValueType& type, const void* holder) {
        const Elements elements = type.elements(holder);
        for (size_t i = 0; i < elements.count; ++i) {
            // This is the class the object really has. The reader must know it before it can make
            // one.
            if (type.kind == ValueKind::Poly) PutText(elements.type->name);
            PutChunk(*elements.type, elements[i]);
        }
    }

    std::string m_bytes;
};

struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Takes values off the front of some bytes. Each chunk gets a reader of its own, which can't see beyond it.
class GraphReader {
public:
    GraphReader(std::string_view bytes, int depth) : m_rest(bytes), m_depth(depth) {
        if (depth > DEEPEST) throw Damaged("Nested too deeply");
    }

    void TakeFile(const ValueType& type, void* record) {
        const char* start = m_rest.data();
        if (Take(SIGNATURE.size()) != SIGNATURE) throw Damaged("Not an object graph");
        if (TakeText() != type.name) throw Damaged(Text::Fill("The root is no {0}", type.name));
        // Where the checksum stands is known only once the root chunk is taken, so a wrong one is
        // found after the record has been filled.
        TakeChunk(type, record);
        const uint64_t checksum = Checksum({start, m_rest.data()});
        if (LoadNumber<uint64_t>(Take(sizeof checksum).data()) != checksum) throw Damaged("The checksum is wrong");
        if (m_rest.find_first_not_of('\0') != std::string_view::npos) throw Damaged("Bytes follow the root");
    }

private:
    std::string_view Take(size_t count) {
        // substr would quietly shorten a count that is too large, and LoadNumber would then read
        // beyond the bytes.
        if (count > m_rest.size()) throw Damaged("A length reaches past the end");
        const std::string_view taken = m_rest.substr(0, count);
        m_rest.remove_prefix(count);
        return taken;
    }

    // The inner Take gets the length, the outer one that many bytes. A chunk's body is laid out
    // the same way, so TakeChunk and SkipChunk use this too.
    std::string_view TakeText() { return Take(LoadNumber<Length>(Take(sizeof(Length)).data())); }

    void TakeChunk(const ValueType& type, void* value) {
        if (Take(1).front() != static_cast<char>(type.kind)) throw Damaged("A value is of another kind");
        GraphReader body(TakeText(), m_depth + 1);
        body.TakeBody(type, value);
        // A body that is too short fails in Take, one that is too long fails here: a four-byte
        // number with a length of 5 leaves one byte.
        if (!body.m_rest.empty()) throw Damaged("A value is too long");
    }

    void SkipChunk() {
        Take(1);
        TakeText();
    }

    void TakeBody(const ValueType& type, void* value) {
        // A record keeps what it holds, so that a field missing from the bytes stays at its
        // default. Other kinds start afresh, or a list would add its items to those already there.
        if (type.kind != ValueKind::Record) type.reset(value);
        switch (type.kind) {
            case ValueKind::Bool: ValueAs<bool>(value) = TakeFlag(); break;
            case ValueKind::Text: ValueAs<std::string>(value) = Take(m_rest.size()); break;
            case ValueKind::Block: TakeBlock(ValueAs<Bytes>(value)); break;
            case ValueKind::Record: TakeFields(type, value); break;
            case ValueKind::Map: TakeEntries(type, value); break;
            case ValueKind::Poly: TakeNamedRecord(type, value); break;
            case ValueKind::Optional:
                if (!m_rest.empty()) TakeChunk(*type.element, type.add(value));
                break;
            case ValueKind::List: TakeItems(type, value); break;
            default: std::memcpy(value, Take(type.size).data(), type.size);
        }
    }

    bool TakeFlag() {
        // A bool may hold no byte but 0 or 1, so this one is checked instead of copied as numbers
        // are.
        const char flag = Take(1).front();
        if (flag != 0 && flag != 1) throw Damaged("A flag is neither 0 nor 1");
        return flag == 1;
    }

    void TakeBlock(Bytes& block) {
        const std::string_view bytes = Take(m_rest.size());
        block.assign(bytes.begin(), bytes.end());
    }

    void TakeFields(const ValueType& type, void* record) {
        // Each round takes a name and then one whole chunk, known or not, so the next round starts
        // at a name again.
        for (size_t next = 0; !m_rest.empty();) {
            if (const Field* field = FindField(type.fields(), TakeText(), next)) {
                TakeChunk(*field->type, field->In(record));
            } else {
                SkipChunk();
            }
        }
    }

    // Whoever walks a list of shared records counts on there being one.
    void TakeItems(const ValueType& type, void* list) {
        while (!m_rest.empty()) {
            void* item = type.add(list);
            TakeChunk(*type.element, item);
            const bool is_empty = type.element->kind == ValueKind::Optional && !type.element->elements(item).count;
            if (is_empty) throw Damaged("A list has an empty entry");
        }
    }

    void TakeEntries(const ValueType& type, void* map) {
        // The key comes first in the bytes, and insert needs it to find the place for the value.
        // It reads the key through this call and returns that place before TakeChunk goes on to
        // the value.
        const auto take_key = [&](void* key) { TakeChunk(*type.key, key); };
        while (!m_rest.empty()) TakeChunk(*type.element, type.insert(map, take_key));
    }

    void TakeNamedRecord(const ValueType& type, void* holder) {
        if (m_rest.empty()) return;
        const TypedValue record = type.become(holder, TakeText());
        if (!record.type) throw Damaged("A class is not registered");
        TakeChunk(*record.type, record.value);
    }

    std::string_view m_rest;
    int m_depth;
};

}  // namespace

std::string WriteGraph(const ValueType& type, const void* record) {
    return GraphWriter().PutFile(type, record);
}

bool ReadGraph(const ValueType& type, void* record, std::string_view bytes, std::string* why) {
    try {
        GraphReader(bytes, 0).TakeFile(type, record);
        return true;
    } catch (const Damaged& damage) {
        if (why) *why = damage.what();
        return false;
    }
}
