// What the other rooms may ask of the guild.
#pragma once

#include <cstdint>

namespace GameData {
enum class ContentsType : int32_t;
}

namespace Guilds {

// Makes the hall of the player's guild the only entry of the history. The caller has fetched the guild.
void OpenHall();
// Shows the pop-up in which a guild is found or founded. The caller has fetched the recommendations.
void OpenList();
// Turns the hall to the tab of GUILD or GUILD_SHOP.
void ShowTabOf(GameData::ContentsType content);
// Has the hall, if there is one, show the player's guild points anew.
void UpdateGuildPoint();

}  // namespace Guilds
