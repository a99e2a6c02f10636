// How the party editor is entered, and left for the screen of its content.
#include "battle/view/battle_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/sound_mgr.h"
#include "features/arena/door.h"
#include "features/common/tutorials_done.h"
#include "features/crusade/door.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_panel.h"
#include "features/party/party_edit/stage_terms.h"
#include "features/party/party_edit/winning_condition_panel.h"
#include "flow/door.h"
#include "net/modes/arena_requests.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

using GameData::TutorialType;

constexpr UiText MATCH_TIMED_OUT{1959};
constexpr UiText LEAVE_MATCH_TITLE{1961};
constexpr UiText REALLY_LEAVE_MATCH{1962};

constexpr float MANUAL_DELAY = 1;
constexpr float NEXT_PRACTICE_DELAY = 2.5f;
constexpr float MATCH_SECONDS = 300;
// The stages at which the editor and the guide are taught.
constexpr int EDITOR_LESSON_STAGE = 4;
constexpr int GUIDE_LESSON_STAGE = 5;
constexpr int LAST_RANK_WITH_STATISTICS = 100;

// Whether a tutorial is due because the stage is the next of the story.
bool CheckForceTutorial(int stage_id, TutorialType type) {
    const GameStates& states = GameStates::Get();
    return states.CurState == GAME_STATE_TYPE::WorldState && stage_id == states.world.m_n_current_stage_id &&
           stage_id == Player().m_dungeons.m_n_last_dungeon_stage_id + 1 && !IsDone(type);
}

void ReturnTo(GAME_PANEL_TYPE kind) {
    PreviousPanelType() == kind ? ClosePanel(CurrentPanelType()) : GotoPanel(kind);
}

// The arena's screen opens also when the standing can't be fetched.
Routine ReturnToArena(bool from_attack) {
    MMapMgr::inst()->UnLoadCurrentMap();
    Arena& arena = Player().m_arena;
    if (arena.m_n_current_rank >= 1 && arena.m_n_current_rank <= LAST_RANK_WITH_STATISTICS) {
        co_await ReqArenaStatistics().Quietly();
    } else if (from_attack) {
        arena.m_n_current_score = arena.m_n_temp_arena_score;
    }
    if (!co_await Arenas::Prepare()) co_return Flow::ForwardState(GAME_STATE_TYPE::LobbyState);
    ReturnTo(GAME_PANEL_TYPE::ARENA);
}

Routine ReturnToCrusade(bool to_lobby) {
    MMapMgr::inst()->UnLoadCurrentMap();
    if (to_lobby) co_return GotoPanel(GAME_PANEL_TYPE::LOBBY);
    Crusade& crusade = Player().m_crusade;
    if (std::exchange(crusade.m_b_reset_type, false)) crusade.m_n_opponent_idx = Crusade::NONE_CHOSEN;
    if (!co_await CrusadeScreens::Prepare()) co_return Flow::ForwardState(GAME_STATE_TYPE::LobbyState);
    co_await Flow::ContinueCrusade();
    // After a battle that was reset, the screen has not been below the editor.
    if (PreviousPanelType() != GAME_PANEL_TYPE::CRUSADE_EXPLORE) CrusadeScreens::UpdateUserParty();
    ReturnTo(GAME_PANEL_TYPE::CRUSADE_EXPLORE);
}

// It outlives the editor, and covers the screen until that is gone.
Routine ReturnBehindCover(Ref<PartyEditPanel> editor, PartyType kind, bool to_lobby) {
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    if (kind == PartyType::CRUSADE) {
        co_await ReturnToCrusade(to_lobby);
    } else if (kind == PartyType::ARENA_ATK || kind == PartyType::ARENA_DEF) {
        co_await ReturnToArena(kind == PartyType::ARENA_ATK);
    } else if (kind == PartyType::SOLO_RAID) {
        Flow::ForwardState(GAME_STATE_TYPE::SoloRaidState);
    } else {
        MMapMgr::inst()->UnLoadCurrentMap();
        Flow::ForwardState(GAME_STATE_TYPE::LobbyState);
    }
    co_await Wait::Until([&] { return !editor || !editor->IsShown(); });
    HideLoading();
}

}  // namespace

