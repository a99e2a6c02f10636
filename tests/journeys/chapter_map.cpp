// Set-ups for the chapter map that no tap leads to.
#include "data/tables/chapter_tables.h"
#include "flow/door.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/present.h"
#include "tests/drive/driver.h"

// What the result screen notes after the last stage of the normal story.
SET_UP(hard_has_opened) {
    LocalData().AddDifficultyOpen(GameData::DataDungeonType::NORMAL_HARD, 0);
}

// What the choice of an event does for one whose easiest chapter is cleared.
SET_UP(event_map) {
    GameStates& states = GameStates::Get();
    states.event.m_n_current_stage_index = -1;
    states.event.m_n_select_schedule_id = 1;
    states.event.m_n_schedule_normal_chapter_id = 3001;
    states.event.m_n_last_event_dungeon_chapter_id = 3001;
    states.event.m_max_difficult_type = GameData::DataDungeonType::EVENT_HARD;
    LocalData().AddDifficultyOpen(GameData::DataDungeonType::EVENT_HARD, 1);
    Flow::ForwardState(GAME_STATE_TYPE::EventState);
}
