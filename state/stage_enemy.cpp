/*
 * Two separate lookups in the stage tables: from a stage through its enemy group to the entry of
 * one character, and from the current game state to the stage chosen in it. Both answer with
 * nothing when a row is missing.
 */
#include "state/stage_enemy.h"

#include "data/local_game_data.h"
#include "state/game_states.h"
#include "state/present.h"

std::optional<StageEnemy> FindStageEnemy(int stage_id, int char_no) {
    const auto* stage = Tables().GetChapterStageData(stage_id);
    const auto* group = stage ? Tables().GetEnemyGroupData(stage->m_enemy_group_id) : nullptr;
    if (!group) return std::nullopt;
    for (const GameData::EnemyInfo& entry : group->m_l_enemies) {
        if (entry.m_n_char_id != char_no) continue;
        // The first entry of the character wins. The result points at the table's own entry, so it
        // must not outlive the tables.
        return StageEnemy{&entry, entry.m_b_boss ? stage->m_n_boss_awaken : stage->m_n_enemy_awaken};
    }
    return std::nullopt;
}

const GameData::JoChapterStageRow* StageBeingEntered() {
    using enum GAME_STATE_TYPE;
    GameStates& states = GameStates::Get();
    if (states.CurState != WorldState && states.CurState != RuneState && states.CurState != EventState) return nullptr;
    return Tables().GetChapterStageData(states.DungeonOf(states.CurState).m_n_current_stage_id);
}
