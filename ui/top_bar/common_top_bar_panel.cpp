/*
 * Draws the wallet, the stamina and the title from the player's state. Hooks redraw them when a
 * currency, the stamina or the level changes, and a timer that runs while the bar is enabled
 * redraws the stamina, except in a tutorial. UpdateGroup asks a panel for its title and for the
 * parts it wants hidden. Holding an amount opens the shared tooltip, and m_shows_stamina_tooltip
 * marks the one case in which its text must keep up until the release.
 */
#include "ui/top_bar/common_top_bar_panel.h"

#include "data/local_game_data.h"
#include "platform/tween/node_tween.h"
#include "state/game_states.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "ui/hooks.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/tooltip.h"
#include "ui/top_bar/guide_quest_pane.h"
#include "ui/top_bar/wealth_text.h"

REGISTER_COMPONENT(CommonTopBarPanel);

namespace {

constexpr UiText NEXT_POINT{1517};
constexpr UiText STAMINA_RULE{1519};
constexpr UiText OWNED{2524};

// The well in which an amount stands.
Node& SlotOf(const Label& amount) {
    return *amount.GetNode().Parent();
}

// Gives the amount in full, where the bar itself shows what ChooseConvertWealth makes of it.
void ShowGoodsTooltip(const Label& slot_label, int64_t amount) {
    ShowTooltipOnlyMsg(SlotOf(slot_label), Text::Fill("{0} {1:N0}", OWNED(), amount));
}

std::string GetStaminaTooltipMsg() {
    const Own::Stamina& stamina = Player().stamina();
    // Full stamina has no next point to wait for and shows 00:00; 125 seconds left show as 02:05.
    const int seconds = stamina.IsFull() ? 0 : stamina.m_n_left_time;
    return Text::Fill("{0} : {1:N0}/{2:N0}\n{3} : {4:D2}:{5:D2}\n{6}", OWNED(), stamina.value(), stamina.m_n_soft_limit,
                      NEXT_POINT(), seconds / 60, seconds % 60, STAMINA_RULE());
}

void TogglePlusButtons(bool on) {
    if (const auto bar = FindPanel<CommonTopBarPanel>()) bar->TogglePlusBtn(on);
}

}  // namespace

void CommonTopBarPanel::Init() {
    m_b_dont_use_in_hideallpanels = true;
    ResetTween(false);
    UpdateGachaStone(m_is_summon_stone);
    // Whichever currency changed, the whole wallet is drawn anew.
    StateHooks::on_currency_changed.Add(this, [this](GameData::ItemCategory) { UpdateWallet(); });
    StateHooks::on_stamina_changed.Add(this, &CommonTopBarPanel::UpdateStaminaGuage);
    StateHooks::on_level_changed.Add(this, &CommonTopBarPanel::UpdateStaminaGuage);
}

// A tutorial shows the stamina as it was.
void CommonTopBarPanel::OnEnableProcess() {
    if (!GameStates::Get().IsTutorialPlaying()) m_stamina_timer.Start();
}

void CommonTopBarPanel::OnDisableProcess() {
    // A button hidden during a hold sends no release, so the mark is cleared here. Left set, it
    // would let the stamina text overwrite a later tooltip.
    m_shows_stamina_tooltip = false;
    m_stamina_timer.Stop();
}

void CommonTopBarPanel::UpdateGroup(GAME_PANEL_TYPE kind, bool b_disable_tween) {
    // If no such panel is found, the title is empty and both the back button and the assets are
    // shown.
    const Ref<AssistantPanel> panel = FindPanel(kind);
    if (b_disable_tween) ResetTween(false);
    UpdatePanelTitle(panel ? panel->GetPanelTitle() : "");
    ToggleBackBtn(!panel || !panel->HidesBackButton());
    ToggleAssetGroup(!panel || !panel->HidesAssets());
}

void CommonTopBarPanel::ToggleBackBtn(bool on) {
    SetShown(m_back, on);
}

void CommonTopBarPanel::ToggleAssetGroup(bool on) {
    SetShown(m_assets, on);
    // The guide's buttons depend on which panel is on top, so they are judged again when they come
    // back into sight.
    if (on) m_guide->UpdateGuideQuestBtn();
}

void CommonTopBarPanel::TogglePlusBtn(bool on) {
    SetShown(m_plus_diamonds, on);
    SetShown(m_plus_stamina, on);
}

void CommonTopBarPanel::Refresh() {
    UpdateWallet();
    UpdateStaminaGuage();
    UpdateGuideQuest();
}

void CommonTopBarPanel::UpdateGuideQuest() {
    m_guide->UpdateGuideQuest();
}

