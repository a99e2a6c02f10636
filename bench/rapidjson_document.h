// RapidJSON's own reader, as the yardstick of ours.
#pragma once

#include <memory>
#include <string>

// The document of a text, to be kept or dropped; none when the text is damaged.
std::shared_ptr<void> ParseRapidJsonDocument(const std::string& text);
