// The power-up pop-up's mode for stars.
#pragma once

#include "features/growth/characters/powerup_pane.h"
#include "features/growth/characters/star_plan.h"

class ThumbListCell;
class UICustomWrap;

// The characters that can be used up for the selected row.
class StarUpPane : public PowerupPane {
public:
    COMPONENT(StarUpPane, AssistantWidget);

    void Open(const std::vector<CharRef>& characters) override { m_plan = StarPlan(characters); }
    void Draw(bool is_new_row) override;
    void DrawRow(SiPowerupWdgt& row, int index) override;
    int Cost() const override { return m_plan.Cost(); }
    void FillAll() override;
    Routine Confirm() override;

private:
    void Init() override;
    void DrawCandidate(ThumbListCell& cell, const CharRef& candidate);
    Routine PlayResults();

    Ref<UICustomWrap> NODE(m_list, "scv_thumb_list/grid");

    StarPlan m_plan;
};
