/*
 * Fills a dialog with either the promise of a coming summon or the player's present stage goal and
 * its reward. UpdateView picks between the two by the selection, and the confirm button closes the
 * dialog, leading on to the summon during a tutorial.
 */
#include "features/summons/selected_gacha_dlg_panel.h"

#include "features/lobby/door.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SelectedGachaDlgPanel);

using Summoning::Selection;

namespace {

constexpr UiText SELECT_SUMMON{3243};
constexpr UiText NEXT_GOAL{3485};
constexpr UiText AFTER_THIRD_STAGE{3335};
constexpr UiText AFTER_FIRST_CHAPTER{3336};
constexpr UiText AFTER_LAST_CHAPTER{3544};

// Meant for selections other than STAGE, which UpdateView has turned away before. What is neither
// of the two named here gets the last text.
UiText PromiseOf(Selection selection) {
    if (selection == Selection::GACHA_1_3) return AFTER_THIRD_STAGE;
    return selection == Selection::GACHA_1_10 ? AFTER_FIRST_CHAPTER : AFTER_LAST_CHAPTER;
}

}  // namespace

void SelectedGachaDlgPanel::UpdateView(Selection selection) {
    SetShown(m_clear_reward, selection == Selection::STAGE);
    // Returns here, so that the promise's picture and texts don't overwrite the goal's.
    if (selection == Selection::STAGE) return ShowStageGoal();
    m_picture->SetSpriteName("select_gacha_popup_obj_1");
    SetText(m_title, SELECT_SUMMON);
    SetText(m_text, PromiseOf(selection));
}

void SelectedGachaDlgPanel::ShowStageGoal() {
    const int stage_id = Player().m_dungeons.m_n_last_dungeon_stage_id;
    // Either lookup may find nothing. Without a goal the text is blank, and without a stage the
    // thumb gets an empty item.
    const auto* goal = Tables().GetGoalGuideRow(stage_id);
    const auto* stage = Tables().GetChapterStageData(stage_id);
    m_picture->SetSpriteName("select_gacha_popup_obj_2");
    SetText(m_title, NEXT_GOAL);
    SetText(m_text, goal ? LocaleText(LocaleSheet::GOAL_GUIDE, goal->m_n_id) : "");
    m_clear_reward->UpdateViewForItem(stage ? stage->m_first_clear_reward : ItemInfo());
}

void SelectedGachaDlgPanel::OnEnableProcess() {
    SetShown(m_finger, GameStates::Get().IsTutorialPlaying());
}

void SelectedGachaDlgPanel::OnClick_btn_confirm() {
    Close();
    // Outside a tutorial the button does no more than close the dialog.
    if (GameStates::Get().IsTutorialPlaying()) Lobby::ShowSelectedSummon(true);
}
