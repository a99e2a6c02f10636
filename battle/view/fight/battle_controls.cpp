/*
 * Sets up the controls for the battle's mode and carries out what the player does with them.
 * UpdateView comes first and only picks the speed, while UpdateViewLastSelectSpeed applies it once
 * the battle starts. Automatic play and speed are read from and written to the saved state of the
 * mode, unless a series or the mode itself decides. Whoever plays the battle learns of automatic
 * play through on_auto_changed.
 */
#include "battle/view/fight/battle_controls.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/stage_pause_panel.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "features/common/tutorials_done.h"
#include "state/global_app.h"
#include "state/local_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(BattleControls);

using namespace GameData;

namespace {

constexpr UiText DEFEAT_BOSS{3109};
constexpr UiText DEFEAT_ALL{3280};
constexpr UiText HOLD_OUT{3281};
constexpr UiText WIN_WITHIN{3282};

constexpr int SPEED_COUNT = 3;
constexpr int TUTORIAL_SPEED = 0;
constexpr int CHAIN_SPEED = 1;
constexpr int PLAIN_SPEED = 2;

// Can be null, in which case the choices hold for this battle but are not stored.
DungeonState* Saved() {
    return LocalData().GetSavedBattleStat(StateAfterBattle());
}

bool IsInFirstTutorials() {
    // Both have to be done; until then, any tutorial that plays counts as one of the first.
    const bool are_done = IsDone(TutorialType::LOGIN) && IsDone(TutorialType::STORY_1_2);
    return GameStates::Get().IsTutorialPlaying() && !are_done;
}

bool OffersPause() {
    return Mode().can_give_up && !Mode().can_reset && !IsInFirstTutorials();
}

std::string TermOf(const JoChapterStageRow& stage) {
    // A term of 10 turns with 3 passed leaves 7. Only the two terms that count turns show it.
    const int turns_left = stage.m_n_clear_term_value - Caster().m_world.m_n_passed_turn_count;
    switch (stage.m_clear_term_type) {
        case StageClearType::ELIMINATE: return DEFEAT_ALL;
        case StageClearType::HOLD: return HOLD_OUT(turns_left);
        case StageClearType::LIMIT: return WIN_WITHIN(turns_left);
        case StageClearType::BOSS: return DEFEAT_BOSS;
    }
    return {};
}

}  // namespace

void BattleControls::UpdateView() {
    SetShown(m_pause, OffersPause());
    SetShown(m_reset, Mode().can_reset);
    ChooseAutoPlay();
    // A series has its own speed, whatever is saved. Without a saved state the index is 2, which
    // stands for the first speed.
    m_n_last_select_game_speed_idx = IsChainActive() ? CHAIN_SPEED : Saved() ? Saved()->m_n_game_speed : PLAIN_SPEED;

    const bool has_term = Mode().is_stage && !(Mode().is_story && GameStates::Get().IsTutorialPlaying());
    SetShown(m_term_group, has_term);
    m_buttons->SetLocalPosition(has_term ? m_grp_contents_pos : Vec3());
    UpdateStageLimitConditionLabel();
}

void BattleControls::UpdateViewLastSelectSpeed() {
    // A saved index out of range is brought to the nearest valid one: 7 becomes 2, and -1 becomes
    // 0.
    const int stored = std::clamp(m_n_last_select_game_speed_idx, 0, SPEED_COUNT - 1);
    ChangeGameSpeed(IsInFirstTutorials() ? TUTORIAL_SPEED : stored);
}

void BattleControls::UpdateStageLimitConditionLabel() const {
    // UpdateView shows or hides the group before it calls this, so battles without a term end here
    // and need no stage row.
    if (!m_term_group->IsActiveSelf()) return;
    const JoChapterStageRow* stage = Tables().GetChapterStageData(Caster().m_n_stage_db_id());
    SetText(m_term, stage ? TermOf(*stage) : "");
}

void BattleControls::OnBack() {
    const bool is_running =
        m_b_enable_back_btn && Caster().m_be_phase() != BE_PHASE::FINISH && !BattleMgr::inst()->IsPaused();
    if (!is_running || MSkillMgr::inst()->m_b_active_cutin_activate) return;
    // The reset button comes here too, so it obeys the same conditions as the back key.
    Mode().can_reset ? Mode().Reset() : Pause();
}

void BattleControls::Pause() const {
    // The pause button calls this directly, so the checks are made here again. Testing that the
    // button is visible also keeps the back key from pausing where no pause is offered.
    if (!m_pause->IsActive() || GameStates::Get().IsTutorialPlaying() || !m_b_enable_back_btn) return;
    if (!MSkillMgr::inst()->m_b_active_cutin_activate) OpenPause();
}

void BattleControls::Skip() {
    Caster().ApplyJudgeGame(BattleMgr::inst()->m_last_battle_result);
}

// The arena has no toggle, but plays by itself all the same: else its battle would not be the one that was reported.
// So does a series, whatever the player has chosen for single battles.
void BattleControls::ChooseAutoPlay() {
    const bool is_offered = Mode().OffersAutoPlay();
    SetShown(m_auto, is_offered);
    const bool is_chosen = is_offered && Saved() && Saved()->m_b_auto;
    const bool is_auto = Mode().plays_itself || IsChainActive() || is_chosen;
    // Set silently, since the toggle's handler would store a forced value as the player's own
    // choice. The listeners are told by the next line instead.
    m_auto->SetSilently(is_auto);
    on_auto_changed.Run(is_auto);
}

void BattleControls::ChangeGameSpeed(int index) {
    m_n_last_select_game_speed_idx = index;
    // The fixed speed of a series must not replace the one saved for single battles.
    if (Saved() && !IsChainActive()) Saved()->m_n_game_speed = index;
    // Index 0 gives speed 1, 1 gives 2, and 2 wraps round to 0. In the first tutorials no speed
    // button is shown at all.
    const int speed = (index + 1) % SPEED_COUNT;
    ShowOnly(m_speeds, IsInFirstTutorials() ? -1 : speed);
    GlobalApp::inst()->ChangeTimeScale(Tables().ConstData().game_speed.at(speed));
}

void BattleControls::OnToggle_tgb_auto(bool on) {
    if (!BattleMgr::inst()->m_b_is_load_complete) return;
    if (Saved()) Saved()->m_b_auto = on;
    on_auto_changed.Run(on);
}

void BattleControls::OnClick_btn_velocity_(int number) {
    // The shown button's number less one is the stored form of the speed after it: number 1 stores
    // 0, which is the second speed, and number 3 stores 2, which is the first again.
    ChangeGameSpeed(number - 1);
}
