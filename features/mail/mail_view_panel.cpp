/*
 * Shows one mail in the plain or the parcel layout, depending on whether anything is attached, and
 * starts its collection. The button checks the room, closes the pop-up and passes the mail's id to
 * MailPanel, which checks the expiry again and sends the request.
 */
#include "features/mail/mail_view_panel.h"

#include <algorithm>

#include "features/mail/mail_panel.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(MailViewPanel);

using GameData::ItemCategory;

namespace {

constexpr UiText TOO_MANY_ITEMS{2770};

// Whether room must be bought first, which is then offered. Of a room that can't grow the player is only told.
bool LacksRoom(const ItemInfo& item) {
    if (item.m_category == ItemCategory::RUNE) return CheckMaxRuneCountPopup(item.m_n_quantity) == InventoryUsage::LACK;
    return item.m_category == ItemCategory::CHAR && CheckMaxCharCountPopup(item.m_n_quantity) == InventoryUsage::LACK;
}

}  // namespace

void MailViewPanel::UpdateView(const MailInfo& mail) {
    // A copy, so the button still knows its mail after the mailbox's list has changed.
    m_mail_info = mail;
    const std::vector<ItemInfo>& items = mail.m_l_attachments;
    SetText(m_title, mail.GetTitle());
    SetText(m_sender, mail.m_from);
    SetShown(m_plain_layout, items.empty());
    SetShown(m_parcel_layout, !items.empty());
    SetText(items.empty() ? m_plain_body : m_parcel_body, mail.GetBody());
    ShowItems(m_thumbs, items);
}

void MailViewPanel::OnClick_btn_receive() {
    // Stops at the first attachment that lacks room, so no second offer is stacked on it.
    if (std::ranges::any_of(m_mail_info.m_l_attachments, LacksRoom)) return;
    if (CheckItemsCount(m_mail_info.m_l_attachments) == HaveType::MAX_EXCEED) {
        Dialog::Tell(NOTICE_TITLE, TOO_MANY_ITEMS);
        return;
    }
    Close();
    // The mailbox must still be open beneath, as the panel found is used at once.
    FindPanel<MailPanel>()->CollectMail(m_mail_info.m_id);
}
