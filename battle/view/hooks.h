// What the view of a battle asks of the rooms above it.
#pragma once

#include "base/hook.h"
#include "data/enums.h"
#include "data/npoint.h"
#include "platform/routine/routine.h"
#include "state/game_state_type.h"

class Element;
class PartyInfo;

namespace BattleHooks {

// The stories that follow a stage that was won, in their order.
enum class Story { BATTLE_CLEAR, BATTLE_END };

// The game's flow: entering a state; the party of the arena's opponent, or null.
inline constinit Hook<void(GAME_STATE_TYPE state)> forward_state;
inline constinit Hook<PartyInfo*()> arena_enemy_party;
// Whether a content can no longer be entered: the current rune chapter today, the chosen event, the arena between two
// seasons, the raid. They tell the player nothing.
inline constinit Hook<bool()> is_rune_dungeon_closed;
inline constinit Hook<bool()> is_event_closed;
inline constinit Hook<bool()> is_arena_closed;
inline constinit Hook<bool()> is_raid_closed;

// The party editor: what stands for the character on a cell, put into its plain state, or none. The view lifts, fades
// and hides it. The editor's panel is switched off and hidden by its kind.
inline constinit Hook<Ref<Element>(NPoint point)> editor_figure;

// Tutorials: the fallen have left the field; the first battle, which has no result screen, has been reported.
inline constinit Hook<void()> on_disappear_complete;
inline constinit Hook<void()> on_first_battle_reported;

// Stories: whether the current stage of a state has one, and playing it to its end.
inline constinit Hook<bool(Story story, GAME_STATE_TYPE state)> has_story;
inline constinit Hook<RoutineHandle(Story story, GAME_STATE_TYPE state)> play_story;

// The developer tools: a skill's motion has ended; a battle that leads to no state has been closed.
inline constinit Hook<void()> on_skill_motion_end;
inline constinit Hook<void()> on_tools_battle_closed;

}  // namespace BattleHooks
