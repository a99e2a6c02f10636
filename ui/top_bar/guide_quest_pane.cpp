/*
 * Shows the name of the next guide quest, with a button to collect its reward or one to go to it.
 * UpdateGuideQuest redraws the whole pane, while a finished step only switches the buttons.
 */
#include "ui/top_bar/guide_quest_pane.h"

#include "data/local_game_data.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "ui/guide_quest.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(GuideQuestPane);

void GuideQuestPane::Init() {
    StateHooks::on_guide_step_done.Add(this, &GuideQuestPane::UpdateGuideQuestBtn);
}

void GuideQuestPane::UpdateGuideQuest() {
    const GuideQuests& guide = Player().m_guide;
    SetShown(this, guide.m_b_available_guide);
    if (!guide.m_b_available_guide) return;
    SetText(m_name, LocaleText(LocaleSheet::QUEST_GUIDE_NAME, guide.GetNextGuideQuestId()));
    UpdateGuideQuestBtn();
}

void GuideQuestPane::UpdateGuideQuestBtn() {
    if (!Player().m_guide.m_b_available_guide) return;
    const Kiln::PanelStackParam* top = GuiMgr::inst()->GetCurrentPanelParam();
    // The battle result is modal but doesn't count as a pop-up, so the way to the quest stays open
    // there.
    const bool is_over_pop_up = top && top->showing.is_modal && top->panel_type != GAME_PANEL_TYPE::BATTLE_RESULT;
    const bool is_done = Player().m_guide.guideQuestRewardable();
    SetShown(m_collect, is_done);
    SetShown(m_glow, is_done);
    // Over a pop-up an unfinished quest shows neither button.
    SetShown(m_goto, !is_done && !is_over_pop_up);
}

void GuideQuestPane::OnClick_btn_complete() {
    StartFlow(CollectGuideQuest());
}

void GuideQuestPane::OnClick_btn_goto() {
    // A quest without a row leads nowhere, and the tap does nothing.
    if (const auto* quest = Tables().GetQuestGuideInfo(Player().m_guide.GetNextGuideQuestId())) GoToGuideQuest(*quest);
}
