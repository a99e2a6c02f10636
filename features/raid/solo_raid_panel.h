// The home screen of the solo raid.
#pragma once

#include <string>

#include "battle/view/figure/hosted_panel.h"

class RaidBoard;
class RaidBossTab;

// Shows the board, the tickets and the time left in the season, and leads to the boss's details and to the fight.
class SoloRaidPanel : public HostedPanel {
public:
    COMPONENT(SoloRaidPanel, HostedPanel);

    // Draws all from the player's standing.
    void UpdateView();

private:
    void Init() override;
    void OnEnableProcess() override { UpdateView(); }
    std::string GetPanelTitle() const override;
    Routine CoEnter() override;
    void Pop(int outcome) override;
    void OnSecond() override;
    bool IsSeasonOver() const override;

    void UpdateEntranceButton();

    CO_HANDLER(OnClick_btn_ready_battle)();
    CO_HANDLER(OnClick_btn_boss_info)();
    HANDLER(OnClick_btn_reward_info)();
    HANDLER(OnClick_btn_help)();

    Ref<RaidBoard> NODE(m_board, "grp_contents");
    Ref<RaidBossTab> NODE(m_boss, "grp_boss_info");
    Ref<Label> NODE(m_tickets, "lbl_have");
    Ref<Label> NODE(m_ticket_limit, "grp_count/lbl_max");
    Ref<Label> NODE(m_season_time, "grp_time/lbl_time");
    Ref<Label> NODE(m_season_caption, "lbl_time_loc");
    Ref<Label> NODE(m_entrance_label, "btn_ready_battle/lbl_name");
};
