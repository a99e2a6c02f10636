// Set-ups for the party editor that no tap leads to.
#include "features/party/door.h"
#include "flow/door.h"
#include "state/remote_save_data.h"
#include "state/stage_enemy.h"
#include "tests/drive/driver.h"

// At a rank that keeps three opponents secret.
SET_UP(arena_attack) {
    Player().m_arena.m_n_current_rank = 1;
    Player().m_arena.m_n_current_score = 9000;
    Party::OpenEditor(PartyType::ARENA_ATK, &EnemyPartyOfStage(10));
}

SET_UP(arena_defence) {
    Party::OpenEditor(PartyType::ARENA_DEF, nullptr);
}

SET_UP(arena_defence_again) {
    Party::OpenEditor(PartyType::ARENA_DEF, nullptr, Party::Entry::GO_TO);
}

SET_UP(practice) {
    Flow::ForwardState(GAME_STATE_TYPE::LaneBattleState);
}
