// The pop-up in which the player types a short text.
#pragma once

#include "ui/assistant_panel.h"
#include "ui/dialog.h"

class AnswerButtons;
class TextInput;

// Asks for a new nickname, a comment, or a phrase that confirms a grave step. Its outcome is 1 after a yes that passed
// the checks. It also takes a dialog's record.
//
//     co_await OpenPanel<CommonTextinputPanel>(As::POP_UP, [](auto& panel) { panel.UpdateViewForNickName(); });
class CommonTextinputPanel : public AssistantPanel {
public:
    COMPONENT(CommonTextinputPanel, AssistantPanel);

    // It checks the name, has it paid for and sends it.
    void UpdateViewForNickName();
    void UpdateViewForReview(std::function<void(std::string)> on_success);
    void UpdateViewForAccountExit();
    void UpdateViewForAccountReset();
    void ShowDialog(const DialogParam& param) override { UpdateView(PopupType::NONE, param); }

private:
    enum class PopupType { NONE, NICKNAME, REVIEW, EXIT, RESET };

    void OnEnableProcess() override;
    void UpdateView(PopupType type, DialogParam param);
    void AskForPhrase(PopupType type, TextKey title, TextKey msg, std::string phrase);
    void Answer(int outcome, std::function<void()> action);

    bool VerifyReview();
    bool VerifyNickname();
    Routine ChangeNickname();

    HANDLER(OnClick_btn_confirm)() { Answer(1, m_param.act_yes); }
    HANDLER(OnClick_btn_cancel)() { Answer(0, m_param.act_no); }
    CO_HANDLER(OnClick_btn_yes)();

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Node> NODE(m_edit_icon, "spr_edit");
    Ref<Node> NODE(m_exit_icon, "grp_exit");
    Ref<Node> NODE(m_short_group, "grp_textinput");
    Ref<Node> NODE(m_long_group, "grp_char_gp");
    Ref<AnswerButtons> NODE(m_buttons, "grp_foot");

    PopupType m_cur_popup_type = PopupType::NONE;
    DialogParam m_param;
    // That of the group in use.
    Ref<TextInput> m_input;
};
