// What the interface needs of the rooms above it. The room that knows the answer fills the hook in, in any of its
// source files:
//
//     FILL_HOOK(is_tutorial_playing, [] { return TutorialMgr::inst()->isPlaying(); });
//
// A hook that is empty does nothing, and answers false, 0 or nothing.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "data/enums.h"
#include "platform/scene/ref.h"

class Camera;
namespace GameData {
enum class ShopType : int32_t;
}

template <class Signature>
class Hook;

// A place for one plain function.
template <class Result, class... Arguments>
class Hook<Result(Arguments...)> {
public:
    using Function = Result (*)(Arguments...);

    // Puts a function in, and gives the one that was there.
    Function Fill(Function function) { return std::exchange(m_function, function); }
    bool IsFilled() const { return m_function != nullptr; }
    Result operator()(Arguments... arguments) const { return m_function ? m_function(arguments...) : Result(); }

private:
    Function m_function = nullptr;
};

#define FILL_HOOK(name, ...) [[maybe_unused]] static const auto FILLED_##name = UiHooks::name.Fill(__VA_ARGS__)

namespace UiHooks {

// Stories: whether a tutorial plays; the back key while it does; a tap beside a manual, which goes on if it may.
inline constinit Hook<bool()> is_tutorial_playing;
inline constinit Hook<void()> tutorial_back;
inline constinit Hook<void()> advance_manual;

// The game's flow: whether the state is that of a battle; the way to a content, and the content that the lobby opens
// when it is next entered; the stage that the map is to show next, and the one being played.
inline constinit Hook<bool()> is_in_battle;
inline constinit Hook<void(GameData::ContentsType content, bool removes_history, bool shows_loading)> go_to_contents;
inline constinit Hook<void(GameData::ContentsType content)> set_pending_contents;
inline constinit Hook<void(int stage_id)> reserve_stage;
inline constinit Hook<int()> current_stage;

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
