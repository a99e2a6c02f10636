// Raising the levels or the stars of characters.
#pragma once

#include <vector>

#include "features/growth/door.h"
#include "ui/assistant_panel.h"

class LevelUpPane;
class PowerupPane;
class SiPowerupWdgt;
class StarUpPane;
class UICustomWrap;

// Lists characters, of which one is selected, beside the pane of its mode.
class PowerupPanel : public AssistantPanel {
public:
    COMPONENT(PowerupPanel, AssistantPanel);

    void UpdateView(Growth::Gain gain, const std::vector<CharRef>& characters);

    // What follows is for its panes and rows.
    int Selected() const { return m_selected; }
    void Select(int row);
    // After any change of the choices.
    void Redraw(bool is_new_row = false);
    // Scrolls to the selected row, if that is out of view.
    void RevealSelected();
    // What the list clips to, in the world.
    Rect ListArea() const;
    // None for a row that is out of view.
    Ref<SiPowerupWdgt> RowOf(int index) const;

private:
    void Init() override;
    void OnEnableProcess() override;
    std::string GetPanelTitle() const override;
    void OnUncovered() override { Redraw(); }

    PowerupPane& Pane() const;

    HANDLER(OnClick_btn_select)();
    CO_HANDLER(OnClick_btn_lvup)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "spr_banner/lbl_title");
    Ref<UICustomWrap> NODE(m_list, "scv_powerup_list/grid");
    Ref<LevelUpPane> NODE(m_level_pane, "grp_lvup_material");
    Ref<StarUpPane> NODE(m_star_pane, "grp_starup_material");
    Ref<Label> NODE(m_cost, "spr_price/lbl_amount");

    bool m_b_level = true;
    int m_selected = 0;
};