void CommonTopBarPanel::UpdateGachaStone(bool b_summon_stone) {
    m_is_summon_stone = b_summon_stone;
    // The two kinds of stones exclude each other. Hiding the parent of the amount takes the whole
    // well away.
    SlotOf(*m_summon_stones).SetActive(b_summon_stone);
    SlotOf(*m_char_stones).SetActive(!b_summon_stone);
}

void CommonTopBarPanel::UpdateWallet() {
    const Own::Wallet& wallet = Player().wallet();
    SetText(m_gold, ChooseConvertWealth(wallet.gold()));
    SetText(m_diamonds, ChooseConvertWealth(wallet.diamondTotal()));
    SetText(m_summon_stones, ChooseConvertWealth(wallet.gcharTotal()));
    SetText(m_char_stones, ChooseConvertWealth(wallet.charStone()));
}

void CommonTopBarPanel::UpdateStaminaGuage() {
    SetText(m_stamina, Player().stamina().value());
    SetText(m_stamina_limit, Text::Fill("/{0}", Player().stamina().m_n_soft_limit));
    // UpdateTooltipOnlyMsg rewrites whatever tooltip is up, so it may be called only while that is
    // the stamina's.
    if (m_shows_stamina_tooltip) UpdateTooltipOnlyMsg(GetStaminaTooltipMsg());
}

void CommonTopBarPanel::ResetTween(bool b_forward) {
    // Forward tweens begin at the start and backward ones at the end, so `false` leaves both parts
    // at their end.
    for (const Ref<PositionTween> tween : {m_assets, m_back}) b_forward ? tween->StopAtStart() : tween->StopAtEnd();
}

// A part that is hidden can't move, and is put at its goal. The action follows the first that does.
void CommonTopBarPanel::PlayTween(bool b_forward, std::function<void()> act_on_after, bool b_immediately) {
    for (const Ref<PositionTween> tween : {m_assets, m_back}) {
        // Drops the action of an earlier play, which would otherwise run when this one finishes.
        tween->on_finished.Clear();
        if (b_immediately || !tween->GetNode().IsActive()) {
            b_forward ? tween->StopAtEnd() : tween->StopAtStart();
            continue;
        }
        // The exchange empties the action as it hands it over, so the second part can't take it
        // again and it runs once.
        if (act_on_after) tween->on_finished.AddOnce(this, std::exchange(act_on_after, nullptr));
        tween->Replay(b_forward);
    }
    // Still set only if neither part could move, in which case it runs now. With b_immediately the
    // action is not called at all.
    if (act_on_after && !b_immediately) act_on_after();
}

void CommonTopBarPanel::OnClick_btn_back() {
    // What going back means is left to the panel on top.
    if (const Ref<AssistantPanel> panel = FindPanel(CurrentPanelType())) panel->OnClickBack();
}

void CommonTopBarPanel::OnClick_btn_plus_cash() {
    UiHooks::open_shop(GameData::ShopType::SHOP_CASH);
}

void CommonTopBarPanel::OnClick_btn_plus_stamina() {
    UiHooks::open_shop(GameData::ShopType::SHOP_DIAMOND);
}

void CommonTopBarPanel::OnHoldPress_hdb_info_gold() {
    ShowGoodsTooltip(*m_gold, Player().wallet().gold());
}

void CommonTopBarPanel::OnHoldPress_hdb_info_cash() {
    ShowGoodsTooltip(*m_diamonds, Player().wallet().diamondTotal());
}

void CommonTopBarPanel::OnHoldPress_hdb_info_dgacha_char() {
    ShowGoodsTooltip(*m_summon_stones, Player().wallet().gcharTotal());
}

void CommonTopBarPanel::OnHoldPress_hdb_info_dgacha_arti() {
    ShowGoodsTooltip(*m_char_stones, Player().wallet().charStone());
}

void CommonTopBarPanel::OnHoldPress_hdb_info_stamina() {
    ShowTooltipOnlyMsg(SlotOf(*m_stamina), GetStaminaTooltipMsg());
    // From here on each update of the stamina words the tooltip anew, so the time left counts down
    // under the finger.
    m_shows_stamina_tooltip = true;
}

void CommonTopBarPanel::EndTooltip() {
    m_shows_stamina_tooltip = false;
    HideTooltip();
}

bool KeepWalletOverShop() {
    // The dialog is on top already, so the shop is looked for one below it.
    const GAME_PANEL_TYPE below = PreviousPanelType();
    const bool is_over_shop = below == GAME_PANEL_TYPE::SHOP || below == GAME_PANEL_TYPE::LIMIT_SHOP;
    if (is_over_shop) TogglePlusButtons(false);
    return is_over_shop;
}

void ReturnPlusButtons() {
    TogglePlusButtons(true);
}
