// The lobby's top left corner.
#pragma once

#include "core/view_timer.h"
#include "features/lobby/content_button.h"
#include "ui/assistant_widget.h"

class PlayerPortrait;
class ProgressBar;

// Who the player is, and what is under way: the guide quests, the pacts and the expeditions. An expedition that ends
// while the lobby is on top is collected from here.
class LobbyPlayerPane : public AssistantWidget {
public:
    COMPONENT(LobbyPlayerPane, AssistantWidget);

    void UpdateView();
    // The name, the level and the face.
    void UpdateUserInfo();
    // Starts to count the expeditions down, and waits until the results of those that are just ending have been seen.
    Routine CoWatchExpeditions();

private:
    void OnDisableProcess() override { m_explore_timer.Stop(); }

    void UpdateExploreCondition();
    void UpdateExploreTime();

    HANDLER(OnClick_btn_user_info)();
    HANDLER(OnClick_btn_guide)();
    HANDLER(OnClick_btn_pact)();
    HANDLER(OnClick_btn_explore)();

    Ref<Label> NODE(m_name, "lbl_user_name");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Label> NODE(m_percent, "lbl_lv_percent");
    Ref<ProgressBar> NODE(m_exp, "prg_current_exp");
    Ref<PlayerPortrait> NODE(m_portrait, "grp_thumb");

    Ref<Node> NODE(m_guide_group, "grp_guide");
    Ref<Node> NODE(m_pact_group, "grp_pact");
    Ref<ContentButton> NODE(m_pact, "btn_pact");
    Ref<ContentButton> NODE(m_explore, "btn_explore");
    Ref<TicketCounter> NODE(m_parties_away, "btn_explore/lbl_qtt");
    Ref<Node> NODE(m_explore_clock, "btn_explore/spr_time");
    Ref<Label> NODE(m_explore_time, "lbl_explore_time");

    ViewTimer m_explore_timer{1, this, &LobbyPlayerPane::UpdateExploreTime};
    // An expedition is being collected, or its result is on the screen.
    bool m_b_show_explore_reward = false;
};
