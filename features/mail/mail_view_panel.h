// One mail, opened.
#pragma once

#include "state/social/mailbox.h"
#include "ui/assistant_panel.h"

class ThumbBasicWdgt;

// Shows a mail and its first five attachments, and has the mailbox collect all of them if there is room.
class MailViewPanel : public AssistantPanel {
public:
    COMPONENT(MailViewPanel, AssistantPanel);

    void UpdateView(const MailInfo& mail);

private:
    HANDLER(OnClick_btn_receive)();
    HANDLER(OnClick_btn_confirm)() { Close(); }
    HANDLER(OnClick_btn_closed)() { Close(); }

    Ref<Label> NODE(m_title, "grp_mail_name/lbl_name");
    Ref<Label> NODE(m_sender, "wdgt_center_center/lbl_name");
    Ref<Node> NODE(m_plain_layout, "grp_0");
    Ref<Label> NODE(m_plain_body, "grp_0/lbl_contents");
    Ref<Node> NODE(m_parcel_layout, "grp_1");
    Ref<Label> NODE(m_parcel_body, "grp_1/lbl_contents");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "dummy_thumb_*");

    MailInfo m_mail_info;
};
