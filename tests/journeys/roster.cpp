// Set-ups for the routes to the roster, as quests and items take them.
#include "data/local_game_data.h"
#include "features/lobby/door.h"
#include "state/present.h"
#include "tests/drive/driver.h"
#include "ui/guide_quest.h"

SET_UP(route_to_level_up) {
    Lobby::Route(GameData::ContentsType::CHAR_LV_UP);
}

SET_UP(route_to_details) {
    Lobby::Route(GameData::ContentsType::CHAR_MAIN);
}

// As the top bar's guide quest does.
SET_UP(guide_to_level_up) {
    GoToGuideQuest(*Tables().GetQuestGuideInfo(GameData::HardCodingGuideQuest::GQ_CHAR_LV_UP));
}
