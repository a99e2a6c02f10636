// What the interface does for the requests: their loading screen, and the dialogs of what has gone wrong.
#include <algorithm>

#include "net/hooks.h"
#include "net/http_req_mgr.h"
#include "platform/widgets/markup.h"
#include "ui/busy.h"
#include "ui/dialog.h"

namespace {

// What covers the screen waits for the answer, and stays.
Routine CoAsk(FailureDialog failure, Job<bool> agreed) {
    const DialogParam dialog{.icon = NOTICE_TYPE::ERROR,
                             .buttons = failure.is_question ? BTN_TYPE::YES_NO : BTN_TYPE::OK,
                             .title = failure.title,
                             .msg = Markup::Escape(failure.message),
                             .auto_ok = failure.confirms_itself,
                             .stays_on_top = true,
                             .act_yes = [agreed] { agreed.Finish(true); },
                             .act_no = [agreed] { agreed.Finish(false); }};
    do co_await Dialog::Show(dialog);
    while (!agreed.IsDone() && HttpReqMgr::inst()->IsInTrouble());
}

Job<bool> ShowFailure(FailureDialog failure) {
    const Job<bool> agreed;
    StartFlow(CoAsk(std::move(failure), agreed));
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
    ClearLoading();
    const Ref<HttpReqMgr> requests = HttpReqMgr::inst();
    if (requests && IsAboutBalance(code) && requests->IsOutOfStep() && !requests->IsInTrouble()) {
        return requests->ShowOutOfStepDialog();
    }
    Dialog::Show({.icon = NOTICE_TYPE::ERROR, .msg = REFUSED(NumberOf(code))});
}

}  // namespace

FILL_HOOK(NetHooks::cover_until, [](Request<> request) { Busy(request); });
FILL_HOOK(NetHooks::uncover, [] { ClearLoading(); });
FILL_HOOK(NetHooks::show_failure_dialog, ShowFailure);
FILL_HOOK(NetHooks::tell_of_refusal, TellOfRefusal);
