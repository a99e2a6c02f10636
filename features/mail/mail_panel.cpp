/*
 * Loads the list of the chosen tab, draws it through the wrap's rows, and turns taps into opening,
 * collecting or dropping mail. Changing the tab runs a routine that sends the pending deletions,
 * switches the tab, and then asks for the list unless the one held is fresh. Ids of read or
 * expired mail gather in m_l_waiting_delete and go out under m_current_tab, so they must be sent
 * before that field changes. The mail vectors belong to the player's state, and whatever is erased
 * here is gone from there too.
 */
#include "features/mail/mail_panel.h"

#include <algorithm>

#include "base/utility_time.h"
#include "features/lobby/door.h"
#include "features/mail/door.h"
#include "features/mail/mail_view_panel.h"
#include "features/mail/si_mail_wdgt.h"
#include "state/remote_save_data.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(MailPanel);

using protos::MailType;

namespace {

constexpr UiText OVERFLOW_TEXT{1813};
constexpr UiText HAS_EXPIRED{2408};
constexpr UiText TOO_LATE_TITLE{2409};
constexpr UiText TOO_LATE_TEXT{2410};
constexpr UiText NOTHING_TO_COLLECT{2451};
constexpr UiText OVERFLOW_TITLE{2744};
constexpr UiText CLEARED_TITLE{3445};
constexpr UiText CLEARED_TEXT{3446};

// The limit itself still counts as fresh: a list that came at second 100 is reused at 105 and
// asked for again at 106.
constexpr double LIST_FRESH_SECONDS = 5;

}  // namespace

void Post::OpenMailbox() {
    ShowPopUp<MailPanel>();
}

void MailPanel::Init() {
    m_wrap->Initialize<SiMailWdgt>([this](SiMailWdgt& row, int index) {
        // The tab's vector can shrink or be swapped for the other tab's between two refreshes. A
        // row whose index is past the end keeps what it showed.
        if (index < std::ssize(GetCurrentTabMails())) row.UpdateData(m_current_tab, GetCurrentTabMails()[index]);
    });
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
}

void MailPanel::UpdateView() {
    SetText(m_normal_count, Player().m_mail.m_news.normal);
    SetText(m_permanent_count, Player().m_mail.m_news.permanent);
}

void MailPanel::OnEnableProcess() {
    m_wrap->Refresh(0);
    SetShown(m_empty, false);
    m_normal_tab->SetSilently(true);
    // Called directly, so that the load starts even if the toggle was already on.
    OnTab(MailType::Normal, true);
}

// A reference to the live vector, which depends on m_current_tab. One taken before a change of tab
// still points to the old box.
std::vector<MailInfo>& MailPanel::GetCurrentTabMails() const {
    return Player().m_mail.Box(m_current_tab);
}

int MailPanel::IndexOf(int64_t mail_id) const {
    const std::vector<MailInfo>& mails = GetCurrentTabMails();
    const auto found = std::ranges::find(mails, mail_id, &MailInfo::m_id);
    return found == mails.end() ? -1 : static_cast<int>(found - mails.begin());
}

void MailPanel::RemoveMail(int index) {
    GetCurrentTabMails().erase(GetCurrentTabMails().begin() + index);
    UpdateMailListView(index);
}

void MailPanel::OnTab(MailType tab, bool on) {
    // The toggle that is switched off reports too; ignoring it lets one change of tab start one
    // load.
    if (on) Start(*this, CoUpdateTab(tab));
}

// After a failure the list is the one that was held, and it is asked for again at the next chance.
Routine MailPanel::CoUpdateTab(MailType tab) {
    SetShown(m_expiry_note, tab == MailType::Normal);
    // Must come before the assignment below, or the ids of the old tab would be sent under the new
    // tab's type.
    co_await RequestUnattachedMailDelete();
    m_current_tab = tab;

    int64_t& received = m_prev_receive_time[NumberOf(tab)];
    bool is_fresh = UtilityTime::GetSecondSpan(received) <= LIST_FRESH_SECONDS;
    if (!is_fresh) {
        is_fresh = static_cast<bool>(co_await Busy(RequestMailList(tab).Quietly()));
        // A failure stores 0, which lies so far back that the next visit to the tab asks again.
        received = is_fresh ? UtilityTime::curUnixTime() : 0;
    }
    // A failed request with mails still held counts as known. With an empty box it doesn't, so the
    // player isn't told that there is no mail.
    m_is_known = is_fresh || !GetCurrentTabMails().empty();
    is_fresh ? ShowList() : UpdateMailListView(0, true);
    // Permanent mail has nothing to count down. If the timer still runs after a change to that
    // tab, its rows report true and nothing is removed.
    if (tab == MailType::Normal && !GetCurrentTabMails().empty()) m_expiry_timer.Start();
}

// The lobby's mark stays for as long as there is permanent mail that the player has not looked at.
void MailPanel::ShowList() {
    Mailbox& mailbox = Player().m_mail;
    // With 2 permanent mails counted, a look at the normal tab leaves the mark and the remembered
    // counts alone; with none, or on the permanent tab, they are settled.
    if (m_current_tab == MailType::Permanent || mailbox.m_news.permanent == 0) {
        mailbox.m_b_mail_noti_mark = false;
        mailbox.m_n_prev_normal_mail = mailbox.m_news.normal;
        mailbox.m_n_prev_permanent_mail = mailbox.m_news.permanent;
    }
    for (MailInfo& mail : GetCurrentTabMails()) SortMailItems(mail.m_l_attachments);
    UpdateMailListView(0, true);
}

