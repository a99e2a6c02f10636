// JSON of any shape, for documents that no record describes.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "base/text.h"

// One JSON value. An object keeps the order of its keys, and a number keeps the text it was written with. Asking for
// what a value is not gives an empty answer, so that a path can be walked without a test at each step.
class Json {
public:
    using Array = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;

    // Null.
    Json() = default;
    Json(bool flag) : m_value(flag) {}
    Json(int32_t number) : Json(int64_t{number}) {}
    Json(int64_t number);
    Json(double number);
    Json(std::string text) : m_value(std::move(text)) {}
    Json(const char* text) : m_value(std::string(text)) {}
    Json(Array items) : m_value(std::move(items)) {}
    Json(Object members) : m_value(std::move(members)) {}

    // A number that is written exactly like this.
    static Json Number(std::string written);
    // The value in a text; none when it is damaged, and `why` tells the reason. Zero characters may follow it.
    static std::optional<Json> Parse(std::string text, std::string* why = nullptr);
    // The value as compact text.
    std::string ToString() const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(m_value); }
    bool IsBool() const { return std::holds_alternative<bool>(m_value); }
    bool IsNumber() const { return std::holds_alternative<Digits>(m_value); }
    bool IsText() const { return std::holds_alternative<std::string>(m_value); }
    bool IsArray() const { return std::holds_alternative<Array>(m_value); }
    bool IsObject() const { return std::holds_alternative<Object>(m_value); }

    // Whether this is the flag true.
    bool AsBool() const;
    // A text, or a number as it was written.
    const std::string& AsText() const;
    // A number that fits the type; see Text::Parse.
    template <class T>
    std::optional<T> AsNumber() const {
        return IsNumber() ? Text::Parse<T>(AsText()) : std::nullopt;
    }

    const Array& Items() const;
    const Object& Members() const;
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
    struct Digits {
        std::string written;

        bool operator==(const Digits&) const = default;
    };

    std::variant<std::monostate, bool, Digits, std::string, Array, Object> m_value;
};
