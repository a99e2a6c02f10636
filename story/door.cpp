/*
 * Passes requests on to the managers of stories, manuals and tutorials, and adds the checks for
 * whether something is due or already seen. Calls that may have nothing to play return an empty
 * handle. The victory stories run as a routine of their own, which prepares the map's camera
 * before the first story and hides the loading screen after the last.
 */
#include "story/door.h"

#include "battle/view/map/m_map_mgr.h"
#include "features/common/tutorials_done.h"
#include "state/game_states.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "story/manuals/manual_mgr.h"
#include "story/menu/story_main_panel.h"
#include "story/scenes/stage_stories.h"
#include "story/scenes/story_mgr.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/loading.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace Stories {
namespace {

Routine CoTeach(GameData::TutorialType manual, GameData::HardCodingGuideQuest quest) {
    // For a manual already seen the handle is empty and the wait ends at once, so the notice comes
    // in both cases.
    co_await PlayManualOnce(manual);
    Player().m_guide.ShowGuideNoticeMsg(quest);
}

}  // namespace

void OpenMenu() {
    ShowPanel<StoryMainPanel>(As::HEAVY_SCREEN);
}

void LoadTutorials() {
    TutorialMgr::inst()->LoadTutorial();
}

void PlayTutorial(GameData::TutorialType type) {
    TutorialMgr::inst()->Play(type);
}

void AbandonTutorial() {
    TutorialMgr::inst()->Abandon();
}

RoutineHandle PlayEntryStory() {
    const GAME_STATE_TYPE state = GameStates::Get().CurState;
    const bool is_due = CheckDungeonStory(StoryType::BATTLE_ENTER, state);
    return is_due ? PlayDungeonStory(StoryType::BATTLE_ENTER, state) : RoutineHandle();
}

RoutineHandle PlayManualOnce(GameData::TutorialType type) {
    return IsDone(type) ? RoutineHandle() : ManualMgr::inst()->Play(type, true);
}

void PlayManual(GameData::TutorialType type) {
    ManualMgr::inst()->Play(type, false);
}

void Teach(GameData::TutorialType manual, GameData::HardCodingGuideQuest quest) {
    // Returns without waiting for the manual; the flow holds its own copies of both arguments.
    StartFlow(CoTeach(manual, quest));
}

Routine PlayStoriesOfVictory(GAME_STATE_TYPE state) {
    // The order here is the order of playing: BATTLE_CLEAR comes before BATTLE_END.
    std::vector due{StoryType::BATTLE_CLEAR, StoryType::BATTLE_END};
    std::erase_if(due, [&](StoryType type) { return !CheckDungeonStory(type, state); });
    // All checks are done before anything plays. If none is due, the camera and the loading screen
    // stay untouched.
    if (due.empty()) co_return;
    const MMapMgr& map = *MMapMgr::inst();
    map.ChangeCameraCulllingForStory(true);
    map.TogglePostProcess(false);
    for (const StoryType type : due) co_await PlayDungeonStory(type, state);
    map.ChangeCameraCulllingForStory(false);
    co_await HideLoading();
}

void PlayStory(std::string id) {
    StoryMgr::inst()->Play(std::move(id));
}

std::optional<int> StoryStep() {
    const Kiln::StoryRuler& ruler = StoryMgr::inst()->Ruler();
    return ruler.m_state == Kiln::StoryRuler::PlayState::FINISH ? std::nullopt : std::optional(ruler.m_n_cur_step);
}

void SkipStory() {
    AssistantPanel* panel = FindPanel(GAME_PANEL_TYPE::STORY);
    // In the state READY there is already a step, though nothing has begun, so StoryStep alone
    // would not be enough.
    const bool has_begun = StoryStep() && StoryMgr::inst()->Ruler().m_state != Kiln::StoryRuler::PlayState::READY;
    if (panel && has_begun) panel->OnClickBack();
}

}  // namespace Stories
