// What the guild's hall tells of the guild.
#pragma once

#include "state/social/guild_records.h"
#include "ui/assistant_widget.h"

class Label;
class ProgressBar;
class Sprite;
class Toggle;
class UICustomWrap;

// Describes the guild, and lists its news or its members. Managers can change name and crest here.
class GuildNewsPane : public AssistantWidget {
public:
    COMPONENT(GuildNewsPane, AssistantWidget);

    // Turns to the news, as each time that the tab is opened.
    void Reset() const;
    void UpdateView();

private:
    void Init() override;
    void UpdateGuildInfo() const;
    void UpdateNoticeScrollView();
    Routine CoShowCrew();

    HANDLER(OnToggle_rdb_noti)(bool on);
    CO_HANDLER(OnToggle_rdb_member)(bool on);
    HANDLER(OnClick_btn_edit_name)();
    HANDLER(OnClick_btn_edit_icon)() { OnClick_btn_edit_name(); }

    Ref<Sprite> NODE(m_icon, "btn_edit_icon/spr_guild_icon");
    Ref<Label> NODE(m_name, "grp_name/lbl_name");
    Ref<Node> NODE(m_edit_name, "btn_edit_name");
    Ref<Label> NODE(m_level, "grp_level/lbl_level");
    Ref<ProgressBar> NODE(m_exp, "prg_current_exp");
    Ref<Label> NODE(m_exp_percent, "prg_current_exp/lbl_value");
    Ref<Label> NODE(m_founded, "grp_create/lbl_value");
    Ref<Label> NODE(m_member_count, "grp_member/lbl_value");
    Ref<Label> NODE(m_attend_count, "grp_attend/lbl_value");
    Ref<Toggle> NODE(m_notices_tab, "rdb_noti");
    Ref<UICustomWrap> NODE(m_wrap_notice, "scv_noti_list/grid");
    Ref<UICustomWrap> NODE(m_wrap_crews, "scv_attend_list/grid");

    // Copies, since replies rebuild the guild's lists at any time.
    std::vector<GuildMsg> m_notices;
    std::vector<GuildMember> m_crew;
};
