// The sheet of a character's stats.
#pragma once

#include "state/characters/char_info.h"
#include "ui/assistant_panel.h"

class Toggle;
class UICustomWrap;

// Lists the totals on one page, and on another with what each means.
class StatusInfoPanel : public AssistantPanel {
public:
    COMPONENT(StatusInfoPanel, AssistantPanel);

    // Begins on the first page.
    void UpdateView(CharRef character);

private:
    void Init() override;
    void ShowPage(bool explains);

    HANDLER(OnToggle_tgb_add_info)(bool on) { ShowPage(on); }
    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Toggle> NODE(m_explains, "tgb_add_info");
    std::vector<Ref<Node>> NODE(m_pages, "scv_stat_*");
    std::vector<Ref<UICustomWrap>> NODE(m_lists, "scv_stat_*/grid");

    CharRef m_char_info;
};
