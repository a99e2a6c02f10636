/*
 * Ties the editor's panes to one shared draft. UpdateView makes the draft and ShowDraft fills the
 * list, buttons and limits from it at once, while the grid waits until the map is loaded. The
 * handlers change the draft and then call Refresh or ShowNewParty, which redraw what depends on
 * it. Disabling the panel puts the draft aside and enabling it brings the draft back, so the
 * player's picks outlast a visit to another screen. The mode and the draft must be set before a
 * handler runs, as the handlers use both unchecked.
 */
#include "features/party/party_edit/party_edit_panel.h"

#include "battle/engine/battle_open_param.h"
#include "battle/view/battle_mode.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/comments/door.h"
#include "features/events/door.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_char_info.h"
#include "features/party/party_edit/party_edit_char_list.h"
#include "features/party/party_edit/party_edit_start_buttons.h"
#include "features/party/party_edit/party_edit_summaries.h"
#include "features/party/party_edit/party_preset_panel.h"
#include "features/party/party_edit/stage_terms.h"
#include "features/stage/door.h"
#include "platform/input/input.h"
#include "platform/loop/clock.h"
#include "state/party/auto_party.h"
#include "story/door.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(PartyEditPanel);

namespace {

using GridMode = PartyEditGrid::Mode;

constexpr UiText TITLE{1366};
constexpr UiText FILL_PARTY{1633};
constexpr UiText EMPTY_PARTY{2077};
constexpr UiText HOW_TO_PLACE{2238};
constexpr UiText HOW_TO_SWAP{2297};
constexpr UiText HOW_TO_NUMBER{2298};
constexpr UiText NOBODY_MAY_ENTER{3456};

constexpr float HASTE_SECONDS = 0.5f;

// Empty without a stage, in a mode without tips, or when the sheet has no entry. An empty tip also
// lets the first character's card open by itself.
std::string TipOf(const PartyDraft& draft) {
    if (!draft.Stage() || !draft.mode.has_tips) return {};
    const std::string* tip = Kiln::LocaleRuler::Shared().Get(LocaleSheet::CHAPTER_STAGE_TIP, draft.Stage()->m_n_id);
    return tip ? *tip : "";
}

// Whether a tap on it is about the character whose card is open.
bool KeepsCardOpen(const Node& tapped) {
    // Nodes are told apart by name. "btn_char" is the touch area of a list row, and the last two
    // are controls of the card itself; without this check, a tap there would also close the card.
    const std::string& name = tapped.Name();
    return name.starts_with("hdb_") || name == "btn_char" || name == "btn_right_add" || name == "tgb_left_add";
}

}  // namespace

void PartyEditPanel::Init() {
    m_b_use_fade_motion = m_b_need_reset_tweens_ondisable = false;
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    AddPreLoadAtlasList(GameData::SpriteType::SKILL_THUMB);
    m_grid->on_pressed.Add(this, &PartyEditPanel::ShowCharInfo);
    m_grid->on_changed.Add(this, &PartyEditPanel::Refresh);
    // This and the pull handler below close a circle: the list opens a gap and hands the character
    // to the grid, and the end of the drag there closes the gap.
    m_grid->on_list_drag_ended.Add(this, [this] { m_list->CloseGap(); });
    m_list->on_pressed.Add(this, &PartyEditPanel::ShowCharInfo);
    m_list->on_pulled.Add(m_grid.Get(), &PartyEditGrid::DragFromList);
}

void PartyEditPanel::UpdateView(const BattleMode& mode, PartyInfo* enemy) {
    m_mode = &mode;
    m_draft = std::make_shared<PartyDraft>(mode, enemy);
    // Otherwise a draft put aside earlier would replace the new one when the panel is enabled.
    m_covered_draft = nullptr;
    ShowDraft();
}

