// Where the stage that was just played lies.
#pragma once

#include "data/local_game_data.h"
#include "state/game_states.h"

// The record of the mode's state, and the row of its chapter.
GameStates::Dungeon& CurrentDungeon();
const GameData::JoChapterMasterRow& CurrentChapter();
