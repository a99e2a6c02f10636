// What the view of a battle asks of the rooms above it.
#pragma once

#include <functional>

#include "base/hook.h"
#include "data/enums.h"
#include "data/npoint.h"
#include "platform/routine/routine.h"
#include "platform/scene/ref.h"
#include "state/game_state_type.h"

class Element;
struct StageResult;
namespace protos {
struct InventoryDelta;
}

namespace BattleHooks {

// The stories that follow a stage that was won, in their order.
enum class Story { BATTLE_CLEAR, BATTLE_END };

// How a battle has ended, with what a stage or the raid has answered to its report.
struct Result {
    bool is_win = false;
    const StageResult* stage = nullptr;
    int64_t raid_score = 0;
    const protos::InventoryDelta* raid_rewards = nullptr;
};

// The game's flow: entering a state; whether the crusade's day has turned and the player is being told so, with an OK
// that runs the action.
inline constinit Hook<void(GAME_STATE_TYPE state)> forward_state;
inline constinit Hook<bool(std::function<void()> act_on_confirm)> check_crusade_day;

// The result screen: loading the picture of one ally; filling it, before the view pushes it. For a stage that comes
// before the experience is applied.
inline constinit Hook<void(int char_no, int skin_id)> prepare_result;
inline constinit Hook<void(const Result& result)> fill_result;

// The party editor: what stands for the character on a cell, put into its plain state, or none. The view lifts, fades
// and hides it. The editor's panel is switched off and hidden by its kind.
inline constinit Hook<Ref<Element>(NPoint point)> editor_figure;

// Stories: whether the current stage of a state has one, and playing it to its end.
inline constinit Hook<bool(Story story, GAME_STATE_TYPE state)> has_story;
inline constinit Hook<RoutineHandle(Story story, GAME_STATE_TYPE state)> play_story;

// The developer tools: a skill's motion has ended; a battle that leads to no state has been closed.
inline constinit Hook<void()> on_skill_motion_end;
inline constinit Hook<void()> on_tools_battle_closed;

}  // namespace BattleHooks