void PartyEditPanel::ShowDraft() {
    // Until the map is ready, Refresh passes the grid over and CoEnter waits. The manual's button
    // stays without effect until Teach has run through.
    m_is_map_ready = m_b_ready_to_manual_play = false;

    m_grid->Close();
    m_list->Open(m_draft);
    m_start->UpdateView(*m_draft);
    m_limits->UpdateView(*m_draft);
    // The toggle is set without its handler, since SetMode follows by hand and so runs even if the
    // toggle was on already.
    m_member_mode->SetSilently(true);
    SetMode(GridMode::CHANGE_CHAR);
    ShowHelp();
    ToggleCharInfoGroup(false);

    MMapMgr& maps = *MMapMgr::inst();
    if (maps.IsLoadComplete()) return AfterLoadMap();
    maps.LoadMap(m_mode->Map()).Then(this, [this](bool) { AfterLoadMap(); });
}

void PartyEditPanel::ShowHelp() {
    SetText(m_tip, TipOf(*m_draft));
    // The button shows only with a stage or a raid season. Its handler relies on that: without a
    // stage it takes the season for granted.
    SetShown(m_comments, m_draft->Stage() || m_draft->RaidSeason());
    SetShown(m_manual, m_draft->Stage() && GetStageTutorialType() != GameData::TutorialType::NONE);
}

void PartyEditPanel::AfterLoadMap() {
    // The panel may have been closed while the map was loading.
    if (!m_draft) return;
    MMapMgr::inst()->ToggleGridGroup(false);
    // The grid needs its draft before the flag goes up, and the flag has to be up before Refresh,
    // which would skip the grid otherwise.
    m_grid->Open(m_draft);
    m_is_map_ready = true;
    Refresh();
    // A card would hide the stage's tip.
    if (m_tip->GetText().empty()) m_list->PressFirst();
}

void PartyEditPanel::OnEnableProcess() {
    // A first opening finds nothing put aside. On a return the draft is revised before the panes
    // are filled from it.
    if (m_covered_draft) {
        m_draft = std::exchange(m_covered_draft, nullptr);
        m_draft->Revise();
        ShowDraft();
    }
    Input::OnAnyClick().Add(this, &PartyEditPanel::OnClickCamera);
}

void PartyEditPanel::OnDisableProcess() {
    Input::OnAnyClick().Remove(this);
    m_grid->Close();
    m_list->Close();
    m_info->Reset();
    // From here on Draft() is null, which tells callers outside, and a map that finishes loading
    // late, that the editor is closed.
    m_covered_draft = std::exchange(m_draft, nullptr);
}

// What leads to it, or back from it, finds it ready.
void PartyEditPanel::UnloadAssets(AssistantPanel* next_panel) {
    using enum GAME_PANEL_TYPE;
    constexpr std::array NEIGHBOURS{CHAPTER_MAP, SOLO_RAID, ARENA, CRUSADE_EXPLORE, STAGE_BATTLE, REVIEW};
    if (!next_panel || std::ranges::count(NEIGHBOURS, next_panel->Kind()) == 0)
        AssistantPanel::UnloadAssets(next_panel);
}

std::string PartyEditPanel::GetPanelTitle() const {
    return TITLE;
}

void PartyEditPanel::Refresh() {
    if (m_is_map_ready) m_grid->Refresh();
    m_list->Redraw();
    m_tally->UpdateView(*m_draft);
    for (StrengthComparison* comparison : {m_comparison, m_small_comparison}) comparison->UpdateView(*m_draft);
    // One button has two roles: it fills a party that can grow and empties one that can't. Its
    // handler asks the same question, so label and effect agree.
    SetText(m_easy_set, m_draft->CanGrow() ? FILL_PARTY : EMPTY_PARTY);
    SetShown(m_clear_face, !m_draft->CanGrow());
    // While members are picked the hint is about placing them. While they are ordered it is about
    // numbering until all have a number, and then about swapping.
    SetText(m_hint, m_member_mode->IsOn() ? HOW_TO_PLACE : m_draft->HasAllPlaces() ? HOW_TO_SWAP : HOW_TO_NUMBER);
}

void PartyEditPanel::ShowNewParty() {
    Refresh();
    m_grid->PlayMembers(CharPartyeditWdgt::State::BATCHED);
}

void PartyEditPanel::UpdateViewStamina() const {
    m_start->UpdateViewStamina();
}

void PartyEditPanel::SetMode(GridMode mode) {
    if (mode == GridMode::CHANGE_CHAR) OrderByPosition(m_draft->mine, true);
    SetShown(m_list, mode == GridMode::CHANGE_CHAR);
    SetShown(m_order_buttons, mode == GridMode::ATTACK_ORDER);
    m_grid->SetMode(mode);
    Refresh();
}

