/*
 * Turns JSON text into a tree of Json values and back. Parse sends the parser's events to a
 * TreeBuilder, which keeps the unfinished arrays and objects on a stack and puts each finished
 * value into the one around it. ToString walks the tree and sends matching calls to a writer.
 * Numbers stay text both ways, so no digits are lost.
 */
#include "base/json.h"

#include <algorithm>

#include "base/json_events.h"

namespace {

// Grows a tree from the events of a text.
class TreeBuilder : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, TreeBuilder> {
public:
    bool Null() { return Put({}); }
    bool Bool(bool flag) { return Put(flag); }
    bool RawNumber(const char* text, rapidjson::SizeType length, bool) { return Put(Json::Number({text, length})); }
    bool String(const char* text, rapidjson::SizeType length, bool) { return Put(std::string(text, length)); }
    bool StartObject() { return Open(Json::Object()); }
    bool EndObject(rapidjson::SizeType) { return Close(); }
    bool StartArray() { return Open(Json::Array()); }
    bool EndArray(rapidjson::SizeType) { return Close(); }

    bool Key(const char* text, rapidjson::SizeType length, bool) {
        // The member starts as null; the next finished value replaces that.
        m_open.back().EditMembers().emplace_back(std::string(text, length), Json());
        return true;
    }

    Json root;
    std::string failure;

private:
    // Takes a finished value. For {"a":[1]}, 1 joins the open array, the closed array becomes the
    // value of "a", and the closed object, with nothing left open, becomes the root.
    bool Put(Json value) {
        if (m_open.empty()) {
            root = std::move(value);
        } else if (m_open.back().IsArray()) {
            m_open.back().EditItems().push_back(std::move(value));
        } else {
            m_open.back().EditMembers().back().second = std::move(value);
        }
        return true;
    }

    bool Open(Json empty) {
        // DEEPEST levels may be open at once. One more sets the failure, and the false returned
        // below stops the parse.
        if (m_open.size() == JsonEvents::DEEPEST) failure = "Nested too deeply.";
        m_open.push_back(std::move(empty));
        return failure.empty();
    }

    bool Close() {
        // The value leaves the stack before Put, which must find the parent on top.
        Json closed = std::move(m_open.back());
        m_open.pop_back();
        return Put(std::move(closed));
    }

    std::vector<Json> m_open;
};

// Calls itself for each level of nesting. Whatever passes all the tests is an object.
void Write(const Json& value, JsonEvents::Writer& out) {
    if (value.IsNull()) return out.Null();
    if (value.IsBool()) return out.Bool(value.AsBool());
    if (value.IsNumber()) return out.Number(value.AsText());
    if (value.IsText()) return out.Text(value.AsText());
    if (value.IsArray()) {
        out.StartArray();
        for (const Json& item : value.Items()) Write(item, out);
        return out.EndArray();
    }
    out.StartObject();
    for (const auto& [key, member] : value.Members()) {
        out.Key(key);
        Write(member, out);
    }
    out.EndObject();
}

}  // namespace

Json::Json() = default;

Json::Json(bool flag) : m_kind(flag ? Kind::True : Kind::False) {}

Json::Json(int64_t number) : Json(Number(JsonEvents::NumberText(number))) {}

Json::Json(double number) : Json(Number(JsonEvents::NumberText(number))) {}

Json::Json(std::string text) : m_kind(Kind::Text), m_text(std::move(text)) {}

Json::Json(Array items) : m_kind(Kind::Array), m_items(std::move(items)) {}

Json::Json(Object members) : m_kind(Kind::Object), m_members(std::move(members)) {}

Json Json::Number(std::string written) {
    // Goes through the constructor for texts and then changes the kind, so the digits lie in
    // m_text unchecked.
    Json number(std::move(written));
    number.m_kind = Kind::Number;
    return number;
}

std::optional<Json> Json::Parse(std::string text, std::string* why) {
    TreeBuilder builder;
    if (!JsonEvents::Parse(text, builder, why)) return std::nullopt;
    return std::move(builder.root);
}

std::string Json::ToString() const {
    JsonEvents::Writer out;
    Write(*this, out);
    return out.Result();
}

const Json* Json::Find(std::string_view key) const {
    // A linear search; of duplicate keys, which parsing keeps, the first wins.
    const auto found = std::ranges::find(Members(), key, &Object::value_type::first);
    return found == Members().end() ? nullptr : &found->second;
}

const Json& Json::operator[](std::string_view key) const {
    // One shared null lives as long as the program, so the reference stays valid and doc["a"]["b"]
    // works even without "a".
    static const Json null;
    const Json* member = Find(key);
    return member ? *member : null;
}

Json::Array& Json::EditItems() {
    // The old value is discarded here, a text or an object's members included.
    if (!IsArray()) *this = Array();
    return m_items;
}

Json::Object& Json::EditMembers() {
    if (!IsObject()) *this = Object();
    return m_members;
}

void Json::Set(std::string_view key, Json value) {
    Object& members = EditMembers();
    // Later duplicates of the key stay as they are.
    const auto found = std::ranges::find(members, key, &Object::value_type::first);
    if (found == members.end()) {
        members.emplace_back(key, std::move(value));
    } else {
        found->second = std::move(value);
    }
}

// Compares kind, text and order: 1 differs from 1.0, and objects with the same members in another
// order are unequal.
bool Json::operator==(const Json& other) const = default;
