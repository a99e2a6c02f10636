// What the interface asks of the rooms above it, and tells them.
#pragma once

#include <vector>

#include "base/hook.h"
#include "data/enums.h"
#include "platform/scene/handler_list.h"
#include "platform/scene/ref.h"

class Camera;
namespace GameData {
enum class ShopType : int32_t;
}

namespace UiHooks {

// Stories: the back key while a tutorial plays; a tap beside a manual, which goes on if it may.
inline constinit Hook<void()> tutorial_back;
inline constinit Hook<void()> advance_manual;

// The lobby: the way to a content; drawing the lobby anew.
inline constinit Hook<void(GameData::ContentsType content, bool removes_history, bool shows_loading)> go_to_contents;
inline constinit Hook<void()> refresh_lobby;

// Opens the shop; opens the expansion of the room for characters (GATE) or runes (INVENTORY_RUNE).
inline constinit Hook<void(GameData::ShopType type)> open_shop;
inline constinit Hook<void(GameData::ContentsType room)> open_room_expansion;

// The cameras that show a battle now, in their order: the map's first, then those of cut-ins and camera work.
inline constinit Hook<std::vector<Ref<Camera>>()> battle_cameras;

// The screen has another size. It also runs in the first frame.
inline constinit HandlerList<> on_screen_resized;

}  // namespace UiHooks
