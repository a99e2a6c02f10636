// The power-up pop-up's mode for levels.
#pragma once

#include "features/growth/characters/level_plan.h"
#include "features/growth/characters/powerup_pane.h"

class CountChooser;
class ThumbBasicWdgt;

// The five potions, each with a counter that acts on the selected row.
class LevelUpPane : public PowerupPane {
public:
    COMPONENT(LevelUpPane, AssistantWidget);

    void Open(const std::vector<CharRef>& characters) override;
    void Draw(bool is_new_row) override;
    void DrawRow(SiPowerupWdgt& row, int index) override;
    int Cost() const override { return m_plan.Cost(); }
    void FillAll() override;
    Routine Confirm() override;

private:
    using Results = std::vector<protos::CharExpUpResponse::Verbose>;

    void Init() override;
    void Jump(int row, LevelPlan::Goal goal);
    // Starts the effects of the rows in view, and tells how long the longest takes.
    float PlayResults(const std::vector<CharInfo>& before, const Results& results) const;

    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "grp_material_*/dummy_thumb");
    std::vector<Ref<CountChooser>> NODE(m_counters, "grp_material_*");
    std::vector<Ref<Label>> NODE(m_chosen, "grp_material_*/grp_qtt/lbl_own");
    std::vector<Ref<Label>> NODE(m_slashes, "grp_material_*/grp_qtt/lbl_slash");
    std::vector<Ref<Label>> NODE(m_owned, "grp_material_*/grp_qtt/lbl_max");

    LevelPlan m_plan;
};
