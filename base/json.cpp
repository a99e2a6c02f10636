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
        m_open.back().EditMembers().emplace_back(std::string(text, length), Json());
        return true;
    }

    Json root;
    std::string failure;

private:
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
        if (m_open.size() == JsonEvents::DEEPEST) failure = "Nested too deeply.";
        m_open.push_back(std::move(empty));
        return failure.empty();
    }

    bool Close() {
        Json closed = std::move(m_open.back());
        m_open.pop_back();
        return Put(std::move(closed));
    }

    std::vector<Json> m_open;
};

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

template <class T>
const T& OrEmpty(const T* value) {
    static const T empty;
    return value ? *value : empty;
}

}  // namespace

Json::Json(int64_t number) : m_value(Digits{JsonEvents::NumberText(number)}) {}

Json::Json(double number) : m_value(Digits{JsonEvents::NumberText(number)}) {}

Json Json::Number(std::string written) {
    Json number;
    number.m_value = Digits{std::move(written)};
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

bool Json::AsBool() const {
    return IsBool() && std::get<bool>(m_value);
}

const std::string& Json::AsText() const {
    return IsNumber() ? std::get<Digits>(m_value).written : OrEmpty(std::get_if<std::string>(&m_value));
}

const Json::Array& Json::Items() const {
    return OrEmpty(std::get_if<Array>(&m_value));
}

const Json::Object& Json::Members() const {
    return OrEmpty(std::get_if<Object>(&m_value));
}

const Json* Json::Find(std::string_view key) const {
    const auto found = std::ranges::find(Members(), key, &Object::value_type::first);
    return found == Members().end() ? nullptr : &found->second;
}

const Json& Json::operator[](std::string_view key) const {
    return OrEmpty(Find(key));
}

Json::Array& Json::EditItems() {
    return IsArray() ? std::get<Array>(m_value) : m_value.emplace<Array>();
}

Json::Object& Json::EditMembers() {
    return IsObject() ? std::get<Object>(m_value) : m_value.emplace<Object>();
}

void Json::Set(std::string_view key, Json value) {
    Object& members = EditMembers();
    const auto found = std::ranges::find(members, key, &Object::value_type::first);
    if (found == members.end()) {
        members.emplace_back(key, std::move(value));
    } else {
        found->second = std::move(value);
    }
}

bool Json::operator==(const Json& other) const = default;
