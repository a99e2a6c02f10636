// The home screen of the arena.
#pragma once

#include <string>

#include "battle/view/figure/hosted_panel.h"
#include "platform/math/color.h"

class ArenaBoard;
class SeasonRewardPane;

// Shows the board, the tickets and the time left in the week, and leads to a match, the defence party, a replay and
// the shops. It computes nothing: all that it shows is the player's state.
class ArenaPanel : public HostedPanel {
public:
    COMPONENT(ArenaPanel, HostedPanel);

    // It next opens on a fresh ranking; after a replay, on that battle's history.
    void UpdateView();
    // Draws the tickets, and what the match button says.
    void UpdateArenaTicket();

private:
    void Init() override;
    std::string GetPanelTitle() const override;
    Routine CoEnter() override;
    void Pop(int outcome) override;
    void OnSecond() override;
    bool IsSeasonOver() const override;

    Routine CoMatching();
    Routine CoReplay(bool is_attack, std::string replay_id);

    CO_HANDLER(OnClick_btn_matching)();
    CO_HANDLER(OnClick_btn_defence_party_edit)();
    CO_HANDLER(OnClick_btn_arena_shop)();
    HANDLER(OnClick_btn_arena_skin)();
    CO_HANDLER(OnClick_btn_most_char)();
    HANDLER(OnClick_btn_help)();

    Ref<ArenaBoard> NODE(m_board, "grp_contetns");
    Ref<SeasonRewardPane> NODE(m_season_reward, "grp_season_reward");
    Ref<Label> NODE(m_tickets, "lbl_have");
    Ref<Label> NODE(m_ticket_limit, "grp_count/lbl_max");
    Ref<Label> NODE(m_recharge_time, "grp_reset/lbl_time");
    Ref<Label> NODE(m_season_time, "grp_time/lbl_time");
    Ref<Label> NODE(m_season_caption, "lbl_time_loc");
    Ref<Label> NODE(m_match_label, "btn_matching/lbl_name");
    Ref<Node> NODE(m_searching, "grp_loading");
    Ref<NodeTween> NODE(m_zoom, "spr_bg");

    Color m_org_btn_matching_label_color;
    // A replay has been started, and the screen has not been drawn since.
    bool m_is_replaying = false;
};
