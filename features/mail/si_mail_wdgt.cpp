/*
 * Fills one row of the mailbox and keeps its remaining time current. The row holds its own copy of
 * the mail, so MailPanel's timer can ask it for the time without an index, and a tap passes on the
 * id, which stays right when the list shifts.
 */
#include "features/mail/si_mail_wdgt.h"

#include "base/utility_time.h"
#include "features/mail/mail_panel.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiMailWdgt);

namespace {

constexpr UiText NEVER_EXPIRES{2397};

}  // namespace

void SiMailWdgt::UpdateData(protos::MailType type, const MailInfo& mail) {
    m_mail_type = type;
    m_mail_info = mail;
    // Cleared first because UpdateTime leaves the label alone for an expired mail, and a reused
    // row would show the time of its previous one.
    SetText(m_time, type == protos::MailType::Permanent ? NEVER_EXPIRES() : "");
    UpdateTime();
    SetText(m_title, mail.GetTitle());
    SetText(m_sender, mail.m_from);

    const bool is_plain = mail.m_l_attachments.empty();
    SetShown(m_plain_icon, is_plain);
    SetShown(m_thumbnail, !is_plain);
    if (!is_plain) m_thumbnail->UpdateViewForItem(mail.m_l_attachments.front());
}

bool SiMailWdgt::UpdateTime() const {
    if (m_mail_type == protos::MailType::Permanent) return true;
    if (!IsAlive(m_mail_info, m_mail_type)) return false;
    SetText(m_time, UtilityTime::GetRemainTime(UtilityTime::CheckMailTime(m_mail_info.m_delete_time)));
    return true;
}

void SiMailWdgt::OnClick_btn_select_mailbox() {
    FindPanel<MailPanel>()->OpenMail(m_mail_info.m_id);
}
