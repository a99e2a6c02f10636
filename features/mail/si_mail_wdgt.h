// A row of the mailbox.
#pragma once

#include "state/social/mailbox.h"
#include "ui/assistant_widget.h"

class Label;
class ThumbBasicWdgt;

// A mail's title, its sender, the time that is left and its first attachment. A tap opens it.
class SiMailWdgt : public AssistantWidget {
public:
    COMPONENT(SiMailWdgt, AssistantWidget);

    void UpdateData(protos::MailType type, const MailInfo& mail);
    // Shows the time that is left; false when there is none.
    bool UpdateTime() const;

private:
    HANDLER(OnClick_btn_select_mailbox)();

    Ref<Label> NODE(m_time, "grp_info/lbl_time");
    Ref<Label> NODE(m_title, "grp_info/lbl_title");
    Ref<Label> NODE(m_sender, "grp_info/lbl_name");
    Ref<ThumbBasicWdgt> NODE(m_thumbnail, "dummy_thumb");
    Ref<Node> NODE(m_plain_icon, "spr_letter");

    MailInfo m_mail_info;
    protos::MailType m_mail_type = protos::MailType::Normal;
};
