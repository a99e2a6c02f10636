/*
 * Writes a value as JSON text and fills one from such text, both led by its ValueType.
 * RecordWriter walks the value and calls itself for fields and elements. RecordReader is driven by
 * the parser, one event at a time, so it keeps a stack of open brackets that tells where the next
 * value belongs. Key and StartArray prepare that place, TakePlace and TakeFilledPlace hand it out,
 * and the event checks the kind before it writes. A refusal returns false, which stops the parser.
 */
#include "base/record_json.h"

#include <algorithm>

#include "base/json_events.h"

namespace {

// Looks through lists and optionals, so a list of maps has no form either. It does not look into
// the fields of a record: WriteRecord and Key judge those one by one, and a record that may hold
// its own type would keep this going forever.
bool HasJsonForm(const ValueType& type) {
    if (type.kind == ValueKind::Map || type.kind == ValueKind::Poly) return false;
    return !type.element || HasJsonForm(*type.element);
}

class RecordWriter {
public:
    void Write(const ValueType& type, const void* value) {
        switch (type.kind) {
            case ValueKind::Bool: return m_out.Bool(ValueAs<bool>(value));
            case ValueKind::Text: return m_out.Text(ValueAs<std::string>(value));
            case ValueKind::Block: return WriteBlock(ValueAs<Bytes>(value));
            case ValueKind::Record: return WriteRecord(type, value);
            case ValueKind::List: return WriteList(type.elements(value));
            case ValueKind::Optional: return WriteOptional(type.elements(value));
            default: return WriteNumber(type.kind, value);
        }
    }

    std::string Result() { return m_out.Result(); }

private:
    void WriteNumber(ValueKind kind, const void* value) {
        WithNumberType(kind,
                       [&]<class Number>(Number) { m_out.Number(JsonEvents::NumberText(LoadNumber<Number>(value))); });
    }

    void WriteBlock(const Bytes& bytes) {
        m_out.StartArray();
        for (const uint8_t byte : bytes) m_out.Number(JsonEvents::NumberText(byte));
        m_out.EndArray();
    }

    void WriteRecord(const ValueType& type, const void* record) {
        m_out.StartObject();
        for (const Field& field : type.fields()) {
            if (!HasJsonForm(*field.type)) continue;
            m_out.Key(field.name);
            Write(*field.type, field.In(record));
        }
        m_out.EndObject();
    }

    void WriteList(Elements elements) {
        m_out.StartArray();
        for (size_t i = 0; i < elements.count; ++i) Write(*elements.type, elements[i]);
        m_out.EndArray();
    }

    void WriteOptional(Elements elements) {
        if (elements.count > 0) return Write(*elements.type, elements.first);
        // An absent value takes the empty form of its kind: "", [] or a record of defaults. A
        // number or a flag has none and becomes null.
        switch (elements.type->kind) {
            case ValueKind::Text: return m_out.Text("");
            case ValueKind::Block:
            case ValueKind::List: return WriteList({});
            case ValueKind::Record: return WriteEmptyRecord(*elements.type);
            default: return m_out.Null();
        }
    }

    // The empty form of a record that may hold its own type would never end.
    void WriteEmptyRecord(const ValueType& type) {
        // Take a record whose one field is an absent "next" of its own type. It gives
        // {"next":{"next":null}}: the first absence writes a fresh record, and the one inside that
        // finds its type here. The type is taken off again afterwards, so two absent neighbours of
        // one type are both written in full.
        if (std::ranges::count(m_empty_records, &type) > 0) return m_out.Null();
        m_empty_records.push_back(&type);
        WriteRecord(type, type.fresh());
        m_empty_records.pop_back();
    }

    JsonEvents::Writer m_out;
    std::vector<const ValueType*> m_empty_records;
};

// Puts the events of a JSON text straight into a record. A place without a type swallows whatever comes.
class RecordReader : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, RecordReader> {
public:
    // The bottom bracket stands for the text as a whole, and the root is the one value it waits
    // for.
    explicit RecordReader(TypedValue root) { m_open[0].next = root; }

    // Leaves the value as it was constructed.
    bool Null() {
        // Called for its effect: in a list it adds an element, so a null keeps its position. An
        // optional is not filled and stays absent.
        TakePlace();
        return m_depth > 0 || Refuse("null");
    }

    bool Bool(bool flag) {
        const TypedValue place = TakeFilledPlace();
        if (!place.type) return true;
        if (place.type->kind != ValueKind::Bool) return Refuse("flag");
        ValueAs<bool>(place.value) = flag;
        return true;
    }

