/*
 * Holds what the summon panes share: sliding the result buttons in and out, reaching the screen
 * around them, and showing odds.
 */
#include "features/summons/summon_pane.h"

#include "features/summons/gacha_probability_panel.h"
#include "features/summons/summon_panel.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SummonPane);

Job<> SummonPane::SlideResultButtons(bool in) {
    // The callback holds a copy of the job that the caller gets, and finishes it when the slide
    // ends.
    const Job<> ended;
    if (in) UpdateResultButtons();
    SetShown(m_result_buttons, true);
    m_result_buttons->Replay(in);
    m_result_buttons->on_finished.AddOnce([ended] { ended.Finish(); });
    return ended;
}

void SummonPane::HideResultButtons() {
    // Drops the callback of a slide that is still running, so its end no longer finishes that job.
    m_result_buttons->on_finished.Clear();
    SetShown(m_result_buttons, false);
}

SummonPanel& SummonPane::Screen() const {
    // The pane must sit below a SummonPanel, as the result is used unchecked.
    return *GetNode().GetAbove<SummonPanel>();
}

Routine SummonPane::CoShowOdds(Request<Summons::Odds> request, GameData::GachaType type) {
    const auto odds = co_await Busy(request);
    if (odds) {
        ShowPopUp<GachaProbabilityPanel>(*odds, type);
    } else if (!odds.IsTold()) {
        // A failure the player hasn't been told of is taken here and answered with the timeout
        // refresh.
        odds.TakeCode();
        Screen().PopupTimeoutAndRefresh();
    }
}
