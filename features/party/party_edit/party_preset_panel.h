// The player's ten named parties.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "state/party/parties.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class PartyDraft;
class TextInput;
class ThumbBasicWdgt;
class UICustomWrap;

// One preset: its name, its members and their strength.
class SiPartyPresetWdgt : public AssistantWidget {
public:
    COMPONENT(SiPartyPresetWdgt, AssistantWidget);

    void UpdateView(const PartyInfo& preset, const std::string& name, bool is_selected, bool can_rename);

    // Each with the slot.
    HandlerList<int> on_select;
    HandlerList<int, const std::string&> on_rename;

private:
    void Init() override;
    void ShowName(const std::string& name);
    void TakeTypedName();

    HANDLER(OnClick_btn_preset)() { on_select.Run(m_n_slot_index); }
    HANDLER(OnClick_btn_preset_name)();

    Ref<TextInput> NODE(m_input, "lbl_preset_name");
    Ref<Node> NODE(m_rename, "btn_preset_name");
    Ref<Node> NODE(m_selected, "spr_selected");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "dummy_char_*");
    Ref<Label> NODE(m_power, "lbl_combat_power");
    Ref<Label> NODE(m_speed, "lbl_combat_speed");
    int m_n_slot_index = 0;
    // What the input shows while nobody types.
    std::string m_shown_name;
};

// Saves the edited party as a preset and renames presets, or loads one into it. It closes with 1 when it has changed
// the draft. Each mode keeps its own selected slot.
class PartyPresetPanel : public AssistantPanel {
public:
    COMPONENT(PartyPresetPanel, AssistantPanel);

    enum class Mode { SAVE, LOAD };

    void UpdateView(std::shared_ptr<PartyDraft> draft, Mode mode);

private:
    void Init() override;
    void OnDisableProcess() override { m_draft.reset(); }
    void OnSelectPreset(int slot);
    void OnRenamePreset(int slot, const std::string& name) { m_arr_changed_name.at(slot) = name; }
    int& SelectedSlot() { return m_selected_slots[static_cast<size_t>(m_mode)]; }

    CO_HANDLER(OnClick_btn_save)();
    HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    Ref<UICustomWrap> NODE(m_list, "scv_party_preset/grid");
    Ref<Label> NODE(m_title, "lbl_title");
    Ref<Node> NODE(m_save, "btn_save");
    Ref<Node> NODE(m_load, "btn_confirm");

    std::shared_ptr<PartyDraft> m_draft;
    Mode m_mode = Mode::SAVE;
    std::array<int, 2> m_selected_slots{};
    // A name that is not the preset's own is still to be written.
    std::array<std::string, Parties::PRESET_COUNT> m_arr_changed_name;
};
