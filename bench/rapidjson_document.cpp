/*
 * Parses with RapidJSON; the shared_ptr<void> still destroys a rapidjson::Document, though callers
 * can't see that type.
 */
#include "bench/rapidjson_document.h"

#include <rapidjson/document.h>

std::shared_ptr<void> ParseRapidJsonDocument(const std::string& text) {
    const auto document = std::make_shared<rapidjson::Document>();
    return document->Parse(text.c_str()).HasParseError() ? nullptr : document;
}
