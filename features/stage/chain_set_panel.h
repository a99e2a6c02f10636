// Setting up a chain of battles.
#pragma once

#include <array>

#include "state/modes/chain_option.h"
#include "ui/assistant_panel.h"

class BattleMode;
class CountChooser;
class Toggle;

// Lies over the party editor, and lets the player choose how often its battle is fought and what ends the chain early.
// The start stores what the toggles show, reserves the chain and presses the editor's start button.
class ChainSetPanel : public AssistantPanel {
public:
    COMPONENT(ChainSetPanel, AssistantPanel);

    void UpdateView(const BattleMode* mode, int max_count);

private:
    // The check boxes, in their order.
    enum Box { DEFEAT, LEVEL, RUNE, VIBRATION };

    void OnEnableProcess() override;
    void Offer(Box box, bool is_offered, bool is_on);
    void ShowChoices(Box box);
    ChainOption ShownOptions() const;
    void TellOfMaxLevel();
    Routine CoTellOfMaxLevel();

    HANDLER(OnToggle_rdb_check_)(int box, bool on);
    HANDLER(OnToggle_rdb_one)(bool on) { Pick(LEVEL, 0, on); }
    HANDLER(OnToggle_rdb_max)(bool on) { Pick(LEVEL, 1, on); }
    HANDLER(OnToggle_rdb_r)(bool on) { Pick(RUNE, 0, on); }
    HANDLER(OnToggle_rdb_sr)(bool on) { Pick(RUNE, 1, on); }
    HANDLER(OnClick_btn_start)();
    HANDLER(OnClick_btn_cancel)() { Close(); }
    void Pick(Box box, int choice, bool on);

    Ref<CountChooser> NODE(m_count, "grp_count");
    std::vector<Ref<Toggle>> NODE(m_boxes, "rdb_check_*");
    Ref<Toggle> NODE(m_one, "rdb_one");
    Ref<Toggle> NODE(m_all, "rdb_max");
    Ref<Toggle> NODE(m_r, "rdb_r");
    Ref<Toggle> NODE(m_sr, "rdb_sr");

    const BattleMode* m_mode = nullptr;
    // By box: which of its two choices was picked last.
    std::array<int, 4> m_last_picked{};
    // Nobody in the party can gain a level, and the player has not been told yet.
    bool m_b_party_lv_max = false;
};
