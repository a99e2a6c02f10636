/*
 * Finds the chapter of the stage just played through the state that follows the battle, and throws
 * on an unknown chapter, so callers need no null check.
 */
#include "battle/screens/result/result_stage.h"

#include "battle/view/battle_mode.h"
#include "state/present.h"

using namespace GameData;

GameStates::Dungeon& CurrentDungeon() {
    return GameStates::Get().DungeonOf(StateAfterBattle());
}

const JoChapterMasterRow& CurrentChapter() {
    const JoChapterMasterRow* chapter = Tables().GetChapterMasterData(CurrentDungeon().m_n_current_chapter_id);
    if (!chapter) throw std::logic_error("The battle's state names no chapter.");
    return *chapter;
}
