/*
 * Routes what Notices() and NetHooks report to toasts, dialogs, the loading screen and the shop.
 * ServeNotices and ServeRequests only register the handlers, so both have to run before the first
 * notice or failure is due. A notice is translated into a dialog in one step, while a failure goes
 * through a job that carries the player's answer back to the requests.
 */
#include "ui/services.h"

#include <algorithm>

#include "data/tables/shop_tables.h"
#include "net/hooks.h"
#include "net/http_req_mgr.h"
#include "platform/widgets/markup.h"
#include "state/notices.h"
#include "ui/dialog.h"
#include "ui/hooks.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"
#include "ui/toast.h"

namespace {

NOTICE_TYPE IconOf(DialogNotice::Kind kind) {
    // A kind other than WARNING or PURCHASE gets the plain NOTICE icon.
    if (kind == DialogNotice::Kind::WARNING) return NOTICE_TYPE::WARNING;
    return kind == DialogNotice::Kind::PURCHASE ? NOTICE_TYPE::PURCHASE : NOTICE_TYPE::NOTICE;
}

BTN_TYPE ButtonsOf(DialogNotice::Buttons buttons) {
    if (buttons == DialogNotice::Buttons::YES_NO) return BTN_TYPE::YES_NO;
    return buttons == DialogNotice::Buttons::COST_YES_NO ? BTN_TYPE::COST_YES_NO : BTN_TYPE::OK;
}

void ShowNotice(const DialogNotice& notice) {
    Dialog::Show({.icon = IconOf(notice.kind),
                  .buttons = ButtonsOf(notice.buttons),
                  .title = notice.title,
                  .msg = notice.message,
                  .cost_type = notice.cost_type,
                  .cost = Text::Format(notice.cost, "N0"),
                  .act_yes = notice.on_yes,
                  .act_no = notice.on_no});
}

// The requests wait for one of the two actions, so a dialog that is swept away counts as declined.
void ShowFailure(const FailureDialog& failure) {
    const Job<bool> agreed;
    // Without on_no there is nothing to decline, so on_yes runs even when the dialog is swept
    // away. The lambda copies the failure, because the answer comes after this function has
    // returned.
    agreed.Then([failure](bool yes) { yes || !failure.on_no ? failure.on_yes() : failure.on_no(); });
    const WhenClosed closed = Dialog::Show({.icon = NOTICE_TYPE::ERROR,
                                            .buttons = failure.on_no ? BTN_TYPE::YES_NO : BTN_TYPE::OK,
                                            .title = failure.title,
                                            .msg = Markup::Escape(failure.message),
                                            .auto_ok = failure.confirms_itself,
                                            .act_yes = [agreed] { agreed.Finish(true); },
                                            .act_no = [agreed] { agreed.Finish(false); }});
    // Closing finishes the job too, with an outcome of 0 read as no, so the requests get an answer
    // even if neither button was pressed.
    closed.Then([agreed](int outcome) { agreed.Finish(outcome != 0); });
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
    // A wrong price leads to the out-of-step dialog only while the requests are out of step and
    // not in trouble. Otherwise the number of the code is shown as an ordinary error.
    if (requests && IsAboutBalance(code) && requests->IsOutOfStep() && !requests->IsInTrouble()) {
        return requests->ShowOutOfStepDialog();
    }
    Dialog::Show({.icon = NOTICE_TYPE::ERROR, .msg = REFUSED(NumberOf(code))});
}

}  // namespace

void ServeNotices() {
    GuiMgr* const gui = GuiMgr::inst();
    Notices().on_toast.Add(gui, Toast);
    Notices().on_dialog.Add(gui, ShowNotice);
    // The hook is read when the notice arrives, not here, so it may be set later.
    Notices().on_go_to_shop.Add(gui, [] { UiHooks::open_shop(GameData::ShopType::SHOP_CASH); });
}

void ServeRequests() {
    NetHooks& hooks = NetHooks::Get();
    // The plain hooks hold one function each, which another assignment would replace; on_refusal
    // takes listeners instead.
    hooks.show_loading = [] { ShowLoading(); };
    hooks.hide_loading = [] { HideLoading(); };
    hooks.is_loading_up = [] { return LoadingImgMgr::inst()->isLoadingImgActive(); };
    hooks.show_failure_dialog = ShowFailure;
    hooks.on_refusal.Add(GuiMgr::inst().Get(), TellOfRefusal);
}
