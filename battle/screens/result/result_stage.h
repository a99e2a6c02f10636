// Where the stage that was just played lies.
#pragma once

#include <optional>

#include "data/local_game_data.h"
#include "state/game_states.h"

// The record of the mode's state, and the row of its chapter.
GameStates::Dungeon& CurrentDungeon();
const GameData::JoChapterMasterRow& CurrentChapter();
bool IsLastStageOfChapter();

// The tutorial that follows the result of a stage of the story, if one does.
std::optional<GameData::TutorialType> ResultTutorialOf(int stage_id);
