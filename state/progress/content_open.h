// Which contents the player's progress in the story has opened.
#pragma once

#include <string>

#include "data/enums.h"

// The tutorial by which the tables name a content that a stage opens; NONE for one that is always open.
GameData::TutorialType GetTutorialType(GameData::ContentsType content);

bool CheckContentOpen(GameData::TutorialType type);
bool CheckContentOpen(GameData::ContentsType content);

// The sentence that tells the player to clear this stage first.
std::string TextOfOpeningStage(int stage_id);
