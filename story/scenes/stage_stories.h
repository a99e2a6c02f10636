// The stories before and after the battle of a stage. One has the id "BATTLE_CLEAR:stage_7".
#pragma once

#include "base/enum.h"
#include "platform/routine/routine.h"
#include "state/game_state_type.h"

ENUM(StoryType, BATTLE_ENTER, BATTLE_CLEAR, BATTLE_END);

// Whether the current stage of the world or of an event has such a story in the menu's table, and it is due: the stage
// is not cleared, and the story is not the one told last. Those of events are always due if the player wants replays.
bool CheckDungeonStory(StoryType type, GAME_STATE_TYPE state);
// Records it as told, so that a skip counts too, and plays it.
RoutineHandle PlayDungeonStory(StoryType type, GAME_STATE_TYPE state);