Routine PartyEditPanel::CoEnter() {
    const char* music = m_party_type == PartyType::CRUSADE ? "snd_bgm_dungeon" : "snd_bgm_battle_party";
    Kiln::SoundMgr::inst()->PrespawnBgmSoundAsync(music);
    {
        const InputHold hold;
        SetShown(m_grid, false);
        co_await Wait::NextFrame();
        co_await Wait::Until([this] { return m_is_map_ready; });
        co_await HideLoading();
    }
    co_await Stories::PlayEntryStory();
    {
        const InputHold hold;
        Kiln::SoundMgr::inst()->PlayBgm(music, 0, false);
        const Job<> corners = MoveCorners(true);
        m_grid->PlayAll(CharPartyeditWdgt::State::ENTRANCE);
        co_await corners;
    }
    co_await Teach();
    if (IsFirstAttempt(*m_draft)) co_await ShowPopUp<WinningConditionPanel>(m_draft->Stage()->m_n_id);
    if (m_party_type == PartyType::ARENA_ATK) m_co_arena_match_timeout = Start(*this, TimeArenaMatch());
    if (m_party_type == PartyType::PVP) co_await ContinuePracticeChain();
    KUCamera::ClearIgnoreAllEvents();
}

Routine PartyEditPanel::Teach() {
    const bool teaches_editor = CheckForceTutorial(EDITOR_LESSON_STAGE, TutorialType::PARTY_EDIT);
    if (teaches_editor) Stories::PlayTutorial(TutorialType::PARTY_EDIT);
    if (teaches_editor || CheckForceTutorial(GUIDE_LESSON_STAGE, TutorialType::GUIDE_NAVI)) {
        co_await Wait::Until([] { return !GameStates::Get().IsTutorialPlaying(); });
        co_return;
    }
    const TutorialType manual = GetStageTutorialType();
    if (manual == TutorialType::NONE) co_return;
    if (!IsDone(manual)) {
        InputHold hold;
        co_await Wait::Seconds(MANUAL_DELAY);
        hold.Release();
        co_await Stories::PlayManualOnce(manual);
    }
    m_b_ready_to_manual_play = true;
}

Routine PartyEditPanel::ContinuePracticeChain() {
    ChainBattle& chain = BattleMgr::inst()->chainBattle;
    if (!chain.active) co_return;
    if (!chain.CheckEndOptions().empty()) co_return chain.Recycle();
    const InputHold hold;
    co_await Wait::Seconds(NEXT_PRACTICE_DELAY);
    co_await StartBattle();
}

Routine PartyEditPanel::TimeArenaMatch() {
    co_await Wait::RealSeconds(MATCH_SECONDS);
    co_await Dialog::Show({.msg = MATCH_TIMED_OUT});
    Leave();
}

Job<> PartyEditPanel::MoveCorners(bool inward) {
    SetShown(m_grid, inward);
    return PlayBasicTween({.forward = inward, .with_top_bar = true});
}

void PartyEditPanel::OnClickBack() {
    if (m_party_type != PartyType::ARENA_ATK) return Leave();
    Dialog::Show({.icon = NOTICE_TYPE::WARNING,
                  .buttons = BTN_TYPE::YES_NO,
                  .title = LEAVE_MATCH_TITLE,
                  .msg = REALLY_LEAVE_MATCH,
                  .act_yes = [this] { Leave(); }});
}

void PartyEditPanel::Leave() {
    if (IsShown()) Start(*this, GoBack(false));
}

Routine PartyEditPanel::GoBack(bool to_lobby) {
    const InputHold hold;
    m_co_arena_match_timeout.Stop();
    co_await MoveCorners(false);
    if (m_party_type != PartyType::CRUSADE) Kiln::SoundMgr::inst()->PlayBgm("snd_bgm_lobby");
    if (m_draft->Stage() && !to_lobby) co_return ReturnTo(GAME_PANEL_TYPE::CHAPTER_MAP);
    StartFlow(ReturnBehindCover(this, m_party_type, to_lobby));
}
