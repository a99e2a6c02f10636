/*
 * Looks up a tutorial in the player's save points.
 */
#include "features/common/tutorials_done.h"

#include "state/remote_save_data.h"

bool IsDone(GameData::TutorialType tutorial) {
    return Player().m_save_points.CheckTutorial(tutorial);
}
