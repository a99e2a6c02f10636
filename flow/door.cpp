/*
 * Forwards what other parts of the game ask of the title, the notices and the account to the
 * panels and to PlatformMgr, so that callers need to know neither. Most of it is a single call;
 * only CoShowNews has a course of its own, with a wait and a deadline.
 */
#include "flow/door.h"

#include "base/utility_time.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/logo_panels.h"
#include "flow/title/notice_panel.h"
#include "flow/title/title_panel.h"
#include "platform/loop/clock.h"
#include "state/present.h"
#include "ui/input_lock.h"
#include "ui/panels.h"

namespace Flow {
namespace {

// How many seconds the lobby waits for its news.
constexpr float PATIENCE = 3;

}  // namespace

RoutineHandle PlayTitleTweens(bool b_tutorial) {
    return FindPanel<TitlePanel>()->PlayTweens(b_tutorial);
}

void MirrorSoundSwitches() {
    PublisherLogoPanel::muteValeSound.Set(LocalData().m_b_snd_efx);
    TitlePanel::muteTitleSound.Set(LocalData().m_b_snd_bgm);
}

void ShowNotices() {
    ShowPopUp<NoticePanel>();
}

Routine CoShowNews() {
    // Holds back input while the page loads. Leaving the routine early ends the hold as well.
    InputHold hold;
    const Ref<NoticePanel> notices = (co_await LoadPanel(KindOf<NoticePanel>())).As<NoticePanel>();
    if (!notices) co_return;
    const Job<WebViewResult> page = notices->UpdateView();
    const double deadline = Clock::RealTime() + PATIENCE;
    // Whichever comes first ends the wait: a page done after 2 seconds goes on at once, a slower
    // one is dropped after 3.
    co_await Wait::Until([&] { return page.IsDone() || Clock::RealTime() > deadline; });
    if (!page.IsDone() || page.Result() != WebViewResult::Shown) {
        // Else the next way back to the lobby would wait again.
        LocalData().m_n_noti_check_time = static_cast<int>(UtilityTime::curUnixTime());
        co_return;
    }
    // Released before the panel opens, as the player must be able to close it.
    hold.Release();
    co_await PushPanel(KindOf<NoticePanel>(), As::POP_UP);
}

bool IsGuestAccount() {
    return PlatformMgr::inst()->IsGuestAccount();
}

bool IsSignedIn(PlatformServiceType service) {
    return PlatformMgr::inst()->auth.IsSignin(service);
}

Job<LinkResult> LinkAccount(PlatformServiceType service) {
    return PlatformMgr::inst()->LinkAccount(service);
}

LinkResult UnlinkAccount(PlatformServiceType) {
    // Always refused, without asking a server, whichever service is named.
    return {.sign_in = AuthCode::NOT_ENOUGH_MULTI_ACCOUNT};
}

void ForgetTerms() {
    PlatformMgr::acceptTerms.Set(false);
}

std::string WebPageUrl(std::string_view page) {
    return PlatformMgr::inst()->site_url + std::string(page);
}

std::string StorePageUrl() {
    return PlatformMgr::inst()->store_url;
}

}  // namespace Flow
