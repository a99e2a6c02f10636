// A chapter's stars and the three chests that they open.
#pragma once

#include "ui/assistant_widget.h"

class ProgressBar;
class ThumbBasicWdgt;
enum class RewardState : int32_t;

// The share of the bar that so many stars fill. It begins at ten stars, unless the chapter has no more than those.
float StarBarShare(int stars, int most_stars);

// Reads the progress from the player's state each time that it draws.
class ChestsPane : public AssistantWidget {
public:
    COMPONENT(ChestsPane, AssistantWidget);

    void UpdateView(int chapter_id);
    void UpdateChestState(int index);
    RewardState StateOf(int index) const;

    std::function<void(int index)> on_tap;

private:
    void Init() override;

    Ref<Label> NODE(m_stars, "lbl_center/lbl_own");
    Ref<Label> NODE(m_most_stars, "lbl_center/lbl_max");
    Ref<ProgressBar> NODE(m_bar, "prg_mission_bar");
    std::vector<Ref<Node>> NODE(m_chests, "grp_chest_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "grp_chest_*/dummy_thumb");
    std::vector<Ref<Label>> NODE(m_thresholds, "grp_chest_*/lbl_sub");
    std::vector<Ref<Sprite>> NODE(m_rings, "grp_chest_*/spr_circle");
    std::vector<Ref<Node>> NODE(m_opened, "grp_chest_*/grp_chest_off");
    std::vector<Ref<Node>> NODE(m_claim_marks, "grp_chest_*/spr_chest_mark");

    int m_chapter_id = 0;
};
