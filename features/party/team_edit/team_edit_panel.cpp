/*
 * Shows a character's figure with one pane at a time, and moves between the panes. UpdateView only
 * notes the character, the tab and the content; OnEnableProcess then shows the tab, and CoEnter
 * brings in the figure and follows the content. Later changes of tab run through CoChangeTab,
 * which slides the old pane out, swaps by ShowTab and slides the new one in. PlayPane and Redraw
 * act on the pane of m_tab_type, so their place before or after ShowTab decides which pane they
 * reach.
 */
#include "features/party/team_edit/team_edit_panel.h"

#include "battle/view/figure/u_char_mgr.h"
#include "features/common/char_limits.h"
#include "features/growth/door.h"
#include "platform/controls/drag_spin.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/texture_widget.h"
#include "ui/content_checks.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(TeamEditPanel);

namespace {

using GameData::ArtifactType;
using GameData::ContentsType;
using GameData::TutorialType;

constexpr UiText TITLE{1712};

constexpr float APPEAR_SECONDS = 0.5f;

TeamEditTab TabOf(ContentsType content) {
    switch (content) {
        case ContentsType::CHAR_RUNE:
        case ContentsType::RUNE_EQUIP: return TeamEditTab::RUNE;
        case ContentsType::CHAR_FATE: return TeamEditTab::FATE;
        case ContentsType::CHAR_ARTIFACT:
        case ContentsType::CHAR_ARTI_LV_UP:
        case ContentsType::CHAR_ARTI_STAR_UP:
        case ContentsType::ARTI_WPN_EQUIP: return TeamEditTab::ARTI_WPN;
        case ContentsType::ARTI_ARM_EQUIP: return TeamEditTab::ARTI_ARM;
        default: return TeamEditTab::MAIN;
    }
}

// Whether a content lies behind a button of its tab.
bool LeadsFurther(ContentsType content) {
    // The three contents named here mean the tab itself. So ARTI_WPN_EQUIP leads further, while
    // CHAR_ARTIFACT only chooses the weapon's tab.
    return TabOf(content) != TeamEditTab::MAIN && content != ContentsType::CHAR_RUNE &&
           content != ContentsType::CHAR_FATE && content != ContentsType::CHAR_ARTIFACT;
}

// What opens one of the tabs that have a lock.
TutorialType KeyOf(TeamEditTab tab) {
    // Tabs not named here also get the artifact's key, so ask only for tabs with a lock.
    if (tab == TeamEditTab::FATE) return TutorialType::CHAR_FATE;
    return tab == TeamEditTab::RUNE ? TutorialType::CHAR_RUNE : TutorialType::CHAR_ARTIFACT;
}

std::optional<ArtifactType> ArtifactOf(TeamEditTab tab) {
    if (tab == TeamEditTab::ARTI_WPN) return ArtifactType::Weapon;
    return tab == TeamEditTab::ARTI_ARM ? std::optional(ArtifactType::Armor) : std::nullopt;
}

}  // namespace

void TeamEditPanel::Init() {
    // The panes play their own.
    m_l_basic_tween = NodeTween::InGroup(*m_tab_bar, BASIC_TWEEN_GROUP);
    SetUi3DCharForBrokenAndroid(*m_picture, *m_picture->GetNode().Parent(), &m_spin->GetNode());
}

void TeamEditPanel::UpdateView(CharRef character, ContentsType content) {
    m_char_info = std::move(character);
    // A closed tab drops the content too: RUNE_EQUIP for a material becomes NONE, and the panel
    // opens on the main tab. IsClosed reads m_char_info, so the character must be set by now.
    m_content = IsClosed(TabOf(content)) ? ContentsType::NONE : content;
    m_next_tab = TabOf(m_content);
    UpdateClassForRender(*m_class, m_char_info->m_class_type);
    UpdateFootholdSprite(*m_foothold, m_char_info->m_rarity);
}

void TeamEditPanel::OnClickBack() {
    if (!PaneOf(m_tab_type).LeaveState()) Close();
}

std::string TeamEditPanel::GetPanelTitle() const {
    return TITLE;
}

