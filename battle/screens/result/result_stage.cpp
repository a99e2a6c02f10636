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

bool IsLastStageOfChapter() {
    return CurrentDungeon().m_n_current_stage_index + 1 >= std::ssize(CurrentChapter().m_l_stage_ids);
}

std::optional<TutorialType> ResultTutorialOf(int stage_id) {
    switch (stage_id) {
        case 3: return TutorialType::RESULT_1_3;
        case 10: return TutorialType::RESULT_1_10;
        default: return std::nullopt;
    }
}
