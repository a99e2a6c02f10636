/*
 * Opens the guild's screens and passes updates to the hall, so that callers need not know its
 * panels. Updates do nothing while no hall is found.
 */
#include "features/guild/door.h"

#include "features/guild/guild_create_panel.h"
#include "features/guild/guild_panel.h"
#include "ui/screen.h"

namespace Guilds {

void OpenHall() {
    ShowPanel<GuildPanel>(As::ONLY_SCREEN);
}

void OpenList() {
    ShowPopUp<GuildCreatePanel>();
}

void ShowTabOf(GameData::ContentsType content) {
    const bool is_shop = content == GameData::ContentsType::GUILD_SHOP;
    // Every content but the shop leads to the main tab.
    if (const Ref<GuildPanel> hall = FindPanel<GuildPanel>())
        hall->CallTabToggle(is_shop ? GuildPanel::SHOP : GuildPanel::MAIN);
}

void UpdateGuildPoint() {
    if (const Ref<GuildPanel> hall = FindPanel<GuildPanel>()) hall->UpdateGuildPoint();
}

}  // namespace Guilds
