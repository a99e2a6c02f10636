// Where a player without a guild finds one.
#pragma once

#include "state/social/guild_state.h"
#include "ui/assistant_panel.h"

class Button;
class TextInput;
class UICustomWrap;

// Lists the recommended guilds or those of a search, takes applications, and leads to the form that founds a guild.
class GuildCreatePanel : public AssistantPanel {
public:
    COMPONENT(GuildCreatePanel, AssistantPanel);

private:
    void Init() override;
    void OnEnableProcess() override;

    void ShowRecommendations();
    void UpdateWdgt();
    void SetCoolTimeButtonState(bool is_ready) const;
    Routine CoCoolDown();

    bool MayApplyTo(const Own::Guild& guild) const;
    Routine CoApply(Own::Guild guild);
    Routine CoWithdraw(Own::Guild guild);
    Routine CoTellAccepted();

    CO_HANDLER(OnClick_btn_search)();
    CO_HANDLER(OnClick_btn_refresh)();
    HANDLER(OnClick_btn_create)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<UICustomWrap> NODE(m_wrap, "scv_guild_list/grid");
    Ref<TextInput> NODE(m_input, "grp_enter");
    Ref<Button> NODE(m_refresh, "btn_refresh");
    Ref<Node> NODE(m_refresh_icon, "btn_refresh/spr_icon");
    Ref<Label> NODE(m_cool_time, "btn_refresh/lbl_time");

    GuildList m_tab_type = GuildList::Recommended;
    std::vector<Own::Guild> m_guilds;
};
