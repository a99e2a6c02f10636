// The pop-up that tells a stage's terms before it is first won.
#pragma once

#include <vector>

#include "ui/assistant_panel.h"

class Button;
namespace GameData {
struct JoChapterStageRow;
}

// States how the stage is won, and shows up to three limits, each of which explains itself while it is held.
class WinningConditionPanel : public AssistantPanel {
public:
    COMPONENT(WinningConditionPanel, AssistantPanel);

    void UpdateView(int stage_id);

private:
    enum LimitType { PARTY = 1, BATCH, CLASS };

    const GameData::JoChapterStageRow& Stage() const;
    std::string Explanation(int limit) const;

    HANDLER(OnHoldPress_hdb_batch_)(int limit, Button& button);
    HANDLER(OnHoldRelease_hdb_batch_)();
    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_condition, "lbl_condition");
    Ref<Label> NODE(m_advice, "lbl_condition_sub");
    Ref<Node> NODE(m_no_limits, "lbl_noti");
    Ref<Node> NODE(m_limits, "grp_batch");
    Ref<Node> NODE(m_party_limit, "hdb_batch_1");
    Ref<Node> NODE(m_cell_limit, "hdb_batch_2");
    Ref<Node> NODE(m_class_limit, "hdb_batch_3");
    Ref<Label> NODE(m_lost_seats, "hdb_batch_1/lbl_count");
    Ref<Label> NODE(m_lost_cells, "hdb_batch_2/lbl_count");
    std::vector<Ref<Sprite>> NODE(m_classes, "spr_class_*");
    int m_n_stage_id = 0;
};
