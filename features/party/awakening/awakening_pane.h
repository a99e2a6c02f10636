// The awakening tab of a character's details.
#pragma once

#include <span>

#include "features/party/awakening/awakening_materials.h"
#include "features/party/team_edit/tab_pane.h"

class AreaGrid;
class Button;
class SkillBlock;
class ThumbBasicWdgt;
class UICustomWrap;

// A character's three skills and its area at one awakening.
class AwakeningStep : public AssistantWidget {
public:
    COMPONENT(AwakeningStep, AssistantWidget);

    // For an awakening that is still to come, it marks what that brings.
    void UpdateView(const CharInfo& character, int awaken);
    // Sparks on what this awakening has strengthened.
    void PlayEffects();

private:
    void OnDisableProcess() override;

    Ref<Label> NODE(m_awaken, "lbl_awaken");
    std::vector<Ref<SkillBlock>> NODE(m_icons, "grp_slot_*/grp_skill");
    std::vector<Ref<Node>> NODE(m_opens, "grp_slot_*/grp_effect");
    std::vector<Ref<Node>> NODE(m_ups, "grp_slot_*/spr_up");
    std::vector<Ref<Node>> NODE(m_sparks, "grp_slot_*/efp_thumb_start_2");
    Ref<AreaGrid> NODE(m_area, "grp_area");
    Ref<Label> NODE(m_area_name, "lbl_attack_area");
    Ref<Node> NODE(m_area_edge, "grp_attack_area/spr_edge");
    Ref<Node> NODE(m_area_up, "grp_attack_area/spr_up");
    Ref<Node> NODE(m_area_sparks, "grp_attack_area/efp_thumb_start_2");

    int m_reinforced_slot = 0;
    bool m_widens_area = false;
};

// One row of the materials.
class SiSkillUpWdgt : public AssistantWidget {
public:
    COMPONENT(SiSkillUpWdgt, AssistantWidget);

    static constexpr int THUMB_MAX_COUNT = 4;

    // Draws its share of all materials; `chosen` counts over all of them.
    void UpdateView(std::span<const AwakeningMaterial> materials, int row, int chosen);

    HandlerList<int> on_tapped;

private:
    void ShowCell(int cell, const AwakeningMaterial& material);
    HANDLER(OnClick_btn_material_)(int cell) { on_tapped.Run(m_first + cell); }

    std::vector<Ref<Node>> NODE(m_cells, "grp_char_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "grp_char_*/dummy_char");
    std::vector<Ref<Node>> NODE(m_marks, "grp_char_*/grp_select");
    std::vector<Ref<Node>> NODE(m_busy_groups, "grp_char_*/grp_busy");
    std::vector<Ref<Label>> NODE(m_busy_labels, "grp_char_*/grp_busy/lbl_text");
    std::vector<Ref<Node>> NODE(m_buttons, "btn_material_*");

    int m_first = 0;
};

// The skills now and after the next awakening, and the materials of which the player picks one for it.
class AwakeningPane : public TabPane {
public:
    COMPONENT(AwakeningPane, TabPane);

    void UpdateView(CharRef character, TeamEditTab tab) override;
    // It leads back to the character's first tab.
    bool LeaveState() override;
    void OnSuccessRequest() override;
    void PlaySkillUpEffect() override { m_present->PlayEffects(); }

    // Of the button that awakens: when it can, and when something is missing.
    Color FIELD(m_ready_color);
    Color FIELD(m_missing_color);

private:
    static constexpr int NONE = -1;

    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    void Draw();
    AwakeningMaterial Chosen() const;
    void Choose(int index);

    HANDLER(OnClick_btn_awaken_back)() { LeaveState(); }
    HANDLER(OnClick_btn_awaken_preview)();
    HANDLER(OnClick_btn_awaken_confirm)();

    Ref<AwakeningStep> NODE(m_present, "grp_present_skill");
    Ref<AwakeningStep> NODE(m_next, "grp_next_skill");
    Ref<Node> NODE(m_at_max, "grp_max");
    Ref<UICustomWrap> NODE(m_list, "scv_char_awaken/grid");
    Ref<Button> NODE(m_confirm, "btn_awaken_confirm");

    CharRef m_character;
    std::vector<AwakeningMaterial> m_materials;
    int m_chosen = NONE;
    // The list is new to the player, so its next drawing chooses by itself.
    bool m_is_fresh = true;
};
