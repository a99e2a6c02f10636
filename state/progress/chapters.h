// How chapters are numbered, and which of them may be played.
//
// The story and each event have four difficulties, counted from 0. A story chapter's id is its number and 100 for each
// difficulty, and its ten stages follow those of the id before. An event's difficulties are ids in a row.
#pragma once

#include "data/enums.h"
#include "data/tables/chapter_tables.h"
#include "state/game_states.h"
#include "state/party/party_type.h"

namespace Chapters {

using GameData::DataDungeonType;

inline constexpr int DIFFICULTY_COUNT = 4;
inline constexpr int STAGES_PER_CHAPTER = 10;
inline constexpr int IDS_PER_DIFFICULTY = 100;

// CHAPTER, RUNE_DUNGEON or EVENT_DUNGEON; and the game state that shows it.
GameData::ContentsType ContentOf(DataDungeonType type);
GAME_STATE_TYPE StateOf(DataDungeonType type);
// The party that fights the stages of such a state.
PartyType PartyOf(GAME_STATE_TYPE state);
// A rune dungeon has 0.
int DifficultyOf(DataDungeonType type);
// The kind of the same content at another difficulty.
DataDungeonType AtDifficulty(DataDungeonType type, int difficulty);
// How many difficulties the content has: an event as many as the chosen schedule, a rune dungeon none.
int DifficultyCount(DataDungeonType type);

// How many chapters the story has at each difficulty.
int ChaptersPerDifficulty();
// Where a stage of the story lies.
constexpr int ChapterOfStage(int stage_id) {
    return (stage_id - 1) / STAGES_PER_CHAPTER + 1;
}
constexpr int IndexOfStage(int stage_id) {
    return (stage_id - 1) % STAGES_PER_CHAPTER;
}
// Whether the chosen stage ends its chapter.
bool IsLastOfChapter(const GameStates::Dungeon& choice);
// Whether it is the very last of its difficulty; and whether a stage of the story follows it there. The chapters of a
// difficulty may still be incomplete.
bool IsLastOfDifficulty(int stage_id);
bool HasNextStage(int stage_id);
// The number before the dash in "3-7". That of a dungeon is 1.
int ShownNumber(const GameData::JoChapterMasterRow& chapter);

// Has the map open on a stage of the story next time; if that can't be reached yet, on the next that can be played.
void ReserveStage(int stage_id);

// Whether a difficulty of the story, or of the chosen event, is open.
bool CheckGoWantChapter(DataDungeonType type);
// The chapter to which it leads: the last of the story that can be reached, or the event's one.
int GetDungeonTypeLastChapterId(DataDungeonType type);
// A difficulty of the same content that has opened and is still to be announced, or NONE.
DataDungeonType GetDifficultyOpen(DataDungeonType type);

// Whether a chapter is open on this game day.
bool CheckTodayEntrance(int chapter_id);
// Whether the chosen event's battles still go on; or, if asked, the collecting of its rewards.
bool CheckEventEntrance(bool b_include_reward_time);
// Makes a schedule the chosen event, to be opened on its hardest chapter that may be played. Its progress must be
// known.
void ChooseSchedule(int schedule_id);
// Whether the progress of the chosen event at that difficulty is known.
bool CheckHaveDungeonTypeForEvent(DataDungeonType type);

}  // namespace Chapters
