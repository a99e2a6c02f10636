// The roster's modes: locking, recycling, and picking for a level-up or a star-up.
#include "features/common/shared_texts.h"
#include "features/common/tutorials_done.h"
#include "features/growth/door.h"
#include "features/party/team_edit_gate/team_edit_gate_panel.h"
#include "net/characters/character_requests.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/content_checks.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"
#include "ui/widgets/ui_custom_wrap.h"

using GameData::ContentsType;
using GameData::TutorialType;
using enum GateType;

namespace {

constexpr UiText TOO_MANY_PICKS{1725};
constexpr UiText PICK_FOR_RECYCLING{1537};
constexpr UiText PICK_FOR_LEVEL_UP{3119};
constexpr UiText PICK_FOR_STAR_UP{3120};
constexpr UiText REALLY_RECYCLE_VALUABLE{1812};

struct ModeTexts {
    UiText title;
    UiText notice;
};

// By GateType.
constexpr ModeTexts MODE_TEXTS[] = {{UiText{1712}, UiText{1724}},
                                    {UiText{1551}, UiText{1825}},
                                    {UiText{3349}, PICK_FOR_RECYCLING},
                                    {UiText{1243}, UiText{3060}},
                                    {UiText{1011}, UiText{3048}}};

// The mode's number is the index, so the table must keep the order of GateType, and a new mode
// needs its own entry or the read goes past the end.
const ModeTexts& TextsOf(GateType mode) {
    return MODE_TEXTS[NumberOf(mode)];
}

void ShowShare(Label& count_label, Label& bar, Label& limit_label, int count, int limit) {
    SetText(&count_label, count);
    SetText(&limit_label, limit);
    UpdateColorCountLabelLess(count_label, count, limit, &bar);
}

}  // namespace

// NONE, and the contents that belong to a character's details, come out as NORMAL, which
// ShowContentsInPlace reads as "no mode asked for".
GateType TeamEditGatePanel::ModeOf(ContentsType content) {
    switch (content) {
        case ContentsType::CHAR_RECYCLE: return RECYCLE;
        case ContentsType::CHAR_STAR_UP: return STARUP;
        case ContentsType::CHAR_LV_UP: return LEVELUP;
        default: return NORMAL;
    }
}

std::string TeamEditGatePanel::GetPanelTitle() const {
    const GateType mode = m_choice.Mode();
    return TextsOf(mode == RECYCLE || mode == LEVELUP ? mode : NORMAL).title;
}

// Within a mode, back leads to the plain roster first; a second back closes the panel.
void TeamEditGatePanel::OnClickBack() {
    if (m_choice.Mode() == NORMAL) return Close();
    ChangeGateType(NORMAL);
}

bool TeamEditGatePanel::ShowContentsInPlace(ContentsType content) {
    const GateType mode = ModeOf(content);
    if (mode == NORMAL || mode == m_choice.Mode()) return true;
    // Back may be called just outside NORMAL, since in NORMAL it would close the panel. Passing
    // through NORMAL also matters when OpenMode refuses: going from LEVELUP to a recycling that is
    // not open yet, the player ends in the plain roster and not in LEVELUP.
    if (m_choice.Mode() != NORMAL) OnClickBack();
    OpenMode(mode);
    return true;
}

void TeamEditGatePanel::OpenMode(GateType mode) {
    if (mode == RECYCLE && !CheckContentOpenAndPopup(ContentsType::CHAR_RECYCLE)) return;
    ChangeGateType(mode);
}

void TeamEditGatePanel::ChangeGateType(GateType mode, bool to_first_row) {
    // Read before SetMode, which replaces the mode being left. Growth modes have their own order,
    // so both entering and leaving one lists the characters anew: NORMAL to LEVELUP does, NORMAL
    // to LOCK just refreshes. The row argument counts only in the second case.
    const bool is_sorted_anew = IsForGrowth(m_choice.Mode()) || IsForGrowth(mode);
    SetMode(mode);
    UpdateViewByType();
    is_sorted_anew ? ListOwned() : RefreshList(to_first_row);
    Start(*this, CoChangeGroups());
}

// Of two changes in a row, only the second has its manual.
Routine TeamEditGatePanel::CoChangeGroups() {
    const InputHold hold;
    // Remembered across the wait. When LEVELUP gives way to RECYCLE by way of NORMAL, the routine
    // begun for NORMAL finds RECYCLE afterwards and stays silent; without the comparison it would
    // ask for the recycling manual a second time.
    const GateType mode = m_choice.Mode();
    co_await PlayBasicTween({});
    if (mode == m_choice.Mode()) CheckAndPlayManual();
}

void TeamEditGatePanel::UpdateViewByType() const {
    const GateType mode = m_choice.Mode();
    // The top bar may not be there, for instance while the panel is still being set up.
    if (const auto bar = FindPanel<CommonTopBarPanel>()) bar->UpdatePanelTitle(std::string(TextsOf(mode).title));
    SetText(IsForGrowth(mode) ? m_growth_notice : m_notice, TextsOf(mode).notice);
    SetShown(m_notice, !IsForGrowth(mode));
    SetShown(m_growth_group, IsForGrowth(mode));

    for (Node* group : {m_mode_buttons, m_help}) SetShown(group, mode == NORMAL);
    for (Node* group : {m_recycle_group, m_bulk_recycle}) SetShown(group, mode == RECYCLE);
    SetShown(m_confirm, mode == LOCK || IsForGrowth(mode));
    SetShown(m_cancel, mode != NORMAL);

    // The mark by the button has three states: a lock while recycling is closed, "new" once it is
    // open but its tutorial is not done, and nothing after that.
    const bool can_recycle = CheckContentOpen(TutorialType::CHAR_RECYCLE);
    SetShown(m_condition, !can_recycle || !IsDone(TutorialType::CHAR_RECYCLE));
    m_condition_mark->SetSpriteName(can_recycle ? "new_mark" : "lock_mark");
    SetText(m_own_points, SetNumberAddComma(Player().wallet().charStone()));
    UpdatePickLabels();
}

