#include "features/summons/summon_pane.h"

#include "features/summons/gacha_probability_panel.h"
#include "features/summons/summon_panel.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SummonPane);

Job<> SummonPane::SlideResultButtons(bool in) {
    const Job<> ended;
    if (in) UpdateResultButtons();
    SetShown(m_result_buttons, true);
    m_result_buttons->Replay(in);
    m_result_buttons->on_finished.AddOnce([ended] { ended.Finish(); });
    return ended;
}

void SummonPane::HideResultButtons() {
    m_result_buttons->on_finished.Clear();
    SetShown(m_result_buttons, false);
}

SummonPanel& SummonPane::Screen() const {
    return *GetNode().GetAbove<SummonPanel>();
}

Routine SummonPane::CoShowOdds(Summons::GachaProbability known, int id, AskForOdds ask, GameData::GachaType type) {
    if (known.m_n_id != id) {
        const auto odds = co_await Busy(ask(id));
        if (!odds) {
            odds.TakeCode();
            if (!odds.IsGivenUp()) Screen().PopupTimeoutAndRefresh();
            co_return;
        }
        known = *odds;
    }
    ShowPopUp<GachaProbabilityPanel>(known, type);
}
