#include "battle/view/fight/stage_pause_panel.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(StagePausePanel);

namespace {

constexpr UiText REALLY_GIVE_UP{2699};

}  // namespace

void OpenPause() {
    if (CurrentPanelType() != GAME_PANEL_TYPE::STAGE_BATTLE) return;
    BlurBehindPopUps(true);
    ShowPanel<StagePausePanel>(As::STILL_POP_UP);
}

void StagePausePanel::OnEnableProcess() {
    const bool is_tutorial = GameStates::Get().IsTutorialPlaying();
    SetShown(m_give_up, !is_tutorial && Mode().can_give_up);
    BattleMgr::inst()->PauseBattle();
    if (is_tutorial) LieOverTutorial();
    KUCamera::ClearIgnoreAllEvents();
}

void StagePausePanel::LieOverTutorial() {
    const Ref<AssistantPanel> tutorial = FindPanel(GAME_PANEL_TYPE::TUTORIAL_HARD);
    if (!tutorial || !tutorial->IsShown()) return;
    LiftPopUp(*this, tutorial->GetMaxDepth());
}

void StagePausePanel::Resume() {
    Close();
    BlurBehindPopUps(false);
    BattleMgr::inst()->ResumeBattle();
}

Routine StagePausePanel::OnClick_btn_return() {
    if (Mode().is_story && !co_await Dialog::Ask(NOTICE_TITLE, REALLY_GIVE_UP)) co_return;
    CloseBattleBehindLoading();
}