void TeamEditGatePanel::UpdatePickLabels() const {
    const int picks = static_cast<int>(m_choice.Marked().size());
    // Both counters are filled whatever the mode, as UpdateViewByType decides which group can be
    // seen. Recycling counts against the whole list, growth against its fixed ten. The points are
    // summed just for recycling.
    ShowShare(*m_growth_picks, *m_growth_bar, *m_growth_limit, picks, TeamEditGateChoice::MOST_TO_GROW);
    ShowShare(*m_recycle_picks, *m_recycle_bar, *m_recycle_limit, picks, static_cast<int>(Listed().size()));
    if (m_choice.Mode() == RECYCLE) SetText(m_earned_points, m_choice.StarPoints());
}

void TeamEditGatePanel::CheckAndPlayManual() const {
    using enum GameData::HardCodingGuideQuest;
    const GateType mode = m_choice.Mode();
    if (mode == LEVELUP) Stories::Teach(TutorialType::CHAR_LV_UP, GQ_CHAR_LV_UP);
    if (mode == STARUP) Stories::Teach(TutorialType::CHAR_STAR_UP, GQ_CHAR_STAR_UP);
    if (mode == RECYCLE) Stories::Teach(TutorialType::CHAR_RECYCLE, GQ_CHAR_RECYCLE);
}

void TeamEditGatePanel::OnTap(const CharRef& character) {
    if (m_choice.Mode() == NORMAL) {
        Start(*this, CoShowTeamEdit(character));
    } else if (m_choice.Flip(*character)) {
        // Also reached for a character that the mode refuses, where the redraw changes nothing.
        // The message below is left for an eleventh pick in a growth mode.
        m_list->Redraw();
        UpdatePickLabels();
    } else {
        Dialog::Tell(TOO_MANY_PICKS);
    }
}

Routine TeamEditGatePanel::OnClick_btn_confirm() {
    if (m_choice.Mode() == LOCK) co_await CoSendLocks();
    // The mode is read again here: after locks have been sent it is NORMAL, and after a refusal it
    // is still LOCK, so neither case goes on to growth.
    if (IsForGrowth(m_choice.Mode())) HandPicksToGrowth();
}

// After a refusal the changes are still pending.
Routine TeamEditGatePanel::CoSendLocks() {
    // With no marks there is nothing to send, and confirming simply leaves the mode. The lists of
    // ids are built from the locks as they stand now, so each marked character goes into one of
    // them.
    if (!m_choice.Marked().empty()) {
        const auto answer = co_await Busy(ReqCharLock(m_choice.ToLock(), m_choice.ToUnlock()));
        if (!answer) co_return;
    }
    // The order is the same in both modes, so the list need not jump back to its first row.
    ChangeGateType(NORMAL, false);
}

void TeamEditGatePanel::HandPicksToGrowth() {
    const bool is_level = m_choice.Mode() == LEVELUP;
    // The mode stays when nothing is marked, so that the player can go on picking.
    if (m_choice.Marked().empty()) {
        Toast(is_level ? PICK_FOR_LEVEL_UP : PICK_FOR_STAR_UP);
        return;
    }
    const Growth::Gain gain = is_level ? Growth::Gain::LEVEL : Growth::Gain::GRADE;
    Growth::GrowEach(m_choice.Marked(), gain).Then(this, [this] {
        // Hidden meanwhile, it has left the mode already.
        if (IsShown()) ChangeGateType(NORMAL);
    });
}

Routine TeamEditGatePanel::OnClick_btn_confirm_star_point() {
    if (m_choice.Marked().empty()) {
        Dialog::Tell(PICK_FOR_RECYCLING);
        co_return;
    }
    // At least one listed character has to be left: of 20 listed, 19 may go, but not 20. Being
    // marked in full is met here, before the question about valuable ones.
    if (m_choice.Marked().size() >= Listed().size()) {
        Dialog::Warn(NOTICE_TITLE, ONE_MUST_STAY);
        co_return;
    }
    // The question is put if even one marked character has all its stars, an awakening, a rarity
    // above N, or an artifact or rune equipped. Otherwise recycling goes ahead without it.
    if (m_choice.HasValuable() && !co_await Dialog::AskGravely({}, REALLY_RECYCLE_VALUABLE)) co_return;
    Growth::RecycleCharacters(m_choice.Marked(), AfterRecycling());
}

// Works by rarity and ignores the marks, but ends in the same callback, which clears them.
void TeamEditGatePanel::OnClick_btn_recycle() {
    Growth::RecycleCharactersByRarity(AfterRecycling());
}

// The mode stays, with those who are left.
std::function<void()> TeamEditGatePanel::AfterRecycling() {
    return [self = Ref(this)] {
        // The callback can come after the panel has been destroyed or hidden. A hidden panel has
        // reset its choice in OnDisableProcess and lists its characters anew at its next showing.
        if (!self || !self->IsShown()) return;
        // A fresh choice in the same mode drops the ids of those who are gone. The list is
        // refilled before the view is updated, because the limit of the recycling counter is the
        // size of the list.
        self->m_choice = TeamEditGateChoice(self->m_choice.Mode());
        self->ListOwned();
        self->UpdateViewByType();
        self->PlayBasicTween({});
    };
}
