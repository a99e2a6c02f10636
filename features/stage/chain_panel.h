// What a chain of battles has earned.
#pragma once

#include <optional>

#include "ui/assistant_panel.h"

class ChainBattle;
class UICustomWrap;

// While the chain runs it shows how far that has come, and lets the player stop it. Once it has ended it says why, and
// its confirmation forgets the chain. It only reads the battle manager's record.
class ChainPanel : public AssistantPanel {
public:
    COMPONENT(ChainPanel, AssistantPanel);

    // With a reason, even an empty one, the chain has ended.
    void UpdateView(const std::optional<std::string>& end_reason);
    void OnClickBack() override { m_has_ended ? OnClick_btn_confirm() : OnClick_btn_continue(); }

private:
    void Init() override;
    void ShowProgress(const ChainBattle& chain) const;
    void ShowEarnings(const ChainBattle& chain) const;

    HANDLER(OnClick_btn_continue)();
    HANDLER(OnClick_btn_stop)();
    HANDLER(OnClick_btn_confirm)();

    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Label> NODE(m_notice, "lbl_notic");
    Ref<Label> NODE(m_reason, "lbl_msg");
    Ref<Label> NODE(m_score, "lbl_score");
    Ref<Label> NODE(m_fought, "lbl_battle_count/lbl_own");
    Ref<Label> NODE(m_wanted, "lbl_battle_count/lbl_max");
    Ref<Node> NODE(m_goods, "grp_cost_reward");
    Ref<Label> NODE(m_gold, "grp_gold/lbl_amount");
    Ref<Label> NODE(m_rune_points, "grp_rune/lbl_amount");
    Ref<UICustomWrap> NODE(m_wrap, "scv_item_list/grid");
    Ref<UICustomWrap> NODE(m_rune_wrap, "scv_rune_list/grid");
    Ref<Node> NODE(m_nothing_earned, "grp_empty");
    Ref<Node> NODE(m_running_buttons, "grp_chain_ing");
    Ref<Node> NODE(m_confirm, "btn_confirm");

    bool m_has_ended = false;
};
