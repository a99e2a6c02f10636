// JSON of any shape, for documents that no record describes.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/text.h"

// One JSON value. An object keeps the order of its keys, and a number keeps the text it was written with. Asking for
// what a value is not gives an empty answer, so that a path can be walked without a test at each step.
class Json {
public:
    using Array = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;

    // Null.
    Json();
    Json(bool flag);
    Json(int32_t number) : Json(int64_t{number}) {}
    Json(int64_t number);
    Json(double number);
    Json(std::string text);
    Json(const char* text) : Json(std::string(text)) {}
    Json(Array items);
    Json(Object members);

    // A number that is written exactly like this.
    static Json Number(std::string written);
    // The value in a text; none when it is damaged, and `why` tells the reason. Zero characters may follow it.
    static std::optional<Json> Parse(std::string text, std::string* why = nullptr);
    // The value as compact text.
    std::string ToString() const;

    bool IsNull() const { return m_kind == Kind::Null; }
    bool IsBool() const { return m_kind == Kind::False || m_kind == Kind::True; }
    bool IsNumber() const { return m_kind == Kind::Number; }
    bool IsText() const { return m_kind == Kind::Text; }
    bool IsArray() const { return m_kind == Kind::Array; }
    bool IsObject() const { return m_kind == Kind::Object; }

    // Whether this is the flag true.
    bool AsBool() const { return m_kind == Kind::True; }
    // A text, or a number as it was written.
    const std::string& AsText() const { return m_text; }
    // A number that fits the type; see Text::Parse.
    template <class T>
    std::optional<T> AsNumber() const {
        return IsNumber() ? Text::Parse<T>(AsText()) : std::nullopt;
    }

    const Array& Items() const { return m_items; }
    const Object& Members() const { return m_members; }
    // The first member with this key, or none.
    const Json* Find(std::string_view key) const;
    // The first member with this key, or null.
    const Json& operator[](std::string_view key) const;

    // For changing. A value of another kind first becomes an empty array or object.
    Array& EditItems();
    Object& EditMembers();
    // Replaces the member with this key, or adds it as the last.
    void Set(std::string_view key, Json value);

    bool operator==(const Json& other) const;

private:
    enum class Kind { Null, False, True, Number, Text, Array, Object };

    Kind m_kind = Kind::Null;
    std::string m_text;
    Array m_items;
    Object m_members;
};
