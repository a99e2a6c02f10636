// Set-ups for the chapter map that no tap leads to.
#include "data/tables/chapter_tables.h"
#include "state/local_save_data.h"
#include "state/present.h"
#include "tests/drive/driver.h"

// What the result screen notes after the last stage of the normal story.
SET_UP(hard_has_opened) {
    LocalData().AddDifficultyOpen(GameData::DataDungeonType::NORMAL_HARD, 0);
}
