// The lobby request: the player's whole state after a login and once a game day, and in between what changes by itself.
#pragma once

#include <string>

#include "net/request.h"

// Rebuilds the player's state, and ends when the running events are up to date too. The party presets follow a moment
// later. After a refusal the player is led to the login.
Request<> RequestLobby();

// Renews the clock, the mail counts, the guild and the hot times, and now and then takes a changed defence party along.
// Once the game day has turned it rebuilds all of the state. The player hears nothing of a refusal.
Request<> RequestLobbyQuick();

// The key of the blob that holds a party preset, as the JSON of its RemotePartyInfo.
std::string PresetKey(int preset_index);
