// Set-ups for the party editor that no tap leads to.
#include "flow/door.h"
#include "tests/drive/driver.h"

SET_UP(practice) {
    Flow::ForwardState(GAME_STATE_TYPE::LaneBattleState);
}
