// The two panels of the common dialog. dialog.h tells how to call them.
#pragma once

#include "core/view_timer.h"
#include "ui/assistant_panel.h"
#include "ui/dialog.h"

class AnswerButtons;
class CountChooser;
class ScrollView;
class Stack;

// What both dialogs do. Each show gets its record anew, so nothing of an earlier dialog remains, and the window is as
// high as what it says.
class CommonDlgPanel : public AssistantPanel {
public:
    COMPONENT(CommonDlgPanel, AssistantPanel);

    void ShowDialog(const DialogParam& param) override;
    // Cancels where that is offered, and else confirms.
    void OnClickBack() override;

protected:
    virtual void ShowMessage(const std::string& msg) = 0;
    virtual int OutcomeOfYes() const { return 1; }
    // Closes the dialog and then runs an action of its record.
    void Answer(int outcome, std::function<void()> action);
    // Places what stands below the message, given how far that reaches down from the window's upper edge.
    void FitWindow(float message_end) const;

    DialogParam m_param;

private:
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    void AutoOk();
    void UpdateRemainTime();
    void StopTimers() const;

    HANDLER(OnClick_btn_confirm)() { Answer(1, m_param.act_yes); }
    HANDLER(OnClick_btn_yes)() { Answer(OutcomeOfYes(), m_param.act_yes); }
    HANDLER(OnClick_btn_cancel)();

    Ref<Widget> NODE(m_window, "wdgt_center_center");
    // What follows the message, and what stands on the lower edge.
    Ref<Stack> NODE(m_more, "grp_more");
    Ref<AnswerButtons> NODE(m_foot, "grp_foot");
    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Node> NODE(m_icons, "grp_icons");
    Ref<Label> NODE(m_warning, "lbl_warning");
    Ref<Label> NODE(m_offer, "lbl_offer");

    ViewTimer m_auto_ok{1, this, &CommonDlgPanel::AutoOk};
    ViewTimer m_countdown{1, this, &CommonDlgPanel::UpdateRemainTime};
    int m_seconds_shown = 0;
    bool m_is_answered = false;
};

// The usual dialog: a short text, all sets of buttons, the count chooser and the link to the terms.
class CommonDlg1Panel : public CommonDlgPanel {
public:
    COMPONENT(CommonDlg1Panel, CommonDlgPanel);

    void ShowDialog(const DialogParam& param) override;

private:
    void ShowMessage(const std::string& msg) override { SetText(m_message, msg); }
    int OutcomeOfYes() const override;

    HANDLER(OnClick_btn_set)() { Answer(0, m_param.act_no); }
    HANDLER(OnClick_btn_terms)() { Answer(0, m_param.act_terms); }

    Ref<Label> NODE(m_message, "lbl_desc");
    Ref<CountChooser> NODE(m_count, "grp_count");
    Ref<Node> NODE(m_terms, "btn_terms");
    Ref<Label> NODE(m_terms_caption, "btn_terms/lbl_sub");
};

// The dialog for long texts, which scroll.
class CommonDlg2Panel : public CommonDlgPanel {
public:
    COMPONENT(CommonDlg2Panel, CommonDlgPanel);

    void ShowDialog(const DialogParam& param) override;

private:
    void ShowMessage(const std::string& msg) override { SetText(m_message, msg); }

    Ref<Widget> NODE(m_well, "spr_well");
    Ref<ScrollView> NODE(m_scroll, "scv_desc");
    Ref<Label> NODE(m_message, "lbl_desc");
};
