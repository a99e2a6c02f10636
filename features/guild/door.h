// What the other rooms may ask of the guild.
#pragma once

namespace Guilds {

// Makes the hall of the player's guild the only entry of the history. The caller has fetched the guild.
void OpenHall();
// Shows the pop-up in which a guild is found or founded. The caller has fetched the recommendations.
void OpenList();

}  // namespace Guilds
