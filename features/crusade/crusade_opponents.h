// The other players whom a crusade's card brings.
#pragma once

#include <functional>
#include <vector>

#include "platform/routine/job.h"
#include "protocol/crusade.h"
#include "ui/assistant_widget.h"

class Label;
class PartyThumbs;
class PlayerPortrait;

// One of them, with the party and with what a win is worth.
class CrusadeOpponent : public AssistantWidget {
public:
    COMPONENT(CrusadeOpponent, AssistantWidget);

    // Its place in the step is its difficulty.
    void UpdateView(const protos::ArenaUser& user, int place) const;

    std::function<void()> on_chosen;

private:
    HANDLER(OnClick_btn_fight)() { on_chosen(); }

    Ref<PlayerPortrait> NODE(m_portrait, "grp_portrait");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Label> NODE(m_level, "grp_info/lbl_level");
    Ref<Label> NODE(m_power, "lbl_power");
    Ref<PartyThumbs> NODE(m_party, "grp_party_info");
    Ref<Label> NODE(m_watch_points, "spr_point_0/lbl_amount");
    Ref<Label> NODE(m_crusade_points, "spr_point_1/lbl_amount");
    Ref<Node> NODE(m_chosen, "spr_selected");
    Ref<Node> NODE(m_cover, "spr_cover");
};

// The choice among them. One who was chosen before stays the only one until the fight is won or given up.
class CrusadeOpponents : public AssistantWidget {
public:
    COMPONENT(CrusadeOpponents, AssistantWidget);

    // Shows the step's opponents until the player has chosen one, who is then the run's.
    Job<> Choose();

private:
    void Init() override;
    void SetInput(int place);

    std::vector<Ref<CrusadeOpponent>> NODE(m_opponents, "grp_opponent_*");

    Job<> m_chosen;
};
