// The steps of the full lobby reply that concern the account, what it owns, its parties and its stages.
#pragma once

#include "protocol/lobby.h"

// Name, level, room, portrait, registration, and whether a change of name is free.
void FillProfile(const protos::LobbyResponse& reply);
// Its limit follows from the level.
void FillStamina(const protos::LobbyResponse& reply);
void FillWallet(const protos::LobbyResponse& reply);

// The three replace what the cache file held. The last also takes over the revision.
void RebuildSkins(const protos::LobbyResponse& reply);
void RebuildCharacters(const protos::LobbyResponse& reply);
void RebuildInventory(const protos::LobbyResponse& reply);
// Sorts the skins in the characters' rows, and puts on those that are worn.
void PutOnSkins(const protos::LobbyResponse& reply);
void RefreshCharacterStats();

// Builds the parties that this device has saved.
void RestoreParties();
// Asks for the presets, and doesn't wait for them.
void FetchPresets();

void FillLastStage(const protos::LobbyResponse& reply);
// Lets the opening event's dungeon begin on the day of the registration.
void DateOpeningDungeon();
// The quests and points of the event dungeons.
void FillRsdEventDungeonInfo(const protos::LobbyResponse& reply);

// Reserves the daily reminders of the meals, STAMINA_ONE to STAMINA_FOUR, or cancels them if the player wants none. For
// those that fall in the device's night there is an option of its own.
void ReserveMealReminders();
