#include "features/common/tutorials_done.h"

#include "state/remote_save_data.h"

bool IsDone(GameData::TutorialType tutorial) {
    return Player().m_save_points.CheckTutorial(tutorial);
}

std::optional<GameData::TutorialType> ResultTutorialOf(int stage_id) {
    using enum GameData::TutorialType;
    switch (stage_id) {
        case 3: return RESULT_1_3;
        case 10: return RESULT_1_10;
        default: return std::nullopt;
    }
}
