// One character in the power-up pop-up.
#pragma once

#include <vector>

#include "features/growth/characters/level_plan.h"
#include "features/growth/characters/star_plan.h"
#include "platform/routine/routine.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class KUEffect;
class PositionTween;
class ProgressBar;
class ThumbBasicWdgt;

// Shows a character, the materials chosen for it and what they will make of it, and plays the result.
class SiPowerupWdgt : public AssistantWidget {
public:
    COMPONENT(SiPowerupWdgt, AssistantWidget);

    // Both end an effect that is playing.
    void UpdateView(const LevelUpInfo& info);
    void UpdateView(const StarUpInfo& info);
    void ShowSelected(bool is_selected) { SetShown(m_selected, is_selected); }

    // The potions fly into the character, and its gains rise from it one by one. Tells the seconds that this takes.
    float PlayLevelUp(const LevelUpInfo& info, const CharInfo& before, int quality);
    // The materials fly and merge, each for so long, and then the new star stands.
    void PlayStarUp(const StarUpInfo& info, float flight_seconds, float merging_seconds);

    TapAction<> on_select;
    // The player wants the next level; and the highest level, or all materials for the star.
    TapAction<> on_next;
    TapAction<> on_fill;

private:
    void ShowCharacter(const CharInfo& character, bool is_level, bool has_materials);
    void ShowProjection(const LevelUpInfo& info);
    void ShowStars(int star);
    void Play(KUEffect& effect) const;
    Routine CoLevelUp(LevelUpInfo info, CharInfo before, int quality);
    Routine CoStarUp(StarUpInfo info, float flight_seconds, float merging_seconds);
    Routine CoFlyLabel(std::string text);

    // By copies, since each has the row drawn anew.
    HANDLER(OnClick_btn_row)() { on_select(); }
    HANDLER(OnClick_btn_next)() { on_next(); }
    HANDLER(OnClick_btn_max)() { on_fill(); }
    HANDLER(OnClick_btn_auto)() { on_fill(); }

    Ref<Node> NODE(m_selected, "spr_selected");
    Ref<ThumbBasicWdgt> NODE(m_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Sprite> NODE(m_mark, "spr_mark/spr_arrow");
    Ref<PositionTween> NODE(m_arrow, "spr_mark/spr_arrow");

    Ref<Node> NODE(m_level_group, "grp_exp");
    Ref<ProgressBar> NODE(m_current_exp, "prg_current_exp");
    Ref<ProgressBar> NODE(m_projected_exp, "prg_estimate_exp");
    Ref<Label> NODE(m_level, "grp_lv/lbl_own");
    Ref<Label> NODE(m_slash, "grp_lv/lbl_slash");
    Ref<Label> NODE(m_max_level, "grp_lv/lbl_max");

    Ref<Node> NODE(m_star_group, "grp_starup");
    std::vector<Ref<Node>> NODE(m_stars, "grp_star_before/spr_star_*/spr_lit");
    std::vector<Ref<KUEffect>> NODE(m_star_effects, "spr_star_*/efp_ui_result_star");
    Ref<Node> NODE(m_after, "grp_after");
    std::vector<Ref<Node>> NODE(m_stars_after, "grp_star_after/spr_star_*/spr_lit");

    // Each is on the picture of its slot.
    std::vector<Ref<PositionTween>> NODE(m_flights, "grp_slot_*/grp_thumb");
    std::vector<Ref<Sprite>> NODE(m_icons, "grp_slot_*/grp_thumb/spr_material");
    std::vector<Ref<Sprite>> NODE(m_frames, "grp_slot_*/grp_thumb/spr_rarity");
    std::vector<Ref<Node>> NODE(m_shades, "grp_slot_*/grp_thumb/spr_none");
    std::vector<Ref<Label>> NODE(m_counts, "grp_slot_*/grp_thumb/lbl_count");
    std::vector<Ref<Node>> NODE(m_unneeded, "grp_slot_*/spr_unneeded");

    Ref<KUEffect> NODE(m_small_effect, "efp_exp_sample_1");
    Ref<KUEffect> NODE(m_large_effect, "efp_exp_sample_2");
    Ref<Label> NODE(m_result, "lbl_success");

    RoutineHandle m_effect;
};
