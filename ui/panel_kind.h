// The kind of a panel, for whoever only hands one on. Its values stand in panel_type.h: a new one then concerns those
// files alone that name a kind.
#pragma once

#include <cstdint>
#include <string_view>

enum class GAME_PANEL_TYPE : int32_t;

// That of a panel's class. One without a kind raises an error.
GAME_PANEL_TYPE KindOfClass(std::string_view name);
