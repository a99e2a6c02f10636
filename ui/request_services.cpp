// What the interface does for the requests: their loading screen, and the dialogs of what has gone wrong.
#include <algorithm>

#include "net/hooks.h"
#include "net/http_req_mgr.h"
#include "platform/widgets/markup.h"
#include "ui/dialog.h"
#include "ui/loading/loading_img_mgr.h"

namespace {

Job<bool> ShowFailure(FailureDialog failure) {
    const Job<bool> agreed;
    const WhenClosed closed = Dialog::Show({.icon = NOTICE_TYPE::ERROR,
                                            .buttons = failure.is_question ? BTN_TYPE::YES_NO : BTN_TYPE::OK,
                                            .title = failure.title,
                                            .msg = Markup::Escape(failure.message),
                                            .auto_ok = failure.confirms_itself,
                                            .act_yes = [agreed] { agreed.Finish(true); },
                                            .act_no = [agreed] { agreed.Finish(false); }});
    closed.Then([agreed](int outcome) { agreed.Finish(outcome != 0); });
    return agreed;
}

// Whether the server counts other goods or prices than the player sees.
bool IsAboutBalance(protos::ResultCode code) {
    using enum protos::ResultCode;
    constexpr protos::ResultCode CODES[] = {SHOP_WRONG_COST, ITEM_WRONG_COST, CHAR_WRONG_COST, CHAR_WRONG_GOLD,
                                            GEM_WRONG_COST};
    return std::ranges::find(CODES, code) != std::end(CODES);
}

// The dialog frees the input. Where a lost reply has left the balance out of date, trying again would never help.
void TellOfRefusal(protos::ResultCode code) {
    if (LoadingImgMgr::inst()->isLoadingImgActive()) LoadingImgMgr::inst()->ClearModalLoadingScreen();
    const Ref<HttpReqMgr> requests = HttpReqMgr::inst();
    if (requests && IsAboutBalance(code) && requests->IsOutOfStep() && !requests->IsInTrouble()) {
        return requests->ShowOutOfStepDialog();
    }
    Dialog::Show({.icon = NOTICE_TYPE::ERROR, .msg = REFUSED(NumberOf(code))});
}

}  // namespace

FILL_HOOK(NetHooks::show_loading, [] { ShowLoading(); });
FILL_HOOK(NetHooks::is_loading_up, [] { return LoadingImgMgr::inst()->isLoadingImgActive(); });
FILL_HOOK(NetHooks::show_failure_dialog, ShowFailure);
FILL_HOOK(NetHooks::tell_of_refusal, TellOfRefusal);
