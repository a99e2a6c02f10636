// The rows of the roster.
#pragma once

#include <span>
#include <vector>

#include "platform/math/color.h"
#include "state/characters/char_info.h"
#include "ui/assistant_widget.h"

class NodeTween;
class TeamEditGateChoice;
class ThumbBasicWdgt;

// One character, as the roster's mode shows it.
class TeamEditGateCell : public AssistantWidget {
public:
    COMPONENT(TeamEditGateCell, AssistantWidget);

    void UpdateView(CharRef character, const TeamEditGateChoice& choice);

    // Runs with the character that the cell shows at the time of the tap.
    HandlerList<const CharRef&> on_tap;

private:
    void Init() override;
    void ShowWorth(bool shown) const;
    void ShowSelected(bool selected) const;

    // Passes a copy, because a handler may cause a redraw that gives m_character another value
    // while the handler still uses its argument.
    HANDLER(OnClick_btn_char)() { on_tap.Run(CharRef(m_character)); }

    Ref<ThumbBasicWdgt> NODE(m_thumb, "grp_thumb");
    Ref<Label> NODE(m_name, "lbl_add_info");
    Ref<Node> NODE(m_lock, "spr_locked");
    Ref<Node> NODE(m_new, "spr_new");
    // Belongs to recycling; ShowWorth hides it in the other modes.
    Ref<Node> NODE(m_busy, "grp_busy");
    Ref<Label> NODE(m_busy_reason, "lbl_busy");
    Ref<Node> NODE(m_worth, "grp_add_star_point");
    Ref<Label> NODE(m_points, "lbl_sell_star_point");
    Ref<Node> NODE(m_selected, "grp_select");
    Ref<NodeTween> NODE(m_edge_pulse, "grp_select/spr_select");
    Ref<NodeTween> NODE(m_check_pulse, "grp_select/spr_check");

    CharRef m_character;
    // The label's own colour, read in Init, for cells that aren't selected.
    Color m_name_color;
};

// Six characters side by side.
class SiTeamEditGateWdgt : public UiBase {
public:
    COMPONENT(SiTeamEditGateWdgt, UiBase);

    // Also the step from one row to the next, so 14 characters need three rows.
    static constexpr int GATE_WDGT_NUMBER = 6;

    // Shows its share of the whole list.
    void UpdateData(std::span<const CharRef> listed, int row, const TeamEditGateChoice& choice);

private:
    // Needs at least GATE_WDGT_NUMBER cells, since UpdateData indexes up to that many.
    std::vector<Ref<TeamEditGateCell>> NODE(m_cells, "grp_char_*");
};
