#include "ui/busy.h"

#include "platform/routine/finished_job.h"
#include "ui/loading/loading_img_mgr.h"

// After a failure the game may be on its way to the login, behind a screen that is not this request's.
Job<> HideLoadingAfter(const Outcome& outcome) {
    const LoadingImgMgr* screens = LoadingImgMgr::inst();
    const bool is_up =
        screens && screens->isLoadingImgActive() && screens->loadingImgType() == LoadingImgType::Progress;
    if (screens && (is_up || !outcome.IsGivenUp())) return HideLoading();
    return FinishedJob();
}
