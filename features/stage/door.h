// What the other rooms may ask of the dungeons, their map and of the two panels of a chain of battles.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "state/game_state_type.h"

class BattleMode;
namespace GameData {
enum class ContentsType : int32_t;
}

namespace Stage {

// Whether a stage of the world, rune or event state may be entered; if not, the player is told why or offered what is
// missing. When the dungeon has closed, the dialog's OK runs the action, which learns whether another event is open.
using OnClosed = std::function<void(bool has_other_event)>;
bool VerifyEnterDungeon(GAME_STATE_TYPE state, OnClosed on_closed = {});
// Today's rune dungeon: WHITE_RUNE_DUNGEON or BLACK_RUNE_DUNGEON.
GameData::ContentsType GetOpenRundungeon();

// Draws the dot of the event's quests anew.
void RedrawQuestDot();

// For the tutorials: the next tap on this stage's row enters it; and whether the map is laid out on the fifth stage.
void ReadyStage(int stage_index);
bool IsReadyForTutorial();

// Lets the player set up a chain over the party editor, of at most so many battles of a mode.
void OpenChainSetUp(const BattleMode& mode, int max_count);
// Shows what the running chain has earned so far.
void ShowChainProgress(bool is_modal = true);
// Shows what it has earned in all, and why it has ended.
void ShowChainEnd(std::string reason);

}  // namespace Stage
