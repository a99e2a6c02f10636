#include "battle/view/fight/stage_pause_panel.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/on_show.h"
#include "core/game_layers.h"
#include "platform/draw/camera.h"
#include "platform/scene/layers.h"
#include "ui/base/layering.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(StagePausePanel);

namespace {

constexpr UiText REALLY_GIVE_UP{2699};

// Has the interface's camera draw the menu, and what goes with it, either alone or among the other panels.
void DrawApart(bool apart) {
    using enum GAME_PANEL_TYPE;
    const int layer = apart ? GameLayers::UI_PAUSE : Layers::UI;
    for (const GAME_PANEL_TYPE kind : {STAGE_PAUSE, COMMON_MODAL, COMMON_DLG_1}) {
        if (const AssistantPanel* panel = FindPanel(kind)) panel->GetNode().SetLayerOfSubtree(layer);
    }
    Camera& camera = InterfaceCamera();
    camera.layers.Set(Layers::UI, !apart);
    camera.layers.Set(GameLayers::UI_PAUSE, apart);
}

void ToggleFilmCameras(bool on) {
    const MSkillMgr& motions = *MSkillMgr::inst();
    if (motions.specialCamWorkPlaying && motions.currentCamWork) motions.currentCamWork->ToggleCameras(on);
}

void ResumeBattle() {
    BlurBehindPopUps(false);
    BattleMgr::inst()->ResumeBattle();
}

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
    if (!InterfaceCamera().GetNode().IsActive()) {
        BorrowCamera();
    } else if (is_tutorial) {
        LieOverTutorial();
    }
    KUCamera::ClearIgnoreAllEvents();
}

void StagePausePanel::LieOverTutorial() {
    const Ref<AssistantPanel> tutorial = FindPanel(GAME_PANEL_TYPE::TUTORIAL_HARD);
    if (!tutorial || !tutorial->IsShown()) return;
    LiftPopUp(*this, tutorial->GetMaxDepth());
}

void StagePausePanel::BorrowCamera() {
    m_b_need_deactive_uicam = true;
    DrawApart(true);
    InterfaceCamera().GetNode().SetActive(true);
    ToggleFilmCameras(false);
}

// The camera stays on: whoever gives up needs it for the loading screen.
void StagePausePanel::ReturnCamera() {
    if (std::exchange(m_b_need_deactive_uicam, false)) DrawApart(false);
}

void StagePausePanel::Resume() {
    const bool was_close_up = m_b_need_deactive_uicam;
    Close();
    if (was_close_up) {
        ToggleFilmCameras(true);
        InterfaceCamera().GetNode().SetActive(false);
    }
    ResumeBattle();
}

Routine StagePausePanel::OnClick_btn_return() {
    if (Mode().is_story && !co_await Dialog::Ask(NOTICE_TITLE, REALLY_GIVE_UP)) co_return;
    ReturnCamera();
    ResumeBattle();
    CloseBattleBehindLoading();
}