void TeamEditPanel::OnEnableProcess() {
    UCharMgr::inst()->ShowOn(*m_picture, *m_spin);
    UpdateLockButton();
    // The exchange sets the following opening back to the main tab, unless UpdateView or VisitBag
    // names another.
    ShowTab(std::exchange(m_next_tab, TeamEditTab::MAIN));
}

void TeamEditPanel::OnDisableProcess() {
    m_picture->SetTexture({});
    SetShown(&PaneOf(m_tab_type), false);
    // Puts the awakening's stage back to its start, so that the next opening doesn't find the hall
    // dark or the figure close.
    m_dusk->StopAtStart();
    m_close_up->StopAtStart();
    SetShown(m_gathering, false);
    SetShown(m_burst, false);
}

Routine TeamEditPanel::CoEnter() {
    // Lives as long as the routine, so input stays held across the waits.
    const InputHold hold;
    // Taken out, so that a later entry without a new UpdateView doesn't follow the same content
    // again.
    const ContentsType content = std::exchange(m_content, ContentsType::NONE);
    const bool skips = LeadsFurther(content);
    PlayPane(true);
    co_await UCharMgr::inst()->UpdateMChar({.name = FigureName(m_char_info->m_n_applied_skin_id), .is_modal = false});
    PlayBasicTween({.with_top_bar = true, .immediately = skips});
    if (skips) {
        // PlayPane has just started these. They jump to their end, because the content is followed
        // at once.
        for (NodeTween* tween : PaneOf(m_tab_type).Tweens()) tween->StopAtEnd();
        PaneOf(m_tab_type).Follow(content);
        co_return;
    }
    UCharMgr::inst()->CharAppearMotion();
    co_await Wait::Seconds(APPEAR_SECONDS);
}

Routine TeamEditPanel::CoLeave() {
    PlayPane(false);
    co_await CoSlideOut();
    // Only after the slide, so the figure stays visible until then, and before the viewer behind
    // the picture is released.
    m_picture->SetTexture({});
    UCharMgr::inst()->Release();
}

std::string TeamEditPanel::FigureName(int skin_id) const {
    return Tables().GetCharPrfName(m_char_info->m_n_db_id, skin_id);
}

// Not a routine itself, so Init runs at the call and not only when the job is awaited.
Job<> TeamEditPanel::PreloadFigure() const {
    UCharMgr::inst()->Init();
    return UCharMgr::inst()->PreloadMChar(FigureName(m_char_info->m_n_applied_skin_id));
}

void TeamEditPanel::UpdateLoadedChar() const {
    UCharMgr::inst()->ChangeCurrentMChar(FigureName(m_char_info->m_n_applied_skin_id));
}

void TeamEditPanel::ShowFigure(int skin_id) const {
    // Doesn't wait for the figure, as CoEnter does.
    UCharMgr::inst()->UpdateMChar({.name = FigureName(skin_id)});
}

void TeamEditPanel::OnClick_btn_spin_char() {
    UCharMgr::inst()->OnClickMChar();
}

// Both artifact tabs share a pane, which learns from the tab passed to its UpdateView which of the
// two is meant.
TabPane& TeamEditPanel::PaneOf(TeamEditTab tab) const {
    switch (tab) {
        case TeamEditTab::ARTI_WPN:
        case TeamEditTab::ARTI_ARM: return *m_artifact_pane;
        case TeamEditTab::FATE: return *m_fate_pane;
        case TeamEditTab::RUNE: return *m_rune_pane;
        case TeamEditTab::CHAR_AWAKEN: return *m_awaken_pane;
        default: return *m_main_pane;
    }
}

// The awakening has no tab of its own.
Toggle& TeamEditPanel::ToggleOf(TeamEditTab tab) const {
    switch (tab) {
        case TeamEditTab::ARTI_WPN: return *m_weapon_tab;
        case TeamEditTab::ARTI_ARM: return *m_armor_tab;
        case TeamEditTab::FATE: return *m_fate_tab;
        case TeamEditTab::RUNE: return *m_rune_tab;
        default: return *m_main_tab;
    }
}

void TeamEditPanel::ExecuteTab(TeamEditTab tab, bool on) {
    // A toggle reports going off as well. Acting on that too would start a second change of tab.
    if (on) UpdateViewSetType(tab);
}

