// What the sets of runes give.
#pragma once

#include <optional>
#include <vector>

#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class UICustomWrap;

// The effects of two and of four runes of a sign. The style :rune_set_effects brings it.
class RuneSetEffects : public AssistantWidget {
public:
    COMPONENT(RuneSetEffects, AssistantWidget);

    // Those that so many worn runes reach are green.
    void UpdateView(GameData::RuneCategory sign, int worn_count = 0);

private:
    Ref<Node> NODE(m_small_set, "grp_set_1");
    Ref<Node> NODE(m_full_set, "grp_set_2");
    Ref<Label> NODE(m_small_stat, "grp_set_1/lbl_set");
    Ref<Label> NODE(m_full_stat, "grp_set_2/lbl_set");
    Ref<Label> NODE(m_skill, "lbl_skill_set");
};

// A row of the list: a sign and its effects.
class SiRuneRewardInfoWdgt : public AssistantWidget {
public:
    COMPONENT(SiRuneRewardInfoWdgt, AssistantWidget);

    void UpdateView(GameData::RuneCategory sign);

private:
    Ref<Label> NODE(m_name, "lbl_rune_name");
    Ref<Sprite> NODE(m_sign, "spr_rune");
    Ref<RuneSetEffects> NODE(m_effects, "grp_effects");
};

// Lists every set, or those whose runes a dungeon drops.
class RuneRewardInfoPanel : public AssistantPanel {
public:
    COMPONENT(RuneRewardInfoPanel, AssistantPanel);

    void UpdateView(std::optional<std::vector<GameData::RuneCategory>> drops = {});

private:
    void Init() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_title, "spr_banner/lbl_title");
    Ref<UICustomWrap> NODE(m_list, "scv_rune_set/grid");

    std::vector<GameData::RuneCategory> m_signs;
};
