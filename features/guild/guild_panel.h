// The hall of the player's guild.
#pragma once

#include "battle/view/figure/hosted_panel.h"
#include "features/guild/guild_rules.h"

class GuildBoardPane;
class GuildManagementPane;
class GuildNewsPane;
class ShopGoodsList;

// Has three tabs: the board with the guild's news and crew, the shop, and the management, which is closed to plain
// members. Coming in is the day's attendance.
class GuildPanel : public HostedPanel {
public:
    COMPONENT(GuildPanel, HostedPanel);

    enum GuildTabType { MAIN, SHOP, EDIT };

    // Prepares a visit, which begins on the main tab.
    void UpdateView();
    // Turns to a tab as a tap does.
    void CallTabToggle(GuildTabType tab) const;
    // Each draws one piece anew.
    void UpdateMainTab() const;
    void UpdateGuildPoint() const;
    void UpdateDeleteButton() const;
    // Leaves the hall, if it is there; for a dialog's OK.
    static void LeaveHall();

    std::string GetPanelTitle() const override;
    void OnUncovered() override { UpdateGuildPoint(); }

private:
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
    Routine CoShowMain();
    Routine CoShowShop();
    Routine CoShowManagement();
    Routine CoDissolve();
    Routine CoQuit();

    CO_HANDLER(OnToggle_rdb_tab_)(int number, bool on);
    HANDLER(OnClick_btn_reward)();
    CO_HANDLER(OnClick_btn_quest)();
    CO_HANDLER(OnClick_btn_promotion)();
    CO_HANDLER(OnClick_btn_cancel)();

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    Ref<Node> NODE(m_applications_dot, "rdb_tab_2/grp_dot");
    Ref<Node> NODE(m_edit_lock, "rdb_tab_2/grp_lock");
    Ref<GuildBoardPane> NODE(m_board, "grp_board");
    Ref<GuildNewsPane> NODE(m_news, "grp_news");
    Ref<GuildManagementPane> NODE(m_management, "grp_edit");
    Ref<Node> NODE(m_promotion, "btn_promotion");
    Ref<ShopGoodsList> NODE(m_shop, "grp_shop");
    Ref<Label> NODE(m_leave_label, "btn_cancel/lbl_text");
    Ref<Label> NODE(m_quest_time, "btn_quest/lbl_time");
    Ref<Label> NODE(m_points, "grp_point/lbl_amount");

    GuildTabType m_tab_type = MAIN;
    // The quests' week is counted from the attendance, so their clock waits for that.
    bool m_has_attended = false;
};