void TeamEditPanel::OpenTab(TeamEditTab tab) {
    // Refuses tells the player why, and then the lock isn't checked, so there is one explanation
    // at most. Set runs the toggle's handler, and that changes the pane.
    if (!Refuses(tab) && CheckContentPopup(KeyOf(tab))) ToggleOf(tab).Set(true);
}

void TeamEditPanel::VisitBag(ContentsType bag) {
    if (!CheckContentOpenAndPopup(bag)) return;
    // OnEnableProcess takes this up on the way back, where the main tab would open otherwise.
    m_next_tab = m_tab_type;
    LeaveFor([bag] { Growth::OpenInventory(bag); });
}

// An artifact that this companion doesn't carry is shown with another who does.
bool TeamEditPanel::ShowContentsInPlace(ContentsType content) {
    // False leaves the content to the caller. A material isn't sent away like this: it goes on to
    // RefusesMaterial, which tells the player.
    if (!IsMaterial(*m_char_info) && IsClosed(TabOf(content))) return false;
    if (TabOf(content) == m_tab_type) {
        if (LeadsFurther(content)) PaneOf(m_tab_type).Follow(content);
    } else if (!RefusesMaterial(*m_char_info)) {
        Start(*this, CoChangeTab(TabOf(content), content));
    }
    return true;
}

// Holds input for two slides, 0.6 seconds in all. The first PlayPane reaches the old pane and the
// second the new one, since ShowTab changes m_tab_type between them.
Routine TeamEditPanel::CoChangeTab(TeamEditTab tab, ContentsType content) {
    const InputHold hold;
    PlayPane(false);
    co_await Wait::Seconds(SLIDE_SECONDS);
    ShowTab(tab);
    // Puts the worn skin back on, in case the player was trying on another.
    ShowFigure();
    PlayPane(true);
    co_await Wait::Seconds(SLIDE_SECONDS);
    if (LeadsFurther(content)) PaneOf(tab).Follow(content);
}

void TeamEditPanel::ShowTab(TeamEditTab tab) {
    // Hides the old pane while m_tab_type still names it.
    SetShown(&PaneOf(m_tab_type), false);
    m_tab_type = tab;
    // Silently, since the handler would start another CoChangeTab. For the awakening this marks
    // the main tab.
    ToggleOf(tab).SetSilently(true);
    // An artifact takes the figure's place.
    const bool shows_figure = &PaneOf(tab) != m_artifact_pane;
    for (Node* part : {&m_picture->GetNode(), &m_spin->GetNode(), &m_class->GetNode()}) SetShown(part, shows_figure);
    SetShown(&PaneOf(tab), true);
    Redraw();
}

void TeamEditPanel::PlayPane(bool forward) const {
    for (NodeTween* tween : PaneOf(m_tab_type).Tweens()) tween->Replay(forward);
}

void TeamEditPanel::UpdateLockButton() const {
    for (int i = 0; i < std::ssize(m_locks); ++i) {
        // The main tab has no lock, so lock 0 belongs to ARTI_WPN and lock 3 to RUNE. The lock
        // nodes must follow the order of the enum.
        const auto tab = static_cast<TeamEditTab>(i + 1);
        // One lock stands for both cases, never available and not yet open; OpenTab tells them
        // apart.
        SetShown(m_locks[i], IsClosed(tab) || !CheckContentOpen(KeyOf(tab)));
    }
}

// Whether the character never has anything there.
bool TeamEditPanel::IsClosed(TeamEditTab tab) const {
    // For an artifact's tab only the artifact counts. The others, except the main one, are closed
    // to materials.
    if (const auto artifact = ArtifactOf(tab)) return !CarriesArtifact(*m_char_info, *artifact);
    return tab != TeamEditTab::MAIN && IsMaterial(*m_char_info);
}

// The same, and if so, the player is told.
bool TeamEditPanel::Refuses(TeamEditTab tab) const {
    if (const auto artifact = ArtifactOf(tab)) return RefusesArtifact(*m_char_info, *artifact);
    return tab != TeamEditTab::MAIN && RefusesMaterial(*m_char_info);
}
