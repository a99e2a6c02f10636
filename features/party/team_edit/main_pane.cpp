/*
 * Fills the first tab of a character's details and sends its buttons on to growth, pop-ups, the
 * guide, the comments and other tabs. UpdateView stores the character before it draws, since the
 * drawing and the handlers read it from m_char_info. The gear and the skins take turns in the same
 * half: CoChangeObject slides from one to the other, and OnDisableProcess returns to the gear at
 * once.
 */
#include "features/party/team_edit/main_pane.h"

#include "features/comments/door.h"
#include "features/common/char_limits.h"
#include "features/common/char_summary.h"
#include "features/common/exp_bar.h"
#include "features/common/level_cap.h"
#include "features/common/level_count.h"
#include "features/events/door.h"
#include "features/growth/door.h"
#include "features/party/door.h"
#include "features/party/sheets/fate_info_panel.h"
#include "features/party/team_edit/gear_summary.h"
#include "features/party/team_edit/skin_pane.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "platform/controls/slider.h"
#include "platform/tween/node_tween.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(MainPane);

namespace {

constexpr UiText NEEDS_STAR{3495};
constexpr UiText HIGHEST_LEVEL{1728};
constexpr UiText MOST_STARS{3091};
constexpr UiText NEEDS_LEVELS{3087};

constexpr int CHARACTERS_IN_GUIDE = 1;

// Plays every tween of the basic group below the half, backward to slide it out and forward to
// bring it in.
void Slide(const Node& half, bool forward) {
    for (NodeTween* tween : NodeTween::InGroup(half, AssistantPanel::BASIC_TWEEN_GROUP)) tween->Replay(forward);
}

}  // namespace

void MainPane::UpdateView(CharRef character, TeamEditTab) {
    m_char_info = std::move(character);
    UpdateViewDetailStat();
    m_facts->UpdateView(*m_char_info);
    m_skills->UpdateView(*m_char_info);
    m_gear->UpdateView(*m_char_info);
    // Hidden skins can wait, since CoChangeObject fills them when it opens them.
    if (m_skins->IsShown()) m_skins->RefreshSkinWdgt(false);
}

// Tells whether there was anything to leave: with the skins open it switches them off and returns
// true, otherwise it returns false and changes nothing.
bool MainPane::LeaveState() {
    if (!m_tgb_skin->IsOn()) return false;
    m_tgb_skin->Set(false);
    return true;
}

// Resets the toggle and both halves together without a slide, so that the tab begins with the gear
// when it is next shown.
void MainPane::OnDisableProcess() {
    m_tgb_skin->SetSilently(false);
    SetShown(m_skins, false);
    SetShown(m_gear, true);
}

void MainPane::UpdateViewDetailStat() const {
    const CharInfo& character = *m_char_info;
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, character.m_n_db_id});
    SetText(m_rarity, NameOf(character.m_rarity));
    m_rarity->SetColor(GetRarityColorPreset(character.m_rarity));
    UpdateStarSprite(*m_stars, character.m_rarity, character.m_n_star);
    UpdateClassSprite(*m_class, character.m_class_type);
    m_level->ShowLevel(character.m_n_level, MaxLevelOf(character));
    // At the highest level the bar stands empty, whatever experience is stored.
    m_exp->SetValue(
        IsAtMaxLevel(character) ? 0 : ExpBar::ShareOf(character.m_n_level, character.m_n_exp, character.m_rarity));
}

void MainPane::OnBtnLevelUp() const {
    // Below the cap this opens the growth. At the cap the message depends on the stars: with all
    // of them the level is final, otherwise another star is needed first.
    if (!IsAtMaxLevel(*m_char_info)) return Growth::GrowCharacter(m_char_info, Growth::Gain::LEVEL);
    Dialog::Tell(HasAllStars(*m_char_info) ? HIGHEST_LEVEL : NEEDS_STAR);
}

void MainPane::OnBtnStarUp() const {
    const bool has_all_stars = HasAllStars(*m_char_info);
    // Needs both a missing star and a level at its cap. With all stars the message says so even if
    // the level is low; with a star missing it asks for levels.
    if (!has_all_stars && IsAtMaxLevel(*m_char_info)) return Growth::GrowCharacter(m_char_info, Growth::Gain::GRADE);
    Dialog::Tell(has_all_stars ? MOST_STARS : NEEDS_LEVELS);
}

void MainPane::OnClick_btn_3() {
    // RefusesMaterial stops the change of tab when it returns true, as it does for the fates'
    // pop-up.
    if (!RefusesMaterial(*m_char_info)) Screen().UpdateViewSetType(TeamEditTab::CHAR_AWAKEN);
}

void MainPane::OnClick_btn_help() {
    Events::OpenGuideAt(CHARACTERS_IN_GUIDE);
}

void MainPane::OnClick_btn_char_gp() {
    Comments::OpenForCharacter(m_char_info->m_n_db_id);
}

void MainPane::OnClick_btn_open_illust() {
    Party::ShowIllustration(m_char_info->m_n_db_id, m_char_info->m_n_applied_skin_id);
}

void MainPane::OnClick_btn_char_info_add() {
    Party::ShowStats(m_char_info);
}

void MainPane::OnClick_btn_skill_add() {
    Party::ShowSkills(m_char_info);
}

void MainPane::OnClick_btn_arti_wpn_add() {
    Party::PreviewArtifacts(m_char_info);
}

void MainPane::OnClick_btn_fate_add() {
    if (!RefusesMaterial(*m_char_info)) ShowPopUp<FateInfoPanel>(m_char_info);
}

void MainPane::OnClick_btn_arti_wpn() {
    Screen().OpenTab(TeamEditTab::ARTI_WPN);
}

void MainPane::OnClick_btn_arti_arm() {
    Screen().OpenTab(TeamEditTab::ARTI_ARM);
}

void MainPane::OnClick_btn_fate() {
    Screen().OpenTab(TeamEditTab::FATE);
}

void MainPane::OnClick_btn_call_rune() {
    Screen().OpenTab(TeamEditTab::RUNE);
}

Routine MainPane::CoChangeObject(bool to_skins) {
    // Lives as long as the routine, so input is held through both slides and the swap between
    // them.
    const InputHold hold;
    Node& from = to_skins ? m_gear->GetNode() : m_skins->GetNode();
    Node& to = to_skins ? m_skins->GetNode() : m_gear->GetNode();
    if (!to_skins) Screen().ShowFigure();
    Slide(from, false);
    // Waits for the old half to slide out before it is hidden; the whole change takes twice
    // SLIDE_SECONDS.
    co_await Wait::Seconds(TeamEditPanel::SLIDE_SECONDS);
    SetShown(&from, false);
    SetShown(&to, true);
    // Comes after the node is shown and before it slides in, so the skins arrive already filled.
    if (to_skins) m_skins->UpdateView(m_char_info, Screen());
    Slide(to, true);
    co_await Wait::Seconds(TeamEditPanel::SLIDE_SECONDS);
}
