// The two ways out of wherever the player is, which the requests take after a failure.
#include "battle/view/battle_mgr.h"
#include "battle/view/figure/u_char_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/schedule_mgr.h"
#include "core/sound_mgr.h"
#include "features/common/states/game_state_mgr.h"
#include "features/common/states/passage.h"
#include "net/hooks.h"
#include "net/http_req_mgr.h"
#include "state/game_states.h"
#include "state/social/chat_mgr.h"
#include "story/door.h"
#include "ui/assistant_panel.h"
#include "ui/interface.h"
#include "ui/loading.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

using GameData::TutorialType;
using Kiln::SoundMgr;
using enum GAME_STATE_TYPE;

namespace {

// The state that is entered lifts the cover.
Routine CoLeaveFor(GAME_STATE_TYPE destination) {
    if (GameStates::Get().CurState == StageState) {
        GameStates::Get().m_state_after_battle = destination;
        SoundMgr::inst()->StopBgm();
        co_await ShowLoading(LoadingImgType::loading);
        co_await BattleMgr::inst()->AbandonBattle();
    } else {
        co_await ShowLoading(LoadingImgType::loading_blur_force);
    }
    destination == LoginState ? MMapMgr::inst()->UnLoadAll() : MMapMgr::inst()->UnLoadCurrentMap();
    ForwardState(destination);
}

// What the screens and the states were about has been given up. They would ask the server for more, and open further
// screens, until the next state hides them.
void StopFlows() {
    StopPanels();
    for (const Ref<Component> part : GameStateMgr::inst()->GetNode().GetAllBelow<Component>()) StopRoutines(*part);
}

bool IsLobbyUp() {
    const Ref<AssistantPanel> lobby = FindPanel(GAME_PANEL_TYPE::LOBBY);
    return lobby && lobby->IsShown();
}

void LeaveForLobby() {
    if (IsLobbyUp()) return;
    // The first way into the lobby, with its two tutorials, begins only at the title.
    const Ref<AssistantPanel> title = FindPanel(GAME_PANEL_TYPE::TITLE);
    const auto tutorial = GameStates::Get().playing_tutorial;
    const bool is_on_first_way = tutorial == TutorialType::LOGIN || tutorial == TutorialType::STORY_1_2;
    if ((title && title->IsShown()) || is_on_first_way) return HttpReqMgr::inst()->GotoLogin();
    Stories::AbandonTutorial();
    Kiln::ScheduleMgr::inst()->ClearAllViewEvents();
    UCharMgr::inst()->Release();
    ClearLoading();
    StopFlows();
    Start(*GameStateMgr::inst(), CoLeaveFor(LobbyState));
}

void LeaveForLogin() {
    ClearLoading();
    Stories::AbandonTutorial();
    UCharMgr::inst()->Release();
    ChatMgr::inst()->LeaveChat();
    SoundMgr::inst()->StopBgm(true);
    const GAME_STATE_TYPE state = GameStates::Get().CurState;
    if (state == LoginState || state == PatchState || state == TitleState) return ForwardState(LoginState);
    StopFlows();
    Start(*GameStateMgr::inst(), CoLeaveFor(LoginState));
}

}  // namespace

FILL_HOOK(NetHooks::is_lobby_up, IsLobbyUp);
FILL_HOOK(NetHooks::leave_for_lobby, LeaveForLobby);
FILL_HOOK(NetHooks::leave_for_login, LeaveForLogin);
