#include "story/save_point.h"

#include "data/local_game_data.h"
#include "features/common/tutorials_done.h"
#include "net/progress_requests.h"
#include "platform/routine/finished_job.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/busy.h"

Job<> SaveTutorialPoint(GameData::TutorialType type) {
    if (IsDone(type)) return FinishedJob();
    const int save_point = Tables().GetTutorialSavePoint(type);
    const Job<> saved;
    Busy(ReqTutorialComplete(save_point).Quietly()).Then([=](const Outcome& outcome) {
        const bool is_refused = !outcome && !outcome.IsGivenUp();
        if (is_refused && type == GameData::TutorialType::LOGIN) Player().m_save_points.UpdateManualPoint(save_point);
        saved.Finish();
    });
    return saved;
}
