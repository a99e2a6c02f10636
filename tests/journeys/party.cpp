// Set-ups for the party editor.
#include "features/party/door.h"
#include "state/game_states.h"
#include "state/party_info.h"
#include "state/stage_enemy.h"
#include "tests/drive/driver.h"

SET_UP(stage_6) {
    GameStates& s = GameStates::Get();
    s.CurState = GAME_STATE_TYPE::WorldState;
    s.world.m_n_current_chapter_id = 1;
    s.world.m_n_current_stage_index = 5;
    s.world.m_n_current_stage_id = 6;

    Party::OpenEditor(PartyType::NORMAL_DUNGEON, &EnemyPartyOfStage(6));
}
