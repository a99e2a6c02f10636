/*
 * Tells one story from its script: it opens the panel, covers it, turns the rows into directors
 * for the ruler and waits for the end. CoPlay runs CoOnStop after CoTell in any case, so a story
 * without rows is cleaned up too. The ruler sits on the same node and holds the play state. Its
 * stop action finishes the job that CoTell waits for.
 */
#include "story/scenes/story_mgr.h"

#include "core/sound_mgr.h"
#include "data/scripts.h"
#include "state/game_states.h"
#include "story/scenes/directing.h"
#include "story/scenes/story_panel.h"
#include "story/script_asset.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/input_lock.h"
#include "ui/interface.h"
#include "ui/loading.h"
#include "ui/notices/notice_mgr.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

REGISTER_COMPONENT(StoryMgr);

using GameData::StoryFileData;
using PlayState = Kiln::StoryRuler::PlayState;

RoutineHandle StoryMgr::Play(std::string id, bool b_in_tutorial) {
    // Clears the FINISH of the story before, so that whoever watches the state does not take the
    // new one for ended.
    Ruler().m_state = PlayState::READY;
    return Start(*this, CoPlay(std::move(id), b_in_tutorial));
}

void StoryMgr::Stop() {
    Ruler().Stop(true);
}

Kiln::StoryRuler& StoryMgr::Ruler() const {
    return *GetNode().Get<Kiln::StoryRuler>();
}

Routine StoryMgr::CoPlay(std::string id, bool b_in_tutorial) {
    InputHold hold;
    const Ref<StoryPanel> panel = (co_await MakePanelAsync(GAME_PANEL_TYPE::STORY)).As<StoryPanel>();
    if (panel) {
        panel->SettingDefault(b_in_tutorial);
        const WhenClosed closed = PushPanel(GAME_PANEL_TYPE::STORY, As::OVERLAY);
        // The panel may be closed before it was ever shown, and the first condition covers that.
        co_await Wait::Until([&] { return closed.IsDone() || panel->IsShown(); });
        // The story has to take taps while it is told, so the hold ends once the panel is up.
        hold.Release();
        co_await ShowLoading(LoadingImgType::TransitionFade);
        co_await CoTell(id, b_in_tutorial, panel);
        co_await CoOnStop(panel);
    }
    Ruler().m_state = PlayState::FINISH;
}

// The panel can also be taken away under the story, as on the way back to the title.
Routine StoryMgr::CoTell(std::string id, bool b_in_tutorial, Ref<StoryPanel> panel) {
    const auto is_gone = [panel] { return !panel || !panel->IsShown(); };
    if (is_gone() || !LoadStoryData(id, *panel)) co_return;
    NoticeMgr::inst()->ToggleNoticeMgr(false);
    if (b_in_tutorial) SetShown(TutorialMgr::inst()->m_tutorial_panel, false);

    const Job<> stopped;
    // Captures the job by value, since the ruler may keep the action longer than this routine
    // lasts.
    Ruler().m_stop_action = [stopped] { stopped.Finish(); };
    Ruler().Play();
    co_await Wait::Until([&] { return stopped.IsDone() || is_gone(); });
    // The panel went first, so the ruler is still running and has to be stopped here.
    if (!stopped.IsDone()) Stop();
}

Routine StoryMgr::CoOnStop(Ref<StoryPanel> panel) {
    Kiln::SoundMgr::inst()->CleanEfx();
    // If the panel was taken away, the music may already belong to the screen that came instead.
    if (panel && panel->IsShown()) Kiln::SoundMgr::inst()->StopBgm(true);
    ClosePanel(GAME_PANEL_TYPE::STORY);
    co_await Wait::Until([&] { return !panel || !panel->IsShown(); });
    NoticeMgr::inst()->ToggleNoticeMgr(true);
    // Within a tutorial the loading screen is left as it is.
    if (!GameStates::Get().IsTutorialPlaying()) co_await HideLoading();
}

bool StoryMgr::LoadStoryData(const std::string& id, StoryPanel& panel) const {
    const auto rows = LoadScriptRows<StoryFileData>("dat_story", [&](const auto& row) { return row.id == id; });
    if (rows.empty()) Log::Error("Can't Find StoryData, Id : {0}", id);
    for (const StoryFileData::StoryDataRow& row : rows) {
        // A row without a director adds no step, and only a story without any rows counts as
        // missing.
        if (row.director) Ruler().AddSeq(Direct(*row.director, panel));
    }
    return !rows.empty();
}
