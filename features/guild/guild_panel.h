// The hall of the player's guild.
#pragma once

#include "features/common/hosted_panel.h"
#include "features/guild/guild_rules.h"
#include "net/request.h"

class GuildManagementPane;
class ProgressBar;
class ShopGoodsList;
class TextInput;
class UICustomWrap;

// Has three tabs: the board with the guild's news and crew, the shop, and the management, which is closed to plain
// members. Coming in is the day's attendance. The first tab has a source file of its own.
//
// Replies rebuild the guild's lists at any time, so each list on the screen draws from a copy.
class GuildPanel : public HostedPanel {
public:
    COMPONENT(GuildPanel, HostedPanel);

    enum GuildTabType { MAIN, SHOP, EDIT };

    // Prepares a visit, which begins on the main tab.
    void UpdateView();
    // Turns to a tab as a tap does.
    void CallTabToggle(GuildTabType tab) const;
    // Each draws one piece anew: the points, the description, its counts, the news.
    void UpdateGuildPoint() const;
    void UpdateGuildInfo() const;
    void UpdateGuildMemberCount() const;
    void UpdateNoticeScrollView();
    // Leaves the hall, if it is there; for a dialog's OK.
    static void LeaveHall();

    std::string GetPanelTitle() const override;

private:
    // The hall as a whole: guild_panel.cpp.
    void Init() override;
    void OnEnableProcess() override;
    Routine CoEnter() override;
    Routine CoAttend();
    Routine CoTakeOver();
    void OnSecond() override;
    bool IsSeasonOver() const override;
    Warning SeasonEndWarning() const override;

    void UpdateRights() const;
    void UpdateRedDot() const;
    Routine CoShowTab(GuildTabType tab);
    void ShowGroupsOf(GuildTabType tab);
    Routine CoShowShop();
    Routine CoShowManagement();
    Routine CoDissolve();
    Routine CoQuit();

    CO_HANDLER(OnToggle_rdb_tab_)(int number, bool on);
    HANDLER(OnClick_btn_reward)();
    CO_HANDLER(OnClick_btn_quest)();
    CO_HANDLER(OnClick_btn_promotion)();
    CO_HANDLER(OnClick_btn_cancel)();

    // The main tab: guild_panel_main.cpp.
    void InitMainTab();
    Routine CoShowMain();
    void UpdateChatBoard();
    Routine CoShowCrew();
    void UpdateBtnState() const;
    bool ValidateNotice(std::string_view text) const;
    static Request<int> FetchMembers();

    HANDLER(OnToggle_rdb_noti)(bool on);
    CO_HANDLER(OnToggle_rdb_member)(bool on);
    CO_HANDLER(OnClick_btn_chat_enter)();
    CO_HANDLER(OnSubmit_grp_chat)();
    CO_HANDLER(OnClick_btn_refresh)();
    HANDLER(OnClick_btn_edit_name)();
    HANDLER(OnClick_btn_edit_icon)() { OnClick_btn_edit_name(); }

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    Ref<Node> NODE(m_applications_dot, "rdb_tab_2/grp_dot");
    Ref<Node> NODE(m_edit_lock, "rdb_tab_2/grp_lock");
    Ref<Node> NODE(m_main_left, "wdgt_left_center/grp_contents/grp_main");
    Ref<Node> NODE(m_main_right, "wdgt_right_center/grp_contents/grp_main");
    Ref<GuildManagementPane> NODE(m_management, "grp_edit");
    Ref<Node> NODE(m_promotion, "btn_promotion");
    Ref<ShopGoodsList> NODE(m_shop, "grp_shop");
    Ref<Label> NODE(m_leave_label, "btn_cancel/lbl_text");
    Ref<Label> NODE(m_quest_time, "btn_quest/lbl_time");
    Ref<Label> NODE(m_points, "grp_point/lbl_amount");

    Ref<Sprite> NODE(m_icon, "btn_edit_icon/spr_guild_icon");
    Ref<Label> NODE(m_name, "grp_name/lbl_name");
    Ref<Node> NODE(m_edit_name, "btn_edit_name");
    Ref<Label> NODE(m_level, "grp_level/lbl_level");
    Ref<ProgressBar> NODE(m_exp, "prg_current_exp");
    Ref<Label> NODE(m_exp_percent, "prg_current_exp/lbl_value");
    Ref<Label> NODE(m_founded, "grp_create/lbl_value");
    Ref<Label> NODE(m_member_count, "grp_guild_info/grp_member/lbl_value");
    Ref<Label> NODE(m_attend_count, "grp_attend/lbl_value");
    Ref<UICustomWrap> NODE(m_wrap_chat, "scv_chat_list/grid");
    Ref<TextInput> NODE(m_chat_input, "grp_chat");
    Ref<Label> NODE(m_send_label, "btn_chat_enter/lbl_text");
    Ref<Label> NODE(m_refresh_label, "btn_refresh/lbl_text");
    Ref<Toggle> NODE(m_notices_tab, "rdb_noti");
    Ref<UICustomWrap> NODE(m_wrap_notice, "scv_noti_list/grid");
    Ref<UICustomWrap> NODE(m_wrap_crews, "scv_attend_list/grid");

    GuildTabType m_tab_type = MAIN;
    // The quests' week is counted from the attendance, so their clock waits for that.
    bool m_has_attended = false;
    // A product's count has started again.
    bool m_b_need_reset = false;
    // Where the two buttons of the board count down to.
    int64_t m_next_post_time = 0;
    int64_t m_n_next_refresh_bulletin_board_time = 0;

    std::vector<GuildMsg> m_posts;
    std::vector<GuildMsg> m_notices;
    std::vector<GuildMember> m_crew;
};
