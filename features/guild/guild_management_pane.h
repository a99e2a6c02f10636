// The hall's management tab.
#pragma once

#include "features/guild/guild_rules.h"
#include "ui/assistant_widget.h"

class Label;
class Toggle;
class UICustomWrap;

// Where the master and the sub-masters see the guild's terms, its applicants and its members, and decide about them.
//
// Replies rebuild the guild's lists at any time, so each list on the screen draws from a copy.
class GuildManagementPane : public AssistantWidget {
public:
    COMPONENT(GuildManagementPane, AssistantWidget);

    // Begins a visit to the hall: in the order of rank, and with no member's buttons open.
    void Reset();
    // Shows what has just been fetched.
    void UpdateView();

private:
    void Init() override;
    void SetGuildConfig() const;
    void CloseRecruiting() const;
    void SetWrapRequestMember();
    void SetWrapGuildMember();
    void UpdateAfterMemberChange();
    void FlipButtonsOf(const GuildMember& member);
    Routine CoProcessJoin(int64_t user_id, bool accept);
    Routine CoChangePosition(GuildMember member, GuildPosition position);
    Routine CoBan(GuildMember member);

    HANDLER(OnToggle_rdb_position)(bool on) { OnToggle_rdb_contribute(on); }
    HANDLER(OnToggle_rdb_contribute)(bool on);
    CO_HANDLER(OnClick_btn_change)();

    Ref<Label> NODE(m_condition, "lbl_condition");
    Ref<Label> NODE(m_introduction, "lbl_introduction");
    Ref<UICustomWrap> NODE(m_wrap_request_member, "scv_join_list/grid");
    Ref<Label> NODE(m_member_count, "lbl_qtt");
    Ref<Toggle> NODE(m_position_order, "rdb_position");
    Ref<UICustomWrap> NODE(m_wrap_guild_member, "scv_guild_member_list/grid");

    // The member whose row shows its buttons, or 0.
    int64_t m_n_last_clicked_wdgt_id = 0;
    std::vector<GuildMember> m_members;
    std::vector<RequestMember> m_applicants;
};
