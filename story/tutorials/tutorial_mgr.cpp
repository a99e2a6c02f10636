// The tutorial manager: playing, chaining and saving.
#include "story/tutorials/tutorial_mgr.h"

#include "base/log.h"
#include "features/common/tutorials_done.h"
#include "net/hooks.h"
#include "state/game_states.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "story/overlay_hook.h"
#include "story/save_point.h"
#include "story/tutorials/steps.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_ruler.h"
#include "ui/gui_mgr.h"
#include "ui/input_lock.h"

REGISTER_COMPONENT(TutorialMgr);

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

Routine CoWaitTime(float seconds) {
    co_await Wait::RealSeconds(seconds);
}

Routine CoHoldInput(float seconds) {
    const InputHold hold;
    co_await Wait::RealSeconds(seconds);
}

Routine CoRun(Routine step, TutorialMgr::Callback onFinish) {
    co_await step;
    onFinish();
}

void Call(const Registry<Tutorial::Step>& steps, std::string_view name, TutorialMgr::Callback onFinish) {
    if (const Tutorial::Step* step = steps.Find(name)) {
        Start(*TutorialMgr::inst(), CoRun((*step)(), std::move(onFinish)));
        return;
    }
    Log::Error("The tutorials have no step {0}", name);
    onFinish();
}

void LoadTutorialsAtLogin() {
    NetHooks::Get().on_tutorial_flags_arrived.Add([] { TutorialMgr::inst()->LoadTutorial(); });
}

[[maybe_unused]] const auto FILLED_HIDE =
    hide_tutorial_overlay.Fill([] { SetShown(TutorialMgr::inst()->m_tutorial_panel, false); });

}  // namespace

AT_BOOT(LoadTutorialsAtLogin);
FILL_HOOK(tutorial_back, [] {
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
    m_tutorial_panel = GuiMgr::inst()->RegisterSinglePanel(KindOf<TutorialHardPanel>(), true).As<TutorialHardPanel>();
    tutorialRuler().m_play_action = [this] { BeforePlayScenario(); };
    tutorialRuler().m_stop_action = [this] { AfterStopScenario(); };
    Load();
    m_cur_type = TutorialType::NONE;
}

void TutorialMgr::Play(TutorialType type) {
    Begin(type);
    tutorialRuler().Play(NumberOf(type));
}

void TutorialMgr::Play(int scenario, int sequence) {
    Begin(TutorialType{scenario});
    tutorialRuler().Play(scenario, sequence);
}

void TutorialMgr::RePlay(int scenario) {
    Begin(TutorialType{scenario});
    tutorialRuler().RePlay(scenario);
}

void TutorialMgr::Stop() {
    StopRoutines(*this);
    tutorialRuler().Stop();
    if (!isPlaying()) m_cur_type = TutorialType::NONE;
}

void TutorialMgr::Abandon() {
    if (!isPlaying()) return;
    m_cur_type = TutorialType::NONE;
    Stop();
}

bool TutorialMgr::isPlaying() const {
    return tutorialRuler().IsPlaying();
}

Kiln::TutorialRuler& TutorialMgr::tutorialRuler() const {
    return *GetNode().Get<Kiln::TutorialRuler>();
}

void TutorialMgr::CallMethod(std::string_view method_name, Callback onFinish) {
    Call(Tutorial::Actions(), method_name, std::move(onFinish));
}

void TutorialMgr::CallCondition(std::string_view methodName, Callback onFinish) {
    Call(Tutorial::Waits(), methodName, std::move(onFinish));
}

void TutorialMgr::CallWaitTime(float waitTime, Callback onFinish) {
    Start(*this, CoRun(CoWaitTime(waitTime), std::move(onFinish)));
}

// A change of language destroys the overlay.
void TutorialMgr::Begin(TutorialType type) {
    Abandon();
    if (!m_tutorial_panel) Open();
    m_cur_type = type;
}

void TutorialMgr::BeforePlayScenario() {
    GameStates::Get().playing_tutorial = m_cur_type;
    m_tutorial_panel->SettingDefault();
    SetShown(m_tutorial_panel, true);
}

void TutorialMgr::AfterStopScenario() {
    GameStates::Get().playing_tutorial.reset();
    if (const TutorialType next = SuccessorOf(m_cur_type); next != TutorialType::NONE) return Play(next);

    m_tutorial_panel->ReturnOwnParty();
    m_tutorial_panel->SettingDefault();
    SetShown(m_tutorial_panel, false);
    if (!IsSavedBySummon(m_cur_type)) SaveTutorialPoint(m_cur_type);
    Start(*this, CoHoldInput(AFTERMATH_SECONDS));
}
