/*
 * Looks up the save point of a tutorial type, reports it to the server in a flow of its own, and
 * settles what a failed answer means.
 */
#include "story/save_point.h"

#include "data/local_game_data.h"
#include "features/common/tutorials_done.h"
#include "net/progress/progress_requests.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/busy.h"
#include "ui/panels.h"

using GameData::TutorialType;

namespace {

Routine CoSave(TutorialType type) {
    const int save_point = Tables().GetTutorialSavePoint(type);
    const Answer<> saved = co_await Busy(ReqTutorialComplete(save_point).Quietly());
    // A request that was given up is no refusal, so it leaves LOGIN undone too.
    const bool is_refused = !saved && !saved.IsGivenUp();
    if (is_refused && type == TutorialType::LOGIN) Player().m_save_points.UpdateManualPoint(save_point);
}

}  // namespace

RoutineHandle SaveTutorialPoint(TutorialType type) {
    return IsDone(type) ? RoutineHandle() : StartFlow(CoSave(type));
}
