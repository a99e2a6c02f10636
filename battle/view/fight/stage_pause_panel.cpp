/*
 * Opens the pause menu over a battle and lets the player go on or give up. OpenPause blurs and
 * pauses before the menu is shown, and the callback undoes both once it has closed. Giving up
 * closes the battle from within the menu.
 */
#include "battle/view/fight/stage_pause_panel.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "ui/interface.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(StagePausePanel);

namespace {

constexpr UiText REALLY_GIVE_UP{2699};

}  // namespace

void OpenPause() {
    BattleMgr& battle = *BattleMgr::inst();
    const bool is_seen =
        CurrentPanelType() == GAME_PANEL_TYPE::STAGE_BATTLE && !LoadingImgMgr::inst()->isLoadingImgActive();
    // A battle that already has a result, or is already paused, gets no menu, so a second call
    // can't stack another.
    if (!is_seen || battle.IsPaused() || Caster().m_result() != BattleEngine::BATTLE_RESULT::NONE) return;
    BlurBehindPopUps(true);
    battle.PauseBattle();
    ShowPanel<StagePausePanel>(As::STILL_POP_UP).Then([](int) {
        // One that was given up has ended its pause itself.
        if (!BattleMgr::inst()->IsPaused()) return;
        BlurBehindPopUps(false);
        BattleMgr::inst()->ResumeBattle();
    });
}

void StagePausePanel::OnEnableProcess() {
    const bool is_tutorial = GameStates::Get().IsTutorialPlaying();
    SetShown(m_give_up, !is_tutorial && Mode().can_give_up);
    // The menu has to rise above the tutorial's greatest depth while that panel is shown.
    if (is_tutorial) LieOverTutorial();
    KUCamera::ClearIgnoreAllEvents();
}

void StagePausePanel::LieOverTutorial() {
    const Ref<AssistantPanel> tutorial = FindPanel(GAME_PANEL_TYPE::TUTORIAL_HARD);
    if (!tutorial || !tutorial->IsShown()) return;
    LiftPopUp(*this, tutorial->GetMaxDepth());
}

Routine StagePausePanel::OnClick_btn_return() {
    // Only story battles ask first; a refusal leaves the menu open and the battle paused.
    if (Mode().is_story && !co_await Dialog::Ask(NOTICE_TITLE, REALLY_GIVE_UP)) co_return;
    CloseBattleBehindLoading();
}