// A change near the list's end brings its place back into view; one higher up leaves the list where it is.
void MailPanel::UpdateMailListView(int index, bool from_top) {
    const int count = static_cast<int>(GetCurrentTabMails().size());
    const int rows = m_wrap->wrapItemCount() - 1;
    // With 7 items in the wrap, rows is 6. In a list of 20, a change at 15 leaves 5 below it and
    // resets the view; one at 10 leaves 10 and doesn't.
    const bool resets = from_top || count < rows || count - index < rows;
    m_wrap->Refresh(count, resets);
    // Removing the last of 20 mails passes 19 when only 19 are left, so the index is clamped to
    // 18.
    if (resets && count >= rows) m_wrap->SpringToWdgtIndex(std::clamp(index, 0, count - 1));
    SetShown(m_empty, m_is_known && count == 0);
    if (m_is_known) SetText(m_current_tab == MailType::Normal ? m_normal_count : m_permanent_count, count);
}

// While a request is under way the rows may be those of the other tab.
void MailPanel::UpdateNormalMailTime() {
    if (m_b_need_reset || LoadingImgMgr::inst()->isLoadingImgActive()) return;
    // Checking a row also redraws its time. The check stops at the first expired row, and only
    // rows on display are asked, but the removal that follows goes through the whole box.
    if (std::ranges::all_of(m_wrap->ShownRows<SiMailWdgt>(), [](SiMailWdgt* row) { return row->UpdateTime(); })) return;

    m_b_need_reset = true;
    RemoveTimeOverMails();
    Dialog::Warn(CLEARED_TITLE, CLEARED_TEXT).Then(this, [this](int) { m_b_need_reset = false; });
}

void MailPanel::RemoveTimeOverMails() {
    // The predicate runs once for each mail, so recording the id inside it queues no id twice.
    std::erase_if(GetCurrentTabMails(), [this](const MailInfo& mail) {
        if (IsAlive(mail, m_current_tab)) return false;
        m_l_waiting_delete.push_back(mail.m_id);
        return true;
    });
    UpdateMailListView(0);
    if (GetCurrentTabMails().empty()) m_expiry_timer.Stop();
}

void MailPanel::OpenMail(int64_t mail_id) {
    const int index = IndexOf(mail_id);
    if (index < 0) return;
    const MailInfo mail = GetCurrentTabMails()[index];
    if (IsAlive(mail, m_current_tab)) {
        ShowPopUp<MailViewPanel>(mail);
        // A mail with attachments stays listed until it is collected. A plain one is done with
        // once read, and an expired one goes in either case.
        if (!mail.m_l_attachments.empty()) return;
    } else {
        Toast(HAS_EXPIRED);
    }
    m_l_waiting_delete.push_back(mail_id);
    RemoveMail(index);
}

void MailPanel::CollectMail(int64_t mail_id) {
    const int index = IndexOf(mail_id);
    if (index >= 0 && IsAlive(GetCurrentTabMails()[index], m_current_tab)) {
        // The flags stay false for a single mail, so no offer of more room follows; MailViewPanel
        // has checked the room before.
        Start(*this, RequestMailAttached({.ids = {mail_id}}));
        return;
    }
    if (index >= 0) RemoveMail(index);
    Dialog::Warn(TOO_LATE_TITLE, TOO_LATE_TEXT);
}

void MailPanel::OnClick_btn_receive() {
    // Without a known list the button serves as a retry of the load.
    if (!m_is_known) return OnTab(m_current_tab, true);
    const std::vector<MailInfo>& mails = GetCurrentTabMails();
    // This also holds for an empty list, so an empty box gets the same toast.
    if (std::ranges::all_of(mails, [](const MailInfo& mail) { return mail.m_l_attachments.empty(); })) {
        Toast(NOTHING_TO_COLLECT);
    } else {
        Start(*this, RequestMailAttached(ChooseWhatFits(mails, m_current_tab)));
    }
}

// The choice is taken by value because the routine outlives the call that started it.
Routine MailPanel::RequestMailAttached(MailChoice choice) {
    const auto collected = co_await Busy(ReqMailReceive(m_current_tab, choice.ids).Quietly());
    if (!collected) co_return;
    UpdateMailListView(collected->position);

    // At most one of these notices appears, characters before runes. Either offer ends the routine
    // without the reward pop-up, while a full stack only puts a warning before it.
    if (choice.lacks_char_room) co_return OfferMoreRoom(GameData::ContentsType::GATE);
    if (choice.lacks_rune_room) co_return OfferMoreRoom(GameData::ContentsType::INVENTORY_RUNE);
    if (choice.has_full_stack) co_await Dialog::Warn(OVERFLOW_TITLE, OVERFLOW_TEXT);
    ShowRewards(ConvertCollectedToItemInfoList(*collected), ReceiveRewardType::MAIL_RECEIVE);
}

// Whatever the server says, the ids are dropped: a refusal must not keep the player in the mailbox.
Routine MailPanel::RequestUnattachedMailDelete() {
    if (m_l_waiting_delete.empty()) co_return;
    // The exchange empties the queue before the wait begins, so ids added meanwhile form the next
    // batch.
    co_await Busy(ReqMailReceive(m_current_tab, std::exchange(m_l_waiting_delete, {})).Quietly());
}

Routine MailPanel::CoLeave() {
    co_await RequestUnattachedMailDelete();
    Lobby::Refresh();
}
