// How the party editor is entered, and left for the screen of its content.
#include "battle/view/battle_mode.h"
#include "core/sound_mgr.h"
#include "features/common/lessons.h"
#include "features/common/tutorials_done.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_panel.h"
#include "features/party/party_edit/stage_terms.h"
#include "features/party/party_edit/winning_condition_panel.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

using GameData::TutorialType;

constexpr float MANUAL_DELAY = 1;

// The lesson that is due because the stage is the next of the story.
std::optional<TutorialType> DueEditorLesson() {
    const GameStates& states = GameStates::Get();
    // With 41 as the last stage done, stage 42 is the next and may have a lesson, while playing 40
    // again has none. Outside the world state there is none either.
    const int stage = states.world.m_n_current_stage_id;
    const bool is_next = stage == Player().m_dungeons.m_n_last_dungeon_stage_id + 1;
    if (states.CurState != GAME_STATE_TYPE::WorldState || !is_next) return std::nullopt;
    return DueLesson(LessonPlace::PARTY_EDITOR, stage);
}

// It outlives the editor, and covers the screen until that is gone.
Routine ReturnBehindCover(Ref<PartyEditPanel> editor, const BattleMode* mode, bool to_lobby) {
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    co_await mode->CoBackFromEditor(to_lobby);
    // The editor may have been destroyed or merely hidden by now, so the reference is tested
    // before it is used.
    co_await Wait::Until([&] { return !editor || !editor->IsShown(); });
    HideLoading();
}

}  // namespace

Routine PartyEditPanel::CoEnter() {
    Kiln::SoundMgr::inst()->PrespawnBgmSoundAsync(m_mode->editor_music);
    {
        // Input is held while the grid is hidden and the map loads. The hold ends with this block,
        // so the player can tap through the entry story, and a second one covers the entrance.
        const InputHold hold;
        SetShown(m_grid, false);
        co_await Wait::NextFrame();
        co_await Wait::Until([this] { return m_is_map_ready; });
        co_await HideLoading();
    }
    co_await Stories::PlayEntryStory();
    {
        const InputHold hold;
        Kiln::SoundMgr::inst()->PlayBgm(m_mode->editor_music, 0, false);
        // MoveCorners shows the grid, so it comes before the figures play. Its job is awaited only
        // after that, which lets the corners and the figures move together.
        const Job<> corners = MoveCorners(true);
        m_grid->PlayAll(CharPartyeditWdgt::State::ENTRANCE);
        co_await corners;
    }
    co_await Teach();
    // IsFirstAttempt must be true for stages alone, because the stage is used here without a
    // check.
    if (m_mode->IsFirstAttempt()) co_await ShowPopUp<WinningConditionPanel>(m_draft->Stage()->m_n_id);
    KUCamera::ClearIgnoreAllEvents();
    // The handle is kept so that leaving the editor or starting the battle can stop this routine.
    m_while_editing = Start(*this, m_mode->CoWhileEditing());
}

Routine PartyEditPanel::Teach() {
    // A lesson that is due takes the place of the manual: the method returns before it looks for
    // one.
    if (const std::optional<TutorialType> lesson = DueEditorLesson()) {
        // The guide has begun in the lobby.
        if (*lesson != TutorialType::GUIDE_NAVI) Stories::PlayTutorial(*lesson);
        co_await Wait::Until([] { return !GameStates::Get().IsTutorialPlaying(); });
        co_return;
    }
    const TutorialType manual = GetStageTutorialType();
    if (manual == TutorialType::NONE) co_return;
    if (!IsDone(manual)) {
        // The hold bridges the pause before the manual and has to be released by hand, or the
        // player couldn't tap through the manual itself.
        InputHold hold;
        co_await Wait::Seconds(MANUAL_DELAY);
        hold.Release();
        co_await Stories::PlayManualOnce(manual);
    }
    // Reached both when the manual has just been played and when it was done before, so from now
    // on its button can play it again.
    m_b_ready_to_manual_play = true;
}

Job<> PartyEditPanel::MoveCorners(bool inward) {
    SetShown(m_grid, inward);
    return PlayBasicTween({.forward = inward, .with_top_bar = true});
}

void PartyEditPanel::OnClickBack() {
    if (!m_mode->leave_question) return Leave();
    const auto& [title, question] = *m_mode->leave_question;
    Dialog::Show(
        {.icon = NOTICE_TYPE::WARNING, .buttons = BTN_TYPE::YES_NO, .title = title, .msg = question, .act_yes = [this] {
             Leave();
         }});
}

void PartyEditPanel::Leave(bool to_lobby) {
    if (IsShown()) Start(*this, GoBack(to_lobby));
}

Routine PartyEditPanel::GoBack(bool to_lobby) {
    const InputHold hold;
    // What the mode does during editing has to stop before the corners move out.
    m_while_editing.Stop();
    co_await MoveCorners(false);
    if (m_mode->plays_lobby_music) Kiln::SoundMgr::inst()->PlayBgm("snd_bgm_lobby");
    // A stage leads straight back to its map. The lobby, and modes without a stage, go through the
    // mode's own way back behind a loading screen.
    if (m_draft->Stage() && !to_lobby) co_return ReturnToPanel(GAME_PANEL_TYPE::CHAPTER_MAP);
    StartFlow(ReturnBehindCover(this, m_mode, to_lobby));
}
