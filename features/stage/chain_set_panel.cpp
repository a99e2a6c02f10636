/*
 * Lets the player choose the length and the options of a chain, then starts it from the party
 * editor. UpdateView loads the mode's stored options into the toggles through Offer;
 * OnClick_btn_start reads them back through ShownOptions, stores them and reserves the chain. The
 * level and rune boxes each have two further choices, which ShowChoices keeps in step with their
 * box. UpdateView has to come first, as m_mode is null until then.
 */
#include "features/stage/chain_set_panel.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "data/local_game_data.h"
#include "features/common/level_cap.h"
#include "features/party/door.h"
#include "platform/input/hit_area.h"
#include "state/local_save_data.h"
#include "state/party/party_info.h"
#include "ui/color_preset.h"
#include "ui/count_chooser.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ChainSetPanel);

namespace {

constexpr UiText PARTY_IS_AT_MAX_LEVEL{2779};
constexpr float NOTICE_DELAY = 0.3f;

bool CheckPartyLevelMax() {
    const PartyInfo* party = Party::EditedParty();
    const auto is_at_max = [](const CharRef& member) { return IsAtMaxLevel(*member); };
    // The count is checked because all_of is true for an empty range, and an empty party would
    // pass as fully grown.
    return party && party->GetPartyCharCount() > 0 && std::ranges::all_of(party->Members(), is_at_max);
}

void SetUsable(const Toggle& toggle, bool usable) {
    const Node& node = toggle.GetNode();
    node.Get<HitArea>()->SetEnabled(usable);
    for (const std::string_view part : {"spr_box", "lbl_text"}) {
        node.FindChild(part)->Get<Widget>()->SetColor(usable ? ColorPreset::white : ColorPreset::gray);
    }
}

}  // namespace

void ChainSetPanel::UpdateView(const BattleMode* mode, int max_count) {
    using enum ChainOption;
    const ChainBattleState* stored = LocalData().GetSavedChainState(mode->type);
    // Thrown before anything is changed. The start relies on this check when it uses the stored
    // state without testing it.
    if (!stored) throw std::invalid_argument(Text::Fill("A battle of the type {0} can't be chained", mode->type));
    m_mode = mode;
    m_count->Open(max_count, max_count);
    Offer(DEFEAT, true, stored->hasOption(LOOSE_BATTLE));
    Offer(LEVEL, mode->is_stage, stored->hasOption(MAX_LV_ONE | MAX_LV_ALL));
    Offer(RUNE, mode->drops_runes, stored->hasOption(RUNE_RECYCLE_R | RUNE_RECYCLE_SR));
    // Both enums have a VIBRATION. The bare name would mean the option here, since the using
    // declaration is in the nearer scope.
    Offer(Box::VIBRATION, true, stored->hasOption(ChainOption::VIBRATION));
    m_b_party_lv_max = mode->is_stage && CheckPartyLevelMax();
}

void ChainSetPanel::OnEnableProcess() {
    // With the box off the notice waits, and OnToggle_rdb_check_ gives it once the box is ticked.
    if (m_b_party_lv_max && m_boxes[LEVEL]->IsOn()) Start(*this, CoTellOfMaxLevel());
}

void ChainSetPanel::Offer(Box box, bool is_offered, bool is_on) {
    SetUsable(*m_boxes[box], is_offered);
    // A stored option that the mode doesn't offer shows as off. The box is set before ShowChoices,
    // which reads it.
    m_boxes[box]->SetSilently(is_offered && is_on);
    ShowChoices(box);
}

void ChainSetPanel::ShowChoices(Box box) {
    if (box != LEVEL && box != RUNE) return;
    const auto choices = box == LEVEL ? std::array{m_one, m_all} : std::array{m_r, m_sr};
    for (int i = 0; i < std::ssize(choices); ++i) {
        SetUsable(*choices[i], m_boxes[box]->IsOn());
        // With the level box on and 1 picked last, m_all is lit. With the box off neither is, but
        // the pick is kept for the next time it is ticked.
        choices[i]->SetSilently(m_boxes[box]->IsOn() && i == m_last_picked[box]);
    }
}

// What it doesn't offer stays as it is stored.
ChainOption ChainSetPanel::ShownOptions() const {
    using enum ChainOption;
    // The level and rune boxes themselves are missing here because their choices speak for them:
    // with a box off, both of its choices are off.
    const std::pair<Ref<Toggle>, ChainOption> offered[] = {
        {m_boxes[DEFEAT], LOOSE_BATTLE}, {m_one, MAX_LV_ONE},     {m_all, MAX_LV_ALL},
        {m_r, RUNE_RECYCLE_R},           {m_sr, RUNE_RECYCLE_SR}, {m_boxes[Box::VIBRATION], ChainOption::VIBRATION}};
    ChainOption options = LocalData().GetSavedChainState(m_mode->type)->m_options &
                          (INVEN_FULL | ENTRANCE_TIME | MAX_COUNT | ENERGY_SAVE);
    for (const auto& [toggle, option] : offered) options |= toggle->IsOn() ? option : NONE;
    return options;
}

void ChainSetPanel::TellOfMaxLevel() {
    // The flag is cleared as it is read, so the notice comes once for each UpdateView, whether the
    // delay or the toggle gets there first.
    if (std::exchange(m_b_party_lv_max, false)) Dialog::Tell(PARTY_IS_AT_MAX_LEVEL);
}

Routine ChainSetPanel::CoTellOfMaxLevel() {
    const InputHold hold;
    co_await Wait::Seconds(NOTICE_DELAY);
    TellOfMaxLevel();
}

void ChainSetPanel::OnToggle_rdb_check_(int box, bool on) {
    ShowChoices(static_cast<Box>(box));
    if (box == LEVEL && on) TellOfMaxLevel();
}

void ChainSetPanel::Pick(Box box, int choice, bool on) {
    // A choice that goes off is passed over, or it would be noted as the one picked last.
    if (on) m_last_picked[box] = choice;
}

void ChainSetPanel::OnClick_btn_start() {
    const ChainOption options = ShownOptions();
    LocalData().GetSavedChainState(m_mode->type)->m_options = options;
    LocalData().Save();
    ChainBattle& chain = BattleMgr::inst()->chainBattle;
    // The chain is reserved and active before the editor's start is pressed, so that the battle
    // begins as part of it.
    chain.Reserve(*m_mode, m_count->Count(), options);
    chain.active = true;
    Close();
    Party::PressStart();
}
