// How each destination is entered: what is checked and fetched first, and whose door is opened then.
#pragma once

#include "data/enums.h"
#include "net/request.h"
#include "platform/routine/routine.h"

namespace GameData {
enum class EventSheetType : int32_t;
}
enum class BannerType : int32_t;

namespace Lobby {

// The rows of the routing table. Each gets the content that is asked for, and none belongs to a panel.
Routine OpenNormalDungeon(GameData::ContentsType content);
Routine OpenTeamEdit(GameData::ContentsType content);
Routine OpenExplore(GameData::ContentsType content);
Routine OpenCharGacha(GameData::ContentsType content);
Routine OpenArtiGacha(GameData::ContentsType content);
Routine OpenPact(GameData::ContentsType content);
Routine OpenInventory(GameData::ContentsType content);
Routine OpenShop(GameData::ContentsType content);
Routine OpenLimitShop(GameData::ContentsType content);
Routine OpenStory(GameData::ContentsType content);
Routine OpenBook(GameData::ContentsType content);
Routine OpenArena(GameData::ContentsType content);
Routine OpenRaid(GameData::ContentsType content);
Routine OpenCrusade(GameData::ContentsType content);
Routine OpenRuneDungeon(GameData::ContentsType content);
Routine OpenGuild(GameData::ContentsType content);
Routine OpenEventDungeon(GameData::ContentsType content);
Routine OpenBattlePopup(GameData::ContentsType content);

// Brings what is known of the arena up to date, behind a loading screen if a request is needed.
Request<> CallArenaInfo();

// What only the lobby's buttons and banners lead to. An event that is over says so.
void OpenFestival(GameData::EventSheetType festival);
void PushEventPanel(BannerType type);
// Says that an event has ended, and then takes it off the lobby.
void TellEventEnded();

// Whether one more character would fit. If not, the player is told.
bool HasRoomForCharacter();

}  // namespace Lobby
