// A set-up for the route to a rune's growth, as a guide quest takes it.
#include "data/enums.h"
#include "features/lobby/door.h"
#include "tests/drive/driver.h"

SET_UP(route_to_rune_growth) {
    Lobby::Route(GameData::ContentsType::RUNE_LV_UP);
}
