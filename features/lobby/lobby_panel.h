// The lobby: the root of the history of panels.
#pragma once

#include "ui/assistant_panel.h"

class LobbyBattlePane;
class LobbyDockPane;
class LobbyFigurePane;
class LobbyNewsPane;
class LobbyPlayerPane;

// Where the player stands between all other screens. Each corner is a pane of its own, with the player's figure in the
// middle. The panel refreshes them, and plays the intro at every showing.
class LobbyPanel : public AssistantPanel {
public:
    COMPONENT(LobbyPanel, AssistantPanel);

    // Draws all of it anew.
    void UpdateView();
    // The profile and the figure.
    void UpdateUserInfo();

    // Asks whether to quit.
    void OnClickBack() override;
    void UnloadAssets(AssistantPanel* next_panel) override;

    Ref<LobbyNewsPane> NODE(m_news, "wdgt_right_top/grp_contetns");

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    Routine CoEnter() override;
    Routine CoLeave() override { co_return; }

    Routine CoEntrance();
    void HandOver();

    Ref<LobbyPlayerPane> NODE(m_player, "wdgt_left_top/grp_contetns");
    Ref<LobbyDockPane> NODE(m_dock, "wdgt_left_bottom/grp_contents");
    Ref<LobbyBattlePane> NODE(m_battles, "wdgt_right_bottom/grp_contents");
    Ref<LobbyFigurePane> NODE(m_figure, "grp_char_pack");

    // It has been drawn since it was last hidden.
    bool m_b_update_view = false;
};
