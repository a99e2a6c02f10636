// The tutorial manager: playing, chaining and saving.
#include "story/tutorials/tutorial_mgr.h"

#include <ranges>

#include "base/log.h"
#include "features/common/tutorials_done.h"
#include "state/game_states.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "story/save_point.h"
#include "story/script_asset.h"
#include "story/tutorials/directors.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "ui/hooks.h"
#include "ui/input_lock.h"
#include "ui/interface.h"
#include "ui/panels.h"

REGISTER_COMPONENT(TutorialMgr);

using namespace Tutorial;
using GameData::TutorialType;

namespace {

// The last tap of a tutorial is not to reach the screen below a second time.
constexpr float AFTERMATH_SECONDS = 0.2f;

// The tutorial that follows another at once, or NONE. Those that have one save their point in their script.
TutorialType SuccessorOf(TutorialType type) {
    using enum TutorialType;
    switch (type) {
        case LOGIN: return STORY_1_2;
        case GACHA_POPUP_1_3:
        case GACHA_POPUP_1_10: return CHAPTER;
        case GUIDE_QUEST: return GUIDE_NAVI;
        default: return NONE;
    }
}

// These are done only when their summon is collected.
bool IsSavedBySummon(TutorialType type) {
    return type == TutorialType::LOBBY_GACHA_1_3 || type == TutorialType::LOBBY_GACHA_1_10;
}

Routine CoHoldInput(float seconds) {
    const InputHold hold;
    co_await Wait::RealSeconds(seconds);
}

}  // namespace

FILL_HOOK(UiHooks::tutorial_back, [] {
    if (TutorialHardPanel* overlay = TutorialMgr::inst()->m_tutorial_panel) overlay->OnClickBack();
});

TutorialHardPanel& Overlay() {
    return *TutorialMgr::inst()->m_tutorial_panel;
}

void TutorialMgr::LoadTutorial() {
    if (!CheckTutorialComplete()) Open();
}

bool TutorialMgr::CheckTutorialComplete() {
    return IsDone(TutorialType::LOBBY_GACHA_1_10);
}

void TutorialMgr::Open() {
    m_tutorial_panel = MakePanel(KindOf<TutorialHardPanel>()).As<TutorialHardPanel>();
    Load();
}

void TutorialMgr::Play(TutorialType type, int sequence) {
    Abandon();
    // A change of language destroys the overlay.
    if (!m_tutorial_panel) Open();
    const size_t number = NumberOf(type);
    if (number >= m_scenarios.size()) return Log::Error("Can't Find Scenario, Idx : {0}", NumberOf(type));
    GameStates::Get().playing_tutorial = type;
    m_tutorial_panel->SettingDefault();
    SetShown(m_tutorial_panel, true);
    Start(*this, CoPlay(m_scenarios[number].m_l_sequence_param, sequence > 1 ? sequence : 0));
}

void TutorialMgr::Stop() {
    const std::optional<TutorialType> type = GameStates::Get().playing_tutorial;
    if (!type) return;
    if (const TutorialType next = SuccessorOf(*type); next != TutorialType::NONE) return Play(next);
    Abandon();
    if (!IsSavedBySummon(*type)) SaveTutorialPoint(*type);
}

// Without a script that can be read there are no scenarios.
void TutorialMgr::Load() {
    Abandon();
    std::optional<TutorialFileData> script = ReadTextAsset("dat_tutorial", TutorialFileData::FromAsset);
    if (!script) Log::Error("Can't Load tutorial data");
    m_scenarios = script ? std::move(script->m_l_scenario_param) : std::vector<ScenarioParam>();
}

void TutorialMgr::Abandon() {
    if (!GameStates::Get().IsTutorialPlaying()) return;
    GameStates::Get().playing_tutorial.reset();
    StopRoutines(*this);
    m_tutorial_panel->ReturnOwnParty();
    m_tutorial_panel->SettingDefault();
    SetShown(m_tutorial_panel, false);
    Start(*this, CoHoldInput(AFTERMATH_SECONDS));
}

// The directors of a sequence start together, and the next one waits for all of them.
Routine TutorialMgr::CoPlay(std::vector<SequenceParam> sequences, int first) {
    for (const SequenceParam& sequence : sequences | std::views::drop(first)) {
        InputHold hold;
        co_await Wait::EndOfFrame();
        const std::vector<RoutineHandle> directors = StartDirectors(sequence.director_pkg);
        hold.Release();
        for (const RoutineHandle& director : directors) co_await director;
    }
    Stop();
}
