// The two sides of an arena battle, face to face.
#pragma once

#include <functional>
#include <vector>

#include "state/modes/arena.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class CharPartyeditWdgt;
class PlayerPlate;

// One player, over their party as it stands on their half of the grid.
class VersusSide : public AssistantWidget {
public:
    COMPONENT(VersusSide, AssistantWidget);

    void UpdateView(const Arena::ArenaUser& user);

private:
    Ref<PlayerPlate> NODE(m_plate, "grp_nickname");
    Ref<Sprite> NODE(m_picture, "spr_char");
    // Row by row.
    std::vector<Ref<Node>> NODE(m_tiles, "grp_tiled_*");
    std::vector<Ref<Node>> NODE(m_tile_marks, "grp_tiled_*/spr_tiled");
    std::vector<Ref<CharPartyeditWdgt>> NODE(m_figures, "dummy_char_*");
};

// Before a battle it shows for a moment and closes by itself. Before a replay it waits for the player.
class PvpMatchingPanel : public AssistantPanel {
public:
    COMPONENT(PvpMatchingPanel, AssistantPanel);

    // With a function it offers a replay, and stays until the battle hides it.
    void UpdateView(const Arena::Replay& sides, std::function<void()> on_replay = {});

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnClickBack() override;
    Routine CoMatchMotion();

    CO_HANDLER(OnClick_btn_replay)();
    HANDLER(OnClick_btn_closed)() { OnClickBack(); }

    Ref<Node> NODE(m_stage, "wdgt_center_center");
    Ref<VersusSide> NODE(m_left, "grp_side_l");
    Ref<VersusSide> NODE(m_right, "grp_side_r");
    Ref<Label> NODE(m_ally_power, "lbl_ally_power");
    Ref<Label> NODE(m_enemy_power, "lbl_enemy_power");
    Ref<Label> NODE(m_ally_speed, "lbl_ally_speed");
    Ref<Label> NODE(m_enemy_speed, "lbl_enemy_speed");
    Ref<NodeTween> NODE(m_stamp, "spr_v");
    Ref<NodeTween> NODE(m_buttons, "grp_button");

    std::function<void()> m_on_replay;
};
