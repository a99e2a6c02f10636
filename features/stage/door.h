// What the other rooms may ask of the chapter map and of the two panels of a chain of battles.
#pragma once

#include <cstdint>
#include <string>

namespace BattleEngine {
enum class BATTLE_TYPE : int32_t;
}

namespace Stage {

// The map comes over the present screen, or becomes the only entry of the history.
enum class Entry { PUSH, GO_TO };

// Opens the map on a chapter of the story, a rune dungeon or an event. The stage is the one that the content's record
// in GameStates asks for. Once it is laid out, the map clears the pending content and takes every loading screen away.
void OpenMap(int chapter_id, Entry entry = Entry::PUSH);
// Draws the dot of the event's quests anew.
void RedrawQuestDot();

// For the tutorials: the next tap on this stage's row enters it; and whether the map is laid out on the fifth stage.
void ReadyStage(int stage_index);
bool IsReadyForTutorial();

// Lets the player set up a chain over the party editor, of at most so many battles.
void OpenChainSetUp(BattleEngine::BATTLE_TYPE type, int max_count);
// Shows what the running chain has earned so far.
void ShowChainProgress(bool is_modal = true);
// Shows what it has earned in all, and why it has ended.
void ShowChainEnd(std::string reason);

}  // namespace Stage
