// The registries, the handlers, and the steps that lead from one screen to the next.
#include "story/tutorials/steps.h"

#include <algorithm>

#include "battle/view/battle_mode.h"
#include "features/common/states/passage.h"
#include "features/events/door.h"
#include "features/lobby/door.h"
#include "features/party/door.h"
#include "features/stage/door.h"
#include "flow/door.h"
#include "net/http_req_mgr.h"
#include "platform/loop/clock.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/save_point.h"
#include "story/scenes/story_mgr.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/interface.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

using enum GAME_PANEL_TYPE;

namespace {

// The stages to which the lobby's tutorials lead, and the one that the guide quest's button means once it is open.
constexpr int FIRST_LED_STAGE = 3;
constexpr int LAST_LED_STAGE = 5;
constexpr int GUIDE_STAGE = 11;

// One part of a flow may hand over to the next a little later.
constexpr float SETTLING_SECONDS = 0.4f;
constexpr float PATIENCE_SECONDS = 10;
constexpr float MAP_DELAY_SECONDS = 0.1f;

int NextStage() {
    return Player().m_dungeons.m_n_last_dungeon_stage_id + 1;
}

int LedStage() {
    return std::clamp(NextStage(), FIRST_LED_STAGE, LAST_LED_STAGE);
}

bool IsShown(GAME_PANEL_TYPE kind) {
    const Ref<AssistantPanel> panel = FindPanel(kind);
    return panel && panel->IsShown();
}

bool IsAtRest() {
    return !KUCamera::ignoreAllEvents() && !LoadingImgMgr::inst()->isLoadingImgActive() &&
           !HttpReqMgr::inst()->IsBusy() && CurrentPanelType() != COMMON_DLG_1;
}

// Ends when the game has been at rest for so long, or sooner if a test holds.
Routine CoWaitForRest(float seconds, std::function<bool()> is_cut_short = [] { return false; }) {
    for (float rest = 0; rest < seconds && !is_cut_short(); rest = IsAtRest() ? rest + Clock::RealDelta() : 0)
        co_await Wait::NextFrame();
}

void EnterDungeon() {
    ForwardState(GAME_STATE_TYPE::WorldState);
}

void LeaveStageResult() {
    CloseBattleBehindLoading();
}

void FollowGuideQuest() {
    GameStates::Get().world.m_n_goto_quest_stage = NextStage() >= GUIDE_STAGE ? GUIDE_STAGE : LedStage();
    Lobby::Route(GameData::ContentsType::CHAPTER);
}

}  // namespace

namespace Tutorial {

Registry<Step>& Actions() {
    static Registry<Step> actions;
    return actions;
}

Registry<Step>& Waits() {
    static Registry<Step> waits;
    return waits;
}

const Registry<ButtonHandler>& Handlers() {
    static const Registry<ButtonHandler> HANDLERS = [] {
        Registry<ButtonHandler> handlers;
        for (const char* name : {"", "OnButtonNothing", "OnButtonEmpty", "OnToggleNothing"}) handlers.Add(name, {});
        handlers.Add("OnButtonEnterDungeon", {EnterDungeon});
        handlers.Add("OnButtonStageResultBack", {LeaveStageResult});
        handlers.Add("OnButtonGuideQuestMove", {FollowGuideQuest});
        return handlers;
    }();
    return HANDLERS;
}

Routine CoWaitForScreen(std::function<bool()> has_come) {
    co_await CoWaitForRest(PATIENCE_SECONDS, has_come);
    if (has_come()) co_return;
    TutorialMgr::inst()->Abandon();
    co_await Wait::NextFrame();
}

}  // namespace Tutorial

using Tutorial::CoWaitForScreen;

TUTORIAL_ACTION(RunCameraZoomin) {
    co_await Flow::PlayTitleTweens(true);
}

TUTORIAL_ACTION(RunScenarioSave) {
    co_await SaveTutorialPoint(GameStates::Get().playing_tutorial.value_or(GameData::TutorialType::NONE));
}

TUTORIAL_ACTION(RunChangeChapterInLobby) {
    GameStates::Get().world.m_n_goto_quest_stage = LedStage();
    co_return;
}

// For what takes as long as the server does, and may bring up a dialog.
TUTORIAL_WAIT(CoWaitAtRest) {
    return CoWaitForRest(SETTLING_SECONDS);
}

// It runs beside the story's director.
TUTORIAL_WAIT(CoWaitStoryPanelActive) {
    ShowGround(true);
    co_await Wait::EndOfFrame();
    co_await Wait::Until([] { return StoryMgr::inst()->Ruler().m_state != Kiln::StoryRuler::PlayState::READY; });
    ShowGround(false);
}

TUTORIAL_WAIT(CoWaitTeameditPanel) {
    return CoWaitForScreen(Party::HasTeamEditGateHostAppeared);
}

// The dialog has a finger of its own.
TUTORIAL_WAIT(CoWaitPreviewPopup) {
    co_await CoWaitForScreen([] { return IsShown(SELECTED_GACHA_DLG); });
    SetShown(&Overlay(), false);
    co_await Wait::Until([] { return !IsShown(SELECTED_GACHA_DLG); });
    SetShown(&Overlay(), true);
}

TUTORIAL_WAIT(CoWaitPartyeditPanel) {
    return CoWaitForScreen([] { return IsShown(PARTY_EDIT); });
}

TUTORIAL_WAIT(CoWaitGuideQuestPanel) {
    return CoWaitForScreen([] { return IsShown(GUIDE_QUEST) && Events::IsGuideListDrawn(); });
}

// In the next chapter the lesson's stage never comes. It ends there, or the lobby would begin it again for ever.
TUTORIAL_WAIT(CoWaitChapterMapPanel) {
    if (NextStage() >= GUIDE_STAGE) {
        co_await CoWaitForRest(SETTLING_SECONDS);
        TutorialMgr::inst()->Stop();
    }
    co_await CoWaitForScreen(Stage::IsReadyForTutorial);
    co_await Wait::Seconds(MAP_DELAY_SECONDS);
}
