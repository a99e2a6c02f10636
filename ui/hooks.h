// What the interface asks of the rooms above it.
#pragma once

#include <functional>
#include <vector>

#include "base/hook.h"
#include "base/registry.h"
#include "data/enums.h"
#include "platform/scene/ref.h"

class Camera;
namespace GameData {
enum class ShopType : int32_t;
}

// Has a function called at every boot, once the managers are open. There a room subscribes to Notices() and fills in
// NetHooks, which both start empty. Its name must be its own in the whole program.
#define AT_BOOT(function) static const bool RUNS_AT_BOOT_##function = UiHooks::BootSteps().Add(#function, function)

namespace UiHooks {

// They run in the order of their names.
inline Registry<void (*)()>& BootSteps() {
    static Registry<void (*)()> steps;
    return steps;
}

// Stories: the back key while a tutorial plays; a tap beside a manual, which goes on if it may.
inline constinit Hook<void()> tutorial_back;
inline constinit Hook<void()> advance_manual;

// The game's flow: the way to a content; the stage that the map is to show next.
inline constinit Hook<void(GameData::ContentsType content, bool removes_history, bool shows_loading)> go_to_contents;
inline constinit Hook<void(int stage_id)> reserve_stage;

// The lobby: whether the way back to it leads through the quick request; drawing it anew; drawing one chest of the map.
inline constinit Hook<bool()> wants_lobby_quick;
inline constinit Hook<void()> refresh_lobby;
inline constinit Hook<void(int index)> redraw_chest;

// Opens the shop; opens the expansion of the room for characters (GATE) or runes (INVENTORY_RUNE).
inline constinit Hook<void(GameData::ShopType type)> open_shop;
inline constinit Hook<void(GameData::ContentsType room, std::function<void()> on_end)> open_room_expansion;

// The cameras that show a battle now, in their order: the map's first, then those of cut-ins and camera work.
inline constinit Hook<std::vector<Ref<Camera>>()> battle_cameras;

// A full loading screen covers the game, or has gone; the guide notices wait meanwhile.
inline constinit Hook<void(bool covered)> on_covered;

}  // namespace UiHooks
