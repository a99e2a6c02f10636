// What the JSON readers and writers of this folder share. Nobody else needs RapidJSON.
#pragma once

#include <charconv>
#include <cmath>
#include <string>
#include <string_view>

#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

#include "base/text.h"

namespace JsonEvents {

// No reader follows more open brackets than this.
inline constexpr size_t DEEPEST = 100;

// Sends the events of a text to a handler, numbers as they were written, and uses the text up. A handler that
// answers false leaves its reason in `failure`. Zero characters may follow the value.
template <class Handler>
bool Parse(std::string& text, Handler& handler, std::string* why) {
    constexpr unsigned FLAGS =
        rapidjson::kParseInsituFlag | rapidjson::kParseNumbersAsStringsFlag | rapidjson::kParseNanAndInfFlag;
    constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";
    const size_t start = text.starts_with(BYTE_ORDER_MARK) ? BYTE_ORDER_MARK.size() : 0;
    rapidjson::InsituStringStream stream(text.data() + start);
    rapidjson::ParseResult result = rapidjson::Reader().Parse<FLAGS>(stream, handler);
    if (result && text.find_first_not_of('\0', start + stream.Tell()) != std::string::npos) {
        result.Set(rapidjson::kParseErrorDocumentRootNotSingular, stream.Tell());
    }
    if (!result && why) {
        const std::string reason = handler.failure.empty() ? GetParseError_En(result.Code()) : handler.failure;
        *why = Text::Fill("{0} (at byte {1})", reason, start + result.Offset());
    }
    return !result.IsError();
}

// The shortest text that reads back as the same number.
template <class Number>
std::string NumberText(Number number) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
    char buffer[32];
    return {buffer, std::to_chars(buffer, std::end(buffer), number).ptr};
}

// Builds a compact JSON text. RapidJSON's own writer does arithmetic on a null pointer, which the sanitizer stops.
class Writer {
public:
    void Null() { Put("null"); }
    void Bool(bool flag) { Put(flag ? "true" : "false"); }
    void Number(std::string_view text) { Put(text); }
    void Text(std::string_view text);
    void Key(std::string_view key);
    void StartObject() { Put("{"); }
    void EndObject() { m_text += '}'; }
    void StartArray() { Put("["); }
    void EndArray() { m_text += ']'; }

    std::string Result() { return std::move(m_text); }

private:
    // Starts a value or a key, after a comma if one is due.
    void Put(std::string_view start);

    std::string m_text;
};

}  // namespace JsonEvents
