// The result of an expedition. It comes up by itself whenever one has been collected.
#pragma once

#include <vector>

#include "features/common/member_exp.h"
#include "state/modes/explore_result.h"
#include "ui/assistant_panel.h"
#include "ui/widgets/thumb_basic_wdgt.h"

class ClipPlayer;
class Label;

// Plays the grade, counts the gold and fills the members' bars. From here the same party can be sent off once more.
class ExploreRewardPanel : public AssistantPanel {
public:
    COMPONENT(ExploreRewardPanel, AssistantPanel);

    // One of the party, as it was before it got its experience.
    struct Member {
        CharLook look;
        ExpGain gain;
    };

    void UpdateView(const ExploreResult& result, const std::vector<Member>& members);
    void UnloadAssets(AssistantPanel* next_panel) override;

private:
    void OnEnableProcess() override;
    void ShowDrops(const protos::InventoryDelta& drops);
    Routine CoPlayEffect();
    Routine CoPlayGrade();

    CO_HANDLER(OnClick_btn_retry)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<Node> NODE(m_stage, "wdgt_center_center");
    Ref<ClipPlayer> NODE(m_grade_clips, "wdgt_center_center/grp_reward");
    std::vector<Ref<Node>> NODE(m_grades, "lbl_type_*");
    Ref<Node> NODE(m_bump, "efp_ui_bump_big");
    std::vector<Ref<Node>> NODE(m_members, "grp_char_*");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_faces, "grp_char_*/grp_thumb");
    std::vector<Ref<MemberExp>> NODE(m_bars, "grp_char_*/grp_level");
    std::vector<Ref<Node>> NODE(m_level_ups, "grp_char_*/spr_levelup");
    Ref<Node> NODE(m_reward_place, "dummy_thumb");
    Ref<ThumbBasicWdgt> NODE(m_reward_thumb, "dummy_thumb");
    Ref<Label> NODE(m_gold, "lbl_gold");

    int m_n_explore_id = 0;
    int m_n_party_id = 0;
    ExploreReward m_quality = ExploreReward::SUCESS;
    int m_n_gold = 0;
};
