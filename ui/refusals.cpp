/*
 * Goes through a screen's table of notices and shows the first one whose code the outcome yields.
 * ToastFor leaves the title unset and DialogFor sets it, and that alone decides between a toast
 * and a dialog.
 */
#include "ui/refusals.h"

#include "ui/dialog.h"
#include "ui/toast.h"

RefusalNotice ToastFor(ResultCode code, std::string message) {
    return {code, std::move(message)};
}

RefusalNotice DialogFor(ResultCode code, std::string title, std::string message, std::function<void()> on_ok) {
    return {code, std::move(message), std::move(title), std::move(on_ok)};
}

void TellRefusal(const Outcome& outcome, std::initializer_list<RefusalNotice> notices) {
    for (const RefusalNotice& notice : notices) {
        // A match ends the walk, so of two rows with the same code the earlier one wins.
        if (!outcome.Take(notice.code)) continue;
        if (notice.title) {
            Dialog::Show({.title = *notice.title, .msg = notice.message, .act_yes = notice.on_ok});
        } else {
            Toast(notice.message);
        }
        return;
    }
}
