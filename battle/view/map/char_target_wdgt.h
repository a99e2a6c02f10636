// The band from a caster to the one whom its skill will hit first.
#pragma once

#include <optional>
#include <vector>

#include "platform/math/color.h"
#include "platform/math/rect.h"
#include "ui/assistant_widget.h"

class PositionTween;

// The template wdgt_char_target. Its host places and shows it; of two, the second is put into sub mode.
class CharTargetWdgt : public AssistantWidget {
public:
    COMPONENT(CharTargetWdgt, AssistantWidget);

    struct Look {
        // The target is on the caster's side.
        bool is_ally = false;
        bool is_blocked = false;
    };

    // Stills it, and lays it below the main one.
    void SettingUseSubMode();
    // Between the facing edges of two figures' frames, which are given in the world. Without a target it is a point
    // below the caster.
    void UpdateView(Rect caster, std::optional<Rect> target, Look look);
    // Between two tiles of the map.
    void UpdateView(const Node& caster_tile, const Node& target_tile, Look look);

private:
    void Stretch(Vec2 start, Vec2 end, Look look);

    Color FIELD(m_ally_color);
    Color FIELD(m_enemy_color);

    Ref<Sprite> NODE(m_band, "grp_line");
    Ref<Sprite> NODE(m_shadow, "spr_skill_target_shadow");
    Ref<Sprite> NODE(m_head, "spr_skill_target");
    Ref<Sprite> NODE(m_runner, "spr_skill_target_ani");
    Ref<PositionTween> NODE(m_run, "spr_skill_target_ani");
    Ref<Node> NODE(m_block, "grp_block");
};
