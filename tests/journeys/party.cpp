// Set-ups for the party editor that no tap leads to.
#include "features/common/states/passage.h"
#include "tests/drive/driver.h"

SET_UP(practice) {
    ForwardState(GAME_STATE_TYPE::LaneBattleState);
}
