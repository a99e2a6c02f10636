// The form with a guild's name and icon.
#pragma once

#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class TextInput;
class Toggle;
class UICustomWrap;

// Founds a guild, or changes the player's own. Both cost diamonds.
class GuildTextinputPanel : public AssistantPanel {
public:
    COMPONENT(GuildTextinputPanel, AssistantPanel);

    enum class Mode { CREATE, MODIFY };

    void UpdateView(Mode mode);

private:
    void Init() override;
    int Cost() const;
    void ResetName() const;
    void UpdateGuildIcon(int index);
    Routine CoCreate(std::string name, int icon_id);
    Routine CoModify(std::string name, int icon_id);

    HANDLER(OnClick_btn_change_icon)();
    CO_HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<TextInput> NODE(m_input, "grp_input");
    Ref<Sprite> NODE(m_icon, "grp_guild_icon/spr_icon");
    Ref<Sprite> NODE(m_cost_icon, "grp_cost/spr_icon");
    Ref<Label> NODE(m_cost, "grp_cost/lbl_amount");
    Ref<Label> NODE(m_confirm_label, "btn_confirm/lbl_text");
    Ref<Node> NODE(m_icon_group, "grp_change_icon");
    Ref<UICustomWrap> NODE(m_wrap, "scv_guild_icon/grid");

    Mode m_mode = Mode::CREATE;
    // The icon's place in its table, which is one less than its id.
    int m_n_last_selected_sprite_idx = 0;
};

// Three icons of the form's grid.
class SiGuildIconListWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildIconListWdgt, AssistantWidget);

    // `chosen`, and what the action gets, are places in the icons' table.
    void UpdateView(int row, int chosen, TapAction<int> choose);

private:
    HANDLER(OnToggle_rdb_basic_)(int number, bool on);

    std::vector<Ref<Toggle>> NODE(m_choices, "rdb_basic_*");
    std::vector<Ref<Sprite>> NODE(m_icons, "rdb_basic_*/spr_icon");

    int m_first = 0;
    TapAction<int> m_choose;
};
