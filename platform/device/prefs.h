// Preferences: small values under a key that survive the process.
#pragma once

#include <string>
#include <string_view>

namespace Prefs {

// Their file in the data folder.
constexpr std::string_view FILE_NAME = "preferences";

// A key that is missing, or holds another kind of value, gives the caller's default.
int GetInt(std::string_view key, int fallback = 0);
float GetReal(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = {});
void SetInt(std::string_view key, int value);
void SetReal(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
bool Has(std::string_view key);
void Remove(std::string_view key);

// For the loop: reads the file in the data folder. A damaged one is logged and counts as empty.
void Load();
// Writes what has changed. The loop does so after each frame and each application event.
void Save();

}  // namespace Prefs
