// One cell of the party editor's grid.
#pragma once

#include "platform/math/color.h"
#include "ui/assistant_widget.h"

class NodeTween;

// It paints a state, and tells when something is dragged onto it or off it. Its node is where a figure stands.
class UiTile : public AssistantWidget {
public:
    COMPONENT(UiTile, AssistantWidget);

    // Within a skill's area; stood on; free to take; blocked by the stage; the selected one's; about to be dropped on;
    // part of a raid's boss.
    NESTED_ENUM(State, NONE, FOCUS_ALLY, FOCUS_ENEMY, BATCHED, BATCHABLE, NON_BATCHABLE, SELECTED, BATCHING, RAID_BOSS);

    void UpdateState(State state);

    HandlerList<> on_drag_over;
    HandlerList<> on_drag_out;

private:
    void Init() override;
    Color ColorOf(State state) const;

    Color FIELD(m_focus_ally_color);
    Color FIELD(m_focus_enemy_color);
    Color FIELD(m_batched_color);
    Color FIELD(m_selected_color);
    Color FIELD(m_raid_boss_color);

    Ref<Sprite> NODE(m_mark, "spr_tiled");
    Ref<NodeTween> NODE(m_blink, "spr_tiled");
    Ref<Node> NODE(m_outline, "spr_outline");
    Ref<Node> NODE(m_blocked, "spr_blocked");
    Ref<Node> NODE(m_touch_area, "spr_frame");
    State m_state = State::NONE;
};
