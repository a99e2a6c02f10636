// Enchanting and awakening a rune.
#pragma once

#include <functional>
#include <vector>

#include "features/growth/door.h"
#include "state/characters/rune.h"
#include "ui/assistant_panel.h"

class Button;
class RuneCard;
class RuneMaterialPane;
class WearerPlate;

// Shows a rune beside its next step. A level costs rune points and gold, and an awakening a twin.
class PowerupRunePanel : public AssistantPanel {
public:
    COMPONENT(PowerupRunePanel, AssistantPanel);

    // Gain::GRADE asks for an awakening, and every other gain is treated as a level.
    void UpdateView(RuneRef rune, Growth::Gain gain);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    std::string GetPanelTitle() const override;
    // Draw does not refill the pane, so a chosen material outlasts this.
    void OnUncovered() override { Draw(); }

    // Redraws what a step can change. Titles, captions and the wearer are set in UpdateView alone.
    void Draw();
    void DrawNextLevel();
    void DrawCost();
    void DrawNextAwakening();
    // The gain is a difference, added to the rune's present main stat, and not the value to be
    // reached.
    void DrawNextValue(float gain);

    Routine Enchant();
    Routine Awaken();
    // Expects m_rune to hold the new values already, and takes the old main stat to count from.
    Routine PlayGain(float value_before);

    CO_HANDLER(OnClick_btn_lvup)();
    HANDLER(OnClick_btn_cancel)() { OnClickBack(); }

    Ref<Label> NODE(m_title, "spr_banner/lbl_title");
    Ref<RuneCard> NODE(m_card, "grp_card");
    Ref<WearerPlate> NODE(m_wearer, "grp_equip_info");
    Ref<Node> NODE(m_sparks, "efp_gain");
    // In the order of the potentials, since Enchant uses the same index here and on the card.
    std::vector<Ref<Node>> NODE(m_potential_sparks, "grp_potential_*/efp_guide_point_1");

    Ref<Label> NODE(m_subtitle, "grp_step/lbl_heading");
    Ref<Label> NODE(m_at_max, "lbl_max_reached");
    Ref<Node> NODE(m_next, "grp_next_up");
    Ref<Label> NODE(m_grade_name, "grp_grade/lbl_name");
    Ref<Label> NODE(m_grade, "grp_grade/lbl_now");
    Ref<Label> NODE(m_next_grade, "grp_grade/lbl_next");
    Ref<Label> NODE(m_stat_name, "grp_option/lbl_name");
    Ref<Label> NODE(m_value, "grp_option/lbl_now");
    Ref<Label> NODE(m_next_value, "grp_option/lbl_next");
    Ref<Node> NODE(m_opens_potential, "grp_open_poten");
    Ref<Node> NODE(m_opens_stat, "grp_open_stat");

    Ref<Node> NODE(m_points, "grp_rune_lvup_material");
    Ref<Label> NODE(m_points_owned, "grp_possession/lbl_value");
    Ref<Label> NODE(m_points_needed, "grp_consume/lbl_value");
    Ref<RuneMaterialPane> NODE(m_materials, "grp_rune_awaken_material");

    Ref<Button> NODE(m_button, "btn_lvup");
    Ref<Label> NODE(m_caption, "btn_lvup/grp_words/lbl_text");
    Ref<Node> NODE(m_price, "spr_price");
    Ref<Label> NODE(m_gold, "spr_price/lbl_amount");

    // Set by UpdateView. Everything that draws or sends dereferences it without a check.
    RuneRef m_rune;
    // True for an awakening, false for a level. It changes only in UpdateView, which also shows
    // and hides the groups that depend on it.
    bool m_awakens = false;
};
