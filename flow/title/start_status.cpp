#include "flow/title/start_status.h"

#include "net/http_req_mgr.h"
#include "platform/loop/loop.h"
#include "state/game_states.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"

namespace StartStatus {
namespace {

bool failed = false;
const PhaseHook FORGET(Phase::Close, [] { failed = false; });

}  // namespace

bool IsPlayerAsked() {
    const GAME_STATE_TYPE state = GameStates::Get().CurState;
    return state != GAME_STATE_TYPE::None && state != GAME_STATE_TYPE::IntroState && !KUCamera::ignoreAllEvents() &&
           !LoadingImgMgr::inst()->isLoadingImgActive() && !HttpReqMgr::inst()->IsBusy();
}

bool HasFailed() {
    return failed;
}

void SetFailed(bool has_failed) {
    failed = has_failed;
}

}  // namespace StartStatus
