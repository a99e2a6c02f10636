// Set-ups for the party editor that no tap leads to.
#include "features/party/door.h"
#include "flow/door.h"
#include "state/stage_enemy.h"
#include "tests/drive/driver.h"

SET_UP(arena_attack) {
    Party::OpenEditor(PartyType::ARENA_ATK, &EnemyPartyOfStage(10));
}

SET_UP(arena_defence) {
    Party::OpenEditor(PartyType::ARENA_DEF, nullptr);
}

SET_UP(practice) {
    Flow::ForwardState(GAME_STATE_TYPE::LaneBattleState);
}
