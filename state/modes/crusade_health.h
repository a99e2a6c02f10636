// How the crusade's records tell of wounds.
#pragma once

#include <algorithm>
#include <optional>
#include <span>

#include "protocol/crusade.h"

// The share of its HP that some entries tell of a character; none when it isn't among them.
inline std::optional<float> HealthOf(int64_t char_id, std::span<const protos::CrusadeState::CharHealth> entries) {
    const auto entry = std::ranges::find(entries, char_id, &protos::CrusadeState::CharHealth::char_id);
    return entry == entries.end() ? std::nullopt : std::optional(static_cast<float>(entry->health));
}
