// Set-ups for the routes into a tab of a character's details, which no quest of the sample world takes.
#include "features/lobby/door.h"
#include "tests/drive/driver.h"

SET_UP(route_to_fates) {
    Lobby::Route(GameData::ContentsType::CHAR_FATE);
}

SET_UP(route_to_weapon_stars) {
    Lobby::Route(GameData::ContentsType::CHAR_ARTI_STAR_UP);
}
