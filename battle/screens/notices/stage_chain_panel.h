// The strip of a series of battles.
#pragma once

#include "ui/assistant_panel.h"

class Label;

// Over a battle it tells which of the series that is; over the result it counts down to the next. A tap on either
// opens the series' summary. It never enters the history.
class StageChainPanel : public AssistantPanel {
public:
    COMPONENT(StageChainPanel, AssistantPanel);

    void UpdateLeftTime(int seconds) const;

    void OnClickBack() override {}

private:
    void OnEnableProcess() override;

    HANDLER(OnClick_btn_chain)();
    HANDLER(OnClick_btn_pause)();
    HANDLER(OnClick_btn_skip)();
    HANDLER(OnClick_btn_result_chain)();

    Ref<Node> NODE(m_battle_group, "wdgt_right_center/grp_chain");
    Ref<Label> NODE(m_current, "btn_chain/lbl_chain");
    std::vector<Ref<Label>> NODE(m_battles_left, "lbl_chain_count");
    Ref<Node> NODE(m_result_group, "wdgt_center_bottom/grp_chain");
    Ref<Label> NODE(m_countdown, "btn_result_chain/lbl_chain");
    Ref<Node> NODE(m_pause, "btn_pause");
    Ref<Node> NODE(m_darkness, "spr_base_bg");
};