    bool RawNumber(const char* text, rapidjson::SizeType length, bool) {
        // A block takes whole numbers from 0 to 255. For 256 from_chars reports an error, and in
        // 1.5 it stops at the point, before the end of the text; ParseNumber refuses both.
        if (Top().block) return ParseNumber<uint8_t>({text, length}, &Top().block->emplace_back());
        const TypedValue place = TakeFilledPlace();
        if (!place.type) return true;
        if (!IsNumber(place.type->kind)) return Refuse("number");
        return WithNumberType(place.type->kind,
                              [&]<class Number>(Number) { return ParseNumber<Number>({text, length}, place.value); });
    }

    bool String(const char* text, rapidjson::SizeType length, bool) {
        const TypedValue place = TakeFilledPlace();
        if (!place.type) return true;
        if (place.type->kind != ValueKind::Text) return Refuse("text");
        ValueAs<std::string>(place.value).assign(text, length);
        return true;
    }

    bool StartObject() {
        const TypedValue place = TakeFilledPlace();
        // An empty bracket has no field for any key, so all that lies within is passed over while
        // the depth stays right.
        if (!place.type) return Open({});
        if (place.type->kind != ValueKind::Record) return Refuse("object");
        return Open({.record = place.value, .fields = place.type->fields()});
    }

    bool Key(const char* text, rapidjson::SizeType length, bool) {
        Bracket& top = Top();
        m_key = {text, length};
        const Field* field = FindField(top.fields, m_key, top.next_field);
        // The place for the value that follows. Without a type, that value is swallowed.
        top.next = field && HasJsonForm(*field->type) ? TypedValue{field->type, field->In(top.record)} : TypedValue{};
        return true;
    }

    bool StartArray() {
        const TypedValue place = TakeFilledPlace();
        if (!place.type) return Open({});
        if (place.type->kind != ValueKind::List && place.type->kind != ValueKind::Block) return Refuse("array");
        // The array replaces the elements the value was constructed with instead of adding to
        // them.
        place.type->reset(place.value);
        if (place.type->kind == ValueKind::List) return Open({.list = place});
        // Numbers go into the block; anything else meets this place, which takes only numbers, and is refused.
        return Open({.next = {&TypeOf<int32_t>(), nullptr}, .block = &ValueAs<Bytes>(place.value)});
    }

    bool EndObject(rapidjson::SizeType) { return Close(); }
    bool EndArray(rapidjson::SizeType) { return Close(); }

    std::string failure;

private:
    // An open object or array, and what it is read into.
    struct Bracket {
        void* record = nullptr;
        std::span<const Field> fields = {};
        size_t next_field = 0;
        TypedValue next = {};
        TypedValue list = {};
        Bytes* block = nullptr;
    };

    Bracket& Top() { return m_open[m_depth]; }

    bool Open(const Bracket& bracket) {
        // m_open has one entry more than DEEPEST, for the bottom bracket, so DEEPEST itself is the
        // last index.
        if (m_depth == JsonEvents::DEEPEST) return Refuse("depth");
        m_open[++m_depth] = bracket;
        return true;
    }

    bool Close() {
        --m_depth;
        return true;
    }

    // Where the value that comes now belongs.
    TypedValue TakePlace() {
        const TypedValue list = Top().list;
        // Each call on a list makes a new element, so an event must take its place exactly once.
        return list.type ? TypedValue{list.type->element, list.type->add(list.value)} : Top().next;
    }

    TypedValue TakeFilledPlace() {
        const TypedValue place = TakePlace();
        if (!place.type || place.type->kind != ValueKind::Optional) return place;
        return {place.type->element, place.type->add(place.value)};
    }

    template <class Number>
    bool ParseNumber(std::string_view text, void* value) {
        Number number{};
        const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error != std::errc() || stop != text.data() + text.size()) return Refuse("number");
        StoreNumber(value, number);
        return true;
    }

    bool Refuse(std::string_view what) {
        // The key is the last one read, which may lie deeper than the value. With a list of
        // records under "a", the true in {"a":[{"b":1},true]} is reported after "b".
        failure = Text::Fill("Unexpected {0} after the key \"{1}\".", what, m_key);
        return false;
    }

    // The pointers in a bracket may reach into an element of a list, which can move when the list
    // grows. A list gets its next element only when its own bracket is on top again, and by then
    // the brackets above it are closed.
    Bracket m_open[JsonEvents::DEEPEST + 1];
    size_t m_depth = 0;
    std::string_view m_key;
};

}  // namespace

std::string WriteJson(const ValueType& type, const void* value) {
    RecordWriter writer;
    writer.Write(type, value);
    return writer.Result();
}

bool ReadJson(const ValueType& type, void* value, std::string text, std::string* why) {
    // The keys are kept as views into the text, which lives here until the parser is done.
    RecordReader reader({&type, value});
    return JsonEvents::Parse(text, reader, why);
}
