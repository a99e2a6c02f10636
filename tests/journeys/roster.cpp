// Set-ups for the routes to the roster, as quests and items take them.
#include "data/enums.h"
#include "features/lobby/door.h"
#include "tests/drive/driver.h"

SET_UP(route_to_level_up) {
    Lobby::Route(GameData::ContentsType::CHAR_LV_UP);
}

SET_UP(route_to_details) {
    Lobby::Route(GameData::ContentsType::CHAR_MAIN);
}
