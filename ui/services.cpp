#include "ui/services.h"

#include "state/notices.h"
#include "ui/dialog.h"
#include "ui/gui_mgr.h"
#include "ui/toast.h"

namespace {

NOTICE_TYPE IconOf(DialogNotice::Kind kind) {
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

}  // namespace

void ServeNotices() {
    GuiMgr* const gui = GuiMgr::inst();
    Notices().on_toast.Add(gui, Toast);
    Notices().on_dialog.Add(gui, ShowNotice);
}
