/*
 * Joins the list of characters with the pane that fits the mode, levels or stars. The panel keeps
 * the mode and the selected row, while the pane knows what each row is to get. Clicks are passed
 * to the pane, which answers through Host(), and Redraw() brings the list, the materials and the
 * cost up to date together. UpdateView() has to come first, as it gives the pane its rows.
 */
#include "features/growth/characters/powerup_panel.h"

#include "features/growth/characters/level_up_pane.h"
#include "features/growth/characters/si_powerup_wdgt.h"
#include "features/growth/characters/star_up_pane.h"
#include "platform/controls/scroll_view.h"
#include "story/door.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(PowerupPanel);

namespace {

constexpr UiText LEVEL_UP{1011};
constexpr UiText STAR_UP{1243};
constexpr UiText NO_MATERIALS{3092};
constexpr UiText FULL_ALREADY{3351};

}  // namespace

PowerupPanel& PowerupPane::Host() const {
    // The panel is looked up through the node tree, so a pane has to sit below it.
    return *GetNode().GetAbove<PowerupPanel>();
}

void PowerupPane::Report(Filling filling) const {
    if (filling == Filling::ADDED) return Host().Redraw();
    Toast(filling == Filling::FULL_ALREADY ? FULL_ALREADY : NO_MATERIALS);
}

void PowerupPanel::Init() {
    SetCurrenyLabelColor(*m_cost, GameData::COST_TYPE::GOLD);
    m_list->Initialize<SiPowerupWdgt>([this](SiPowerupWdgt& row, int index) {
        Pane().DrawRow(row, index);
        row.ShowSelected(index == m_selected);
        // The index is captured again on each draw, so a widget that now serves another row
        // selects the right one.
        row.on_select = [this, index] { Select(index); };
    });
}

void PowerupPanel::UpdateView(Growth::Gain gain, const std::vector<CharRef>& characters) {
    // The mode is set first because GetPanelTitle() and Pane() depend on it. The pane is opened
    // before the list is refreshed because the rows are drawn from its plan.
    m_b_level = gain == Growth::Gain::LEVEL;
    m_selected = 0;
    SetText(m_title, GetPanelTitle());
    SetShown(m_level_pane, m_b_level);
    SetShown(m_star_pane, !m_b_level);
    Pane().Open(characters);
    m_list->Refresh(characters.size(), true);
    Redraw(true);
}

void PowerupPanel::OnEnableProcess() {
    using GameData::TutorialType;
    using enum GameData::HardCodingGuideQuest;
    ShowTopBar();
    m_list->JumpToIndex(0);
    m_b_level ? Stories::Teach(TutorialType::CHAR_LV_UP, GQ_CHAR_LV_UP)
              : Stories::Teach(TutorialType::CHAR_STAR_UP, GQ_CHAR_STAR_UP);
}

std::string PowerupPanel::GetPanelTitle() const {
    return m_b_level ? LEVEL_UP : STAR_UP;
}

void PowerupPanel::Select(int row) {
    m_selected = row;
    Redraw(true);
}

void PowerupPanel::Redraw(bool is_new_row) {
    m_list->Redraw();
    Pane().Draw(is_new_row);
    SetText(m_cost, SetNumberAddComma(Pane().Cost()));
}

void PowerupPanel::RevealSelected() {
    const Ref<SiPowerupWdgt> row = RowOf(m_selected);
    // A single point of the row is tested, so one that is partly cut off at the edge can still
    // count as in view.
    if (!row || !ListArea().Contains(row->GetNode().WorldPosition().XY())) m_list->SpringToWdgtIndex(m_selected);
}

Rect PowerupPanel::ListArea() const {
    return CalcClipArea(*m_list->scrollView()->GetPanel());
}

Ref<SiPowerupWdgt> PowerupPanel::RowOf(int index) const {
    return m_list->RowOf<SiPowerupWdgt>(index);
}

PowerupPane& PowerupPanel::Pane() const {
    if (m_b_level) return *m_level_pane;
    return *m_star_pane;
}

void PowerupPanel::OnClick_btn_select() {
    Pane().FillAll();
}

Routine PowerupPanel::OnClick_btn_lvup() {
    co_await Pane().Confirm();
}
