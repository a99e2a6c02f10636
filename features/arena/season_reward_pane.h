// What greets a player who has fought in the arena last week.
#pragma once

#include "ui/assistant_widget.h"

// Collects last week's reward, shows it, and then lets last week's tier turn into the present one.
class SeasonRewardPane : public AssistantWidget {
public:
    COMPONENT(SeasonRewardPane, AssistantWidget);

    // After a refusal it ends at once.
    Routine CoProcessReward();

private:
    void OnDisableProcess() override;
    Routine CoShowSeasonTier();
    void ShowTier(int rank, int score);

    Ref<NodeTween> NODE(m_show, "grp_tier_up");
    Ref<Node> NODE(m_tier, "grp_tier_up/grp_tier");
    Ref<Sprite> NODE(m_badge, "spr_tier");
    Ref<Label> NODE(m_name, "lbl_tier");
    Ref<Node> NODE(m_burst, "efp_tier_1");
    Ref<Node> NODE(m_shine, "efp_tier_2");
};
