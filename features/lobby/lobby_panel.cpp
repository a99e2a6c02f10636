/*
 * Runs the lobby's refreshes and its intro. A refresh passes from the panel to its panes. The
 * intro goes through pop-ups, guide quests and expedition results, then brings the buttons in and
 * hands over to a tutorial, a pending content or the player. Hiding the panel clears its drawn
 * mark and sets the quick flags in the shared lobby record, which later refreshes and intros read.
 */
#include "features/lobby/lobby_panel.h"

#include <algorithm>

#include "core/sound_mgr.h"
#include "features/common/lessons.h"
#include "features/common/tutorials_done.h"
#include "features/events/door.h"
#include "features/lobby/door.h"
#include "features/lobby/entry_sequence.h"
#include "features/lobby/lobby_battle_pane.h"
#include "features/lobby/lobby_dock_pane.h"
#include "features/lobby/lobby_figure_pane.h"
#include "features/lobby/lobby_news_pane.h"
#include "features/lobby/lobby_player_pane.h"
#include "features/lobby/routing.h"
#include "state/game_states.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/hooks.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyPanel);

namespace {

using enum GAME_PANEL_TYPE;

// The player comes straight back from these.
constexpr GAME_PANEL_TYPE KEEPS_ASSETS_FOR[] = {EVENT, FESTIVAL, HOTTIME, EXPLORE_REWARD, QUEST};
// The panels that are reached from the lobby alone, and let go of their pictures with it.
constexpr GAME_PANEL_TYPE COMPANIONS[] = {FESTIVAL,        EVENT, HOTTIME,       EXPLORE_REWARD, QUEST,
                                          CONTENTS_SELECT, MAIL,  ATTEND_NORMAL, ATTEND_EVENT,   ATTEND_COMEBACK};
constexpr std::string_view QUEST_SOUNDS[] = {"snd_efx_content_quest_clear_gain", "snd_efx_content_guide_next"};

GameStates::Lobby& LobbyRecord() {
    return GameStates::Get().lobby;
}

}  // namespace

FILL_HOOK(UiHooks::refresh_lobby, Lobby::Refresh);

// Without a lobby panel this does nothing. One that is found is redrawn even while hidden, and
// then counts as drawn at its next enabling.
void Lobby::Refresh() {
    if (const Ref<LobbyPanel> lobby = FindPanel<LobbyPanel>()) lobby->UpdateView();
}

void Lobby::ShowSelectedSummon(bool shown) {
    if (const Ref<LobbyPanel> lobby = FindPanel<LobbyPanel>()) lobby->m_news->UpdateSelectedGachaBtn(shown);
}

void LobbyPanel::UpdateView() {
    m_b_update_view = true;
    if (LobbyRecord().m_b_request_quick) Lobby::MarkServedMeal();
    m_player->UpdateView();
    m_figure->UpdateChar();
    m_news->UpdateView();
    m_dock->UpdateView();
    m_battles->UpdateView();
}

// Leaves m_b_update_view alone, since a partial redraw must not stand in for the full one.
void LobbyPanel::UpdateUserInfo() {
    m_player->UpdateUserInfo();
    m_figure->UpdateChar();
}

void LobbyPanel::OnClickBack() {
    Dialog::AskToQuit();
}

void LobbyPanel::UnloadAssets(AssistantPanel* next_panel) {
    // A null next panel skips this test and matches no companion below, so every companion that is
    // found lets go of its pictures.
    if (next_panel && std::ranges::count(KEEPS_ASSETS_FOR, next_panel->Kind()) > 0) return;
    for (const GAME_PANEL_TYPE kind : COMPANIONS) {
        const Ref<AssistantPanel> companion = FindPanel(kind);
        // The next panel may be a companion itself. MAIL, for one, is not in the first list, so
        // the lobby unloads, but MAIL must keep what it is about to show.
        if (companion && companion.Get() != next_panel) companion->UnloadAssets(next_panel);
    }
    AssistantPanel::UnloadAssets(next_panel);
}

void LobbyPanel::Init() {
    LobbyRecord().m_b_request_quick = false;
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    StateHooks::on_level_changed.Add(this, [this] {
        // A level gained under another panel is left to the next UpdateView, which draws the
        // profile too.
        if (CurrentPanelType() == LOBBY) UpdateUserInfo();
    });
}

void LobbyPanel::OnEnableProcess() {
    // A refresh that came while the panel was hidden has already drawn the panes, so they are not
    // drawn twice.
    if (!m_b_update_view) UpdateView();
    m_news->StartTimers();
    m_dock->StartTimers();
    m_battles->StartTimers();
    SetUi3DCharForBrokenAndroid(m_figure->Picture(), m_figure->GetNode(), m_figure->SpinArea());
}

void LobbyPanel::OnDisableProcess() {
    LobbyRecord().m_b_request_quick = LobbyRecord().m_b_enable_lobby_quick = true;
    m_b_update_view = false;
    if (const Ref<Kiln::SoundMgr> sounds = Kiln::SoundMgr::inst()) {
        for (const std::string_view sound : QUEST_SOUNDS) sounds->UnloadEfx(sound);
    }
}

Routine LobbyPanel::CoEnter() {
    ResetBasicTween();
    m_figure->Withdraw();
    InputHold hold;
    co_await Lobby::Uncover();
    co_await Wait::NextFrame();
    // Stays false if the check ends without a result, and the intro then goes on without pop-ups.
    bool has_pop_ups = false;
    Guarded([&] { has_pop_ups = Lobby::CheckPopup(); });
    // The pop-ups wait for the player, so the input must be free before they are awaited.
    hold.Release();

    if (has_pop_ups) co_await Lobby::CoPopup(LobbyRecord().m_b_request_quick);
    if (Lobby::IsGuideQuestDue()) {
        // If the count was 4 before the guide quests and is 5 after them, a route has begun
        // meanwhile. The intro then puts the buttons in place at once and ends without HandOver,
        // which could start a second way.
        const int routes = Lobby::RoutesBegun();
        Player().m_guide.m_b_show_guide = true;
        co_await Events::ShowGuideQuests();
        if (Lobby::RoutesBegun() != routes) {
            PlayBasicTween({.with_top_bar = true, .immediately = true});
            co_return co_await m_figure->CoAppear();
        }
    }
    co_await m_player->CoWatchExpeditions();
    co_await CoEntrance();
    HandOver();
}

// What the new day has brought is drawn before the buttons come in.
Routine LobbyPanel::CoEntrance() {
    // Held until the entrance ends, so HandOver runs with this hold gone.
    const InputHold hold;
    m_dock->UpdateView();
    m_battles->UpdateView();
    co_await m_figure->CoAppear();
    if (!IsDone(GameData::TutorialType::FIRST_LOBBY)) co_await m_figure->CoGreet();
    co_await PlayBasicTween({.with_top_bar = true});
}

// To a tutorial, to the pending content, or to the player.
void LobbyPanel::HandOver() {
    // The order of the cases matters. A route under way keeps its content pending until Arrive
    // clears it, so testing the pending content before IsOnTheWay would send the player straight
    // out again.
    const GameData::ContentsType pending = LobbyRecord().m_goto_content_type;
    if (const auto tutorial = DueLesson(LessonPlace::LOBBY)) {
        Stories::PlayTutorial(*tutorial);
    } else if (Lobby::IsOnTheWay()) {
        // It has led back here.
        Lobby::Arrive();
    } else if (pending != GameData::ContentsType::NONE) {
        // A content that turns out to be closed is cleared there, so the next intro does not try
        // it again.
        Lobby::GoToContents(pending);
    }
}
