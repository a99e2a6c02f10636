// The card of one stage on the chapter map.
#pragma once

#include <functional>

#include "ui/assistant_widget.h"

class ScaleTween;
class ThumbBasicWdgt;
struct ChapterInfo;
namespace GameData {
struct JoChapterMasterRow;
}

// Shows a stage's picture, name and stars, what its first clear brings, and whether it is locked or a boss's.
class SiStageWdgt : public AssistantWidget {
public:
    COMPONENT(SiStageWdgt, AssistantWidget);

    // It is drawn unmarked.
    void UpdateView(const GameData::JoChapterMasterRow& chapter, const ChapterInfo& progress, int index);
    void ChooseActiveSelect(bool on);

    std::function<void()> on_tap;

private:
    void Init() override;
    void ShowFirstReward(int stage_id, bool is_taken);

    HANDLER(OnClick_btn_stage)() { on_tap(); }

    Ref<ScaleTween> NODE(m_growth, "grp_stage");
    Ref<Label> NODE(m_number, "lbl_stage");
    Ref<Label> NODE(m_name, "lbl_stage_name");
    Ref<Sprite> NODE(m_picture, "spr_chpt_list");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    std::vector<Ref<Node>> NODE(m_stars, "spr_star_*");
    Ref<Node> NODE(m_first_reward, "grp_first_reward");
    Ref<ThumbBasicWdgt> NODE(m_reward_thumb, "dummy_thumb_0");
    Ref<Label> NODE(m_reward_name, "lbl_reward");
    Ref<Node> NODE(m_reward_taken, "grp_chest_off");
    Ref<Node> NODE(m_rune_mark, "grp_rune");
    Ref<Node> NODE(m_boss_mark, "grp_boss");
    Ref<Node> NODE(m_lock, "grp_lock");
    Ref<Node> NODE(m_selection, "grp_select");
    Ref<Sprite> NODE(m_halo, "spr_select");
    Ref<Sprite> NODE(m_arrow, "spr_arrow");
    Ref<Node> NODE(m_boss_word, "lbl_boss");

    bool m_b_boss = false;
};
