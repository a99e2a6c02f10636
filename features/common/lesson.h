// What a screen does when the player comes to a content that has a manual and a guide quest.
#pragma once

#include "data/enums.h"
#include "data/tables/quest_tables.h"
#include "platform/routine/routine.h"

// Plays the manual unless it has been seen, and then gives the quest's notice. Start it with StartFlow.
Routine CoTeach(GameData::TutorialType manual, GameData::HardCodingGuideQuest quest);
