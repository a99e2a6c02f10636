// The mailbox.
#pragma once

#include "core/view_timer.h"
#include "features/mail/mail_rules.h"
#include "ui/assistant_panel.h"

class Toggle;
class UICustomWrap;

// Lists the normal or the permanent mail, and collects what is attached. A mail that was read or has expired leaves the
// list at once; the server hears of all those together, when the tab is changed or the mailbox left.
class MailPanel : public AssistantPanel {
public:
    COMPONENT(MailPanel, AssistantPanel);

    // Shows the counts that the lobby has told.
    void UpdateView();
    // Shows a mail of the present tab.
    void OpenMail(int64_t mail_id);
    // Collects one, unless it has expired meanwhile.
    void CollectMail(int64_t mail_id);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override { m_expiry_timer.Stop(); }

    std::vector<MailInfo>& GetCurrentTabMails() const;
    // -1 for one that is no longer listed.
    int IndexOf(int64_t mail_id) const;
    void RemoveMail(int index);

    void OnTab(protos::MailType tab, bool on);
    Routine CoUpdateTab(protos::MailType tab);
    void ShowList();
    void UpdateMailListView(int index, bool from_top = false);
    void UpdateNormalMailTime();
    void RemoveTimeOverMails();

    Routine RequestMailAttached(MailChoice choice);
    Routine RequestUnattachedMailDelete();
    Routine CoLeave() override;

    HANDLER(OnToggle_rdb_normal)(bool on) { OnTab(protos::MailType::Normal, on); }
    HANDLER(OnToggle_rdb_special)(bool on) { OnTab(protos::MailType::Permanent, on); }
    HANDLER(OnClick_btn_receive)();
    HANDLER(OnClick_btn_closed)() { Close(); }

    Ref<UICustomWrap> NODE(m_wrap, "scv_item/grid");
    Ref<Toggle> NODE(m_normal_tab, "rdb_normal");
    Ref<Label> NODE(m_normal_count, "lbl_normal_count");
    Ref<Label> NODE(m_permanent_count, "lbl_special_count");
    Ref<Node> NODE(m_expiry_note, "lbl_noti_0");
    Ref<Node> NODE(m_empty, "grp_empty");

    protos::MailType m_current_tab = protos::MailType::Normal;
    // Whether anything is known of that box. If not, its count is what the lobby has told.
    bool m_is_known = false;
    // They belong to the present tab.
    std::vector<int64_t> m_l_waiting_delete;
    // When the list of each tab came, in Unix seconds. 0 if the last request for it has failed.
    int64_t m_prev_receive_time[2] = {};
    ViewTimer m_expiry_timer{1, this, &MailPanel::UpdateNormalMailTime};
    // The player is being told of expired mail.
    bool m_b_need_reset = false;
};
