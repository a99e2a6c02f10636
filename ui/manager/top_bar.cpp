/*
 * Switches the plus buttons of the top bar off and on for dialogs over a shop; without a bar
 * nothing happens.
 */
#include "ui/manager/top_bar.h"

#include "ui/panel_type.h"
#include "ui/panels.h"

REGISTER_COMPONENT(TopBar);

namespace {

void TogglePlusButtons(bool on) {
    if (TopBar* bar = FindPanel(GAME_PANEL_TYPE::COMMON_TOP_BAR).As<TopBar>()) bar->TogglePlusBtn(on);
}

}  // namespace

// Looks one below the top, so the dialog must have been pushed already.
bool KeepWalletOverShop() {
    const GAME_PANEL_TYPE below = PreviousPanelType();
    const bool is_over_shop = below == GAME_PANEL_TYPE::SHOP || below == GAME_PANEL_TYPE::LIMIT_SHOP;
    if (is_over_shop) TogglePlusButtons(false);
    return is_over_shop;
}

void ReturnPlusButtons() {
    TogglePlusButtons(true);
}