void PartyEditPanel::ShowCharInfo(const CharRef& character) {
    m_grid->Select(character);
    // A card that is refused leaves the panes as they were, though the character is already
    // selected on the grid.
    if (m_info->UpdateView(*m_draft, character)) ToggleCharInfoGroup(true);
}

void PartyEditPanel::ToggleCharInfoGroup(bool on) {
    SetShown(m_info, on);
    SetShown(m_small_comparison, m_mode->compares_strength);
    // The large comparison and the tip give way to the card; the small comparison doesn't depend
    // on it.
    SetShown(m_comparison, m_mode->compares_strength && !on);
    SetShown(m_tip_frame, !on && !m_tip->GetText().empty());
    if (!on) m_grid->Select(nullptr);
}

// Taps in a manual leave the card alone.
void PartyEditPanel::OnClickCamera(Ref<Node> clicked) {
    if (CurrentPanelType() == GAME_PANEL_TYPE::TUTORIAL || (clicked && KeepsCardOpen(*clicked))) return;
    ToggleCharInfoGroup(false);
}

void PartyEditPanel::OnToggle_rdb_change_char(bool on) {
    // The toggle also reports when it goes off. That is ignored, as the switch to the other mode
    // comes from the other toggle going on.
    if (on) SetMode(GridMode::CHANGE_CHAR);
}

void PartyEditPanel::OnToggle_rdb_change_order(bool on) {
    if (!on) return;
    SetMode(GridMode::ATTACK_ORDER);
    Start(*m_grid, m_grid->ShowFreeCells());
}

// A second tap in haste doesn't undo the first.
void PartyEditPanel::OnClick_btn_easy_set() {
    // After a fill at 100.0 seconds, a tap at 100.3 is dropped, while one at 100.6 counts. Without
    // the wait, the second tap would find a party that can't grow and empty it.
    if (Clock::RealTime() < m_filled_at + HASTE_SECONDS) return;
    if (!m_draft->CanGrow()) return OnClick_btn_remove();
    if (!m_draft->FillAutomatically()) Dialog::Show({.msg = NOBODY_MAY_ENTER});
    m_filled_at = Clock::RealTime();
    ShowNewParty();
}

void PartyEditPanel::OnClick_btn_remove() {
    m_draft->mine.ClearParty();
    Refresh();
}

void PartyEditPanel::OnClick_btn_auto_order() {
    OrderByPosition(m_draft->mine, false);
    Refresh();
}

void PartyEditPanel::OnClick_btn_reset_order() {
    m_draft->ClearPlaces();
    Refresh();
}

void PartyEditPanel::OnClick_btn_save_party() {
    // The places are completed first, so that the preset is saved with a full order, and the grid
    // shows that order behind the pop-up.
    m_draft->CompletePlaces();
    Refresh();
    ShowPopUp<PartyPresetPanel>(m_draft, PartyPresetPanel::Mode::SAVE);
}

Routine PartyEditPanel::OnClick_btn_load_party() {
    // The pop-up works on the same shared draft, so after a load there is nothing to copy, only to
    // draw.
    if (co_await ShowPopUp<PartyPresetPanel>(m_draft, PartyPresetPanel::Mode::LOAD)) ShowNewParty();
}

void PartyEditPanel::OnClick_btn_chain_setting() {
    // A mode that gives no number of repeats makes the tap do nothing.
    if (const std::optional<int> most = m_mode->MostRepeats()) Stage::OpenChainSetUp(*m_mode, *most);
}

void PartyEditPanel::OnClick_btn_tip() {
    if (m_draft->Stage()) return Comments::OpenForStage(m_draft->Stage()->m_n_id);
    Comments::OpenForCharacter(m_draft->RaidSeason()->m_n_boss_id);
}

void PartyEditPanel::OnClick_btn_extra_tip() {
    Events::OpenGuide();
}

void PartyEditPanel::OnClick_btn_tutorial() {
    if (m_b_ready_to_manual_play) Stories::PlayManual(GetStageTutorialType());
}
