/*
 * Keeps preferences in memory, one map for each kind of value, and carries them between runs in a
 * file in the data folder. Load needs Device::Open before it. Setters and Remove merely mark a
 * change, and Save writes the whole set when there is one.
 */
#include "platform/device/prefs.h"

#include <map>

#include "base/files.h"
#include "base/log.h"
#include "base/record_graph.h"
#include "platform/device/device.h"

namespace Prefs {
namespace {

// A key stands in at most one of the maps.
struct Preferences {
    RECORD(Preferences);

    template <class T>
    using Values = std::map<std::string, T, std::less<>>;

    Values<int> FIELD(ints);
    Values<float> FIELD(reals);
    Values<std::string> FIELD(texts);
} values;

bool changed = false;
// A write that fails is tried again and again, but logged once.
bool failing = false;

std::string FilePath() {
    return Device::DataFolder() + Device::SEPARATOR + std::string(FILE_NAME);
}

template <class T>
T Get(const Preferences::Values<T>& map, std::string_view key, T fallback) {
    const auto found = map.find(key);
    return found == map.end() ? fallback : found->second;
}

// The same value again returns early and causes no write. Otherwise Remove clears the key from all
// maps first, so a key can change its kind: after SetInt and then SetText only the text is left.
template <class T>
void Set(Preferences::Values<T>& map, std::string_view key, T value) {
    if (const auto found = map.find(key); found != map.end() && found->second == value) return;
    Remove(key);
    map.emplace(key, std::move(value));
    changed = true;
}

}  // namespace

int GetInt(std::string_view key, int fallback) {
    return Get(values.ints, key, fallback);
}

float GetReal(std::string_view key, float fallback) {
    return Get(values.reals, key, fallback);
}

std::string GetText(std::string_view key, std::string_view fallback) {
    return Get(values.texts, key, std::string(fallback));
}

void SetInt(std::string_view key, int value) {
    Set(values.ints, key, value);
}

void SetReal(std::string_view key, float value) {
    Set(values.reals, key, value);
}

void SetText(std::string_view key, std::string_view value) {
    Set(values.texts, key, std::string(value));
}

bool Has(std::string_view key) {
    return values.ints.contains(key) || values.reals.contains(key) || values.texts.contains(key);
}

void Remove(std::string_view key) {
    const std::string name(key);
    // The counts are added, not joined by ||, so that no map is skipped.
    if (values.ints.erase(name) + values.reals.erase(name) + values.texts.erase(name) > 0) changed = true;
}

void Load() {
    values = {};
    changed = failing = false;
    std::error_code error;
    const std::optional<std::string> bytes = Files::Read(FilePath(), &error);
    // No file yet is a normal first start and isn't logged.
    if (error == std::errc::no_such_file_or_directory) return;
    std::string why = error.message();
    if (std::optional<Preferences> stored = bytes ? FromGraph<Preferences>(*bytes, &why) : std::nullopt) {
        values = std::move(*stored);
    } else {
        // The maps stay empty and nothing counts as changed, so Save leaves the unreadable file
        // alone until a preference is set.
        Log::Error("The preferences in {0} can't be read: {1}", FilePath(), why);
    }
}

void Save() {
    if (!changed) return;
    const std::error_code error = Files::Write(FilePath(), ToGraph(values));
    if (error && !failing) Log::Error("The preferences can't be written to {0}: {1}", FilePath(), error.message());
    // After a failure the change stays pending for the next Save; a success clears both, so a
    // later failure is logged anew.
    changed = failing = static_cast<bool>(error);
}

}  // namespace Prefs
