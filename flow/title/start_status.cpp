#include "flow/title/start_status.h"

#include "net/http_req_mgr.h"
#include "platform/loop/loop.h"
#include "state/game_states.h"
#include "ui/input_lock.h"
#include "ui/loading/loading_img_mgr.h"

namespace StartStatus {
namespace {

// Long enough for a panel to have come to rest. One slow frame is no calm, however long it takes.
constexpr int CALM_FRAMES = 30;

bool failed = false;
const PhaseHook FORGET(Phase::Close, [] { failed = false; });

bool IsPlayerAsked() {
    const GAME_STATE_TYPE state = GameStates::Get().CurState;
    return state != GAME_STATE_TYPE::None && state != GAME_STATE_TYPE::IntroState && !KUCamera::ignoreAllEvents() &&
           !LoadingImgMgr::inst()->CoversTopPanel() && !HttpReqMgr::inst()->IsBusy();
}

}  // namespace

Routine WaitUntilAsked() {
    for (int calm_frames = 0; calm_frames < CALM_FRAMES; calm_frames = IsPlayerAsked() ? calm_frames + 1 : 0) {
        co_await Wait::NextFrame();
    }
}

bool HasFailed() {
    return failed;
}

void SetFailed(bool has_failed) {
    failed = has_failed;
}

}  // namespace StartStatus
