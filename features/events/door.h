// What the other rooms may ask of quests, events, attendance and guides.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "platform/routine/job.h"
#include "protocol/common.h"

namespace GameData {
enum class EventSheetType : int32_t;
}
enum class BannerType : int32_t;

namespace Events {

// The four boards on which the player checks in.
enum class Board { DAILY, OPENING, EVENT, COMEBACK };

// Opens the screen of the daily, weekly and main quests.
void OpenQuests();
// Shows the guide quests as a pop-up, and ends when that is closed.
Job<int> ShowGuideQuests();
// Whether their list has been drawn while a tutorial played, which waits for that.
bool IsGuideListDrawn();
// Shows a board with the rewards that it has just paid, if any, and ends when it is closed.
Job<int> ShowAttendance(Board board, std::optional<std::vector<protos::Item>> rewards);

// Each shows its pop-up. The caller has seen to it that the event runs.
void OpenEventChoice();
void OpenEvents(BannerType type);
void OpenFestival(GameData::EventSheetType festival);
void OpenHotTime();
// The caller has fetched what was taken there.
void OpenEventShop(int schedule_id);
void OpenExchange(int schedule_id);

// Shows the book of characters, whose gains the caller has fetched; and the guide to the game.
void OpenBook();
void OpenGuide();
// The guide as a pop-up, on one of its major tabs.
void OpenGuideAt(int major_tab);
// Shows the quests of an event dungeon over its map.
void OpenDungeonQuests(int schedule_id);
// Shows the guild's weekly quests over its hall; the caller has fetched them. The pop-up keeps its own clock going.
void OpenGuildQuests();

}  // namespace Events
