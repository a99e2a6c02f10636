/*
 * Lists the preset slots and either saves the edited party and new names into them or loads one
 * into the draft. A row reports selections and typed names to the panel, which holds the names in
 * m_arr_changed_name and redraws from there. Renaming therefore sends nothing by itself; the save
 * button writes the selected slot and the renamed ones to the server, one after another.
 */
#include "features/party/party_edit/party_preset_panel.h"

#include "base/record_json.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_summaries.h"
#include "net/account/blob_requests.h"
#include "net/lobby/lobby_requests.h"
#include "platform/controls/event_trigger.h"
#include "platform/controls/text_input.h"
#include "platform/input/hit_area.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiPartyPresetWdgt);
REGISTER_COMPONENT(PartyPresetPanel);

namespace {

constexpr UiText PRESET_IS_EMPTY{1186};
constexpr UiText SAVE_TITLE{1643};
constexpr UiText LOAD_TITLE{1645};
constexpr UiText UNNAMED_PRESET{1851};

PartyInfo& Preset(int slot) {
    return Player().parties.GetPartyInfo(PartyType::PRESET, slot);
}

}  // namespace

void SiPartyPresetWdgt::Init() {
    m_input->on_focus_lost.Add(this, &SiPartyPresetWdgt::TakeTypedName);
    m_input->GetNode().GetOrAdd<EventTrigger>()->on_click.Add(this, &SiPartyPresetWdgt::OnClick_btn_preset);
}

void SiPartyPresetWdgt::UpdateView(const PartyInfo& preset, const std::string& name, bool is_selected,
                                   bool can_rename) {
    // What is typed belongs to the preset that the row has shown so far.
    if (m_input->HasFocus() && preset.m_index != m_n_slot_index) m_input->Submit();
    // Must stay below the Submit: TakeTypedName reports under this index, so changing it first
    // would give the old row's text to the new preset.
    m_n_slot_index = preset.m_index;
    SetShown(m_selected, is_selected);
    SetShown(m_rename, can_rename);
    m_input->GetNode().Get<HitArea>()->SetEnabled(can_rename);
    // A redraw while the player types must not replace the unfinished text.
    if (!m_input->HasFocus()) ShowName(name);

    const std::vector<CharRef> members = preset.Members();
    ShowFirst(m_thumbs, members.size());
    for (size_t i = 0; i < members.size(); ++i) m_thumbs.at(i)->UpdateViewForChar(*members[i]);
    SetText(m_power, TotalPower(preset));
    SetText(m_speed, TotalSpeed(preset));
}

void SiPartyPresetWdgt::ShowName(const std::string& name) {
    // An unnamed preset gets a default text with its slot counted from 1, so slot 0 reads as 1.
    // Keeping that text in m_shown_name lets TakeTypedName recognise it as unchanged, and the
    // default is not reported as a name.
    m_shown_name = name.empty() ? UNNAMED_PRESET(m_n_slot_index + 1) : name;
    m_input->SetPlaceholder(m_shown_name);
    m_input->SetText(m_shown_name);
}

void SiPartyPresetWdgt::OnClick_btn_preset_name() {
    // Selecting comes first because it makes the panel redraw its list; the focus is then set on
    // the row as redrawn.
    on_select.Run(m_n_slot_index);
    m_input->Focus();
}

void SiPartyPresetWdgt::TakeTypedName() {
    const std::string name(Text::Trim(m_input->GetText()));
    // An unchanged or refused name puts the former text back, which also drops spaces typed around
    // it.
    if (name == m_shown_name || Dialog::RefusesSentence(name)) return m_input->SetText(m_shown_name);
    on_rename.Run(m_n_slot_index, name);
    ShowName(name);
}

void PartyPresetPanel::Init() {
    m_list->Initialize<SiPartyPresetWdgt>(
        [this](SiPartyPresetWdgt& row, int slot) {
            // The name comes from the pending names and not from the preset, so a rename survives
            // redraws before it is saved.
            row.UpdateView(Preset(slot), m_arr_changed_name.at(slot), slot == SelectedSlot(), m_mode == Mode::SAVE);
        },
        [this](SiPartyPresetWdgt& row) {
            row.on_select.Add(this, &PartyPresetPanel::OnSelectPreset);
            row.on_rename.Add(this, &PartyPresetPanel::OnRenamePreset);
        });
}

void PartyPresetPanel::UpdateView(std::shared_ptr<PartyDraft> draft, Mode mode) {
    m_draft = std::move(draft);
    // SelectedSlot picks its entry by the mode, and the row callback reads it too, so it is set
    // before the list is refreshed.
    m_mode = mode;
    SetText(m_title, mode == Mode::SAVE ? SAVE_TITLE : LOAD_TITLE);
    SetShown(m_save, mode == Mode::SAVE);
    SetShown(m_load, mode == Mode::LOAD);
    // Starts from the stored names, which discards renames left unsaved from an earlier opening.
    // The rows read this array, so it is filled before Refresh.
    for (int slot = 0; slot < Parties::PRESET_COUNT; ++slot) m_arr_changed_name[slot] = Preset(slot).m_name;
    m_list->Refresh(Parties::PRESET_COUNT);
    // The selected one comes into the middle, for "Save" replaces it.
    m_list->JumpToIndex(SelectedSlot() - m_list->viewMinItemCount() / 2);
}

void PartyPresetPanel::OnSelectPreset(int slot) {
    SelectedSlot() = slot;
    m_list->Redraw();
}

// A preset changes only once the server has it, so a failure leaves the rest to be saved again.
Routine PartyPresetPanel::OnClick_btn_save() {
    for (int slot = 0; slot < Parties::PRESET_COUNT; ++slot) {
        // The selected slot is always written, the others only when renamed. With slot 2 selected
        // and slot 5 renamed, slots 2 and 5 are sent, in that order.
        if (slot != SelectedSlot() && m_arr_changed_name[slot] == Preset(slot).m_name) continue;
        // Works on a copy, so the stored preset stays as it was if the request fails.
        PartyInfo wanted = Preset(slot);
        wanted.m_name = m_arr_changed_name[slot];
        if (slot == SelectedSlot()) wanted.CopyFrom(m_draft->mine);
        // Failure ends the save with the panel still open. Slots already written now match their
        // pending names, so another try skips them, except the selected one.
        if (!co_await Busy(ReqBlobWriteWithString(PresetKey(slot), ToJson(wanted.GetRemotePartyInfo())))) co_return;

        Preset(slot).m_name = wanted.m_name;
        Player().StoreParty(wanted);
        m_list->Redraw();
    }
    Close();
}

void PartyPresetPanel::OnClick_btn_confirm() {
    // An empty preset is refused before the draft is touched, and the panel stays open for another
    // choice.
    if (Preset(SelectedSlot()).GetPartyCharCount() == 0) {
        Toast(PRESET_IS_EMPTY);
        return;
    }
    m_draft->LoadPreset(SelectedSlot());
    Close(1);
}
