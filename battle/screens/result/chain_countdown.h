// The way from one battle of a series to the next.
#pragma once

#include <span>
#include <string>

#include "core/view_timer.h"
#include "protocol/deltas.h"
#include "ui/base/ui_base.h"

// Decides whether the series goes on, counts the seconds down on its strip, and opens the next battle.
class ChainCountdown : public UiBase {
public:
    COMPONENT(ChainCountdown, UiBase);

    static constexpr int NEXT_CHAIN_BATTLE_DELAY = 4;

    // Before a result is shown. A series that has a reason to stop is no longer active afterwards.
    void CheckChainBattleEnd(std::span<const protos::CharacterExpUpVerbose> gains);
    bool HasStopped() const { return !m_chain_battle_result_msg.empty(); }
    // After the result's events: counts down, or tells why the series has ended.
    void Begin();

    // Halts the count for the series' summary, and lets it go on at the same number.
    void ShowChainPanel();
    void Resume();

private:
    void OnDisableProcess() override;
    void Halt();
    void UpdateChainBattleTime();
    Routine CoNextBattle();

    std::string m_chain_battle_result_msg;
    int m_n_chain_battle_remain_time = 0;
    ViewTimer m_timer{1, this, &ChainCountdown::UpdateChainBattleTime};
    bool m_is_counting = false;
};
