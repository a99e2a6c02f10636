// The text box that tells of a character's stats.
#pragma once

#include "state/characters/char_info.h"
#include "ui/assistant_panel.h"
#include "ui/tap_action.h"

class ScrollView;

namespace Own {
struct Rune;
}

// Lists the stats, or what they mean, or what putting a rune on or taking it off would make of them.
class HelpPanel : public AssistantPanel {
public:
    COMPONENT(HelpPanel, AssistantPanel);

    // With `b_grp_confirm` its one button turns between values and meanings.
    void UpdateViewStatInfo(CharRef character, bool b_grp_confirm, std::string_view title);
    void UpdateViewForRune(CharRef character, const Own::Rune& rune, bool b_is_equiped, std::string_view title,
                           std::string_view ok_words, std::string_view cancel_words, std::function<void()> act_on_ok);

private:
    void OnEnableProcess() override;
    void ShowStats(bool meanings);

    HANDLER(OnClick_btn_confirm)() { ShowStats(!m_shows_meanings); }
    HANDLER(OnClick_btn_yes)() { m_act_yes(); }
    HANDLER(OnClick_btn_cancel)() { Close(); }
    HANDLER(OnClick_btn_close)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<ScrollView> NODE(m_scroll, "scv_desc");
    Ref<Label> NODE(m_text, "scv_desc/lbl_text");
    Ref<Node> NODE(m_one_button, "grp_btn_1");
    Ref<Node> NODE(m_two_buttons, "grp_btn_2");
    Ref<Label> NODE(m_confirm_words, "btn_confirm/lbl_text");
    Ref<Label> NODE(m_yes_words, "btn_yes/lbl_text");
    Ref<Label> NODE(m_cancel_words, "btn_cancel/lbl_text");

    CharRef m_char_info;
    bool m_shows_meanings = false;
    TapAction<> m_act_yes;
};
