// What the lobby's buttons tell of their contents.
#pragma once

#include <optional>
#include <span>
#include <string>

#include "base/date_time.h"
#include "base/utility_time.h"
#include "data/enums.h"

namespace Lobby {

// The state of a content. A new one is open, and its tutorial has not been seen.
struct ContentsCondition {
    bool is_locked = false;
    bool is_new = false;
    // Something waits for the player there.
    bool has_red_dot = false;
};

// The condition of one content.
ContentsCondition ConditionOf(GameData::ContentsType content);
// That of a button which stands for several: it has their marks, and is never locked.
ContentsCondition ConditionOfGroup(std::span<const GameData::ContentsType> contents);
// The stage that opens a content; 0 when none has to.
int OpeningStageOf(GameData::ContentsType content);

// Whether the player has a defence party, but has not looked into the arena this week.
bool IsArenaWeekUnseen();
// Raises the mark of the daily quests when a meal is served and has not been collected.
void MarkServedMeal();

// How the event dungeons stand.
struct EventDungeonStatus {
    // One can be played, or still pays its rewards.
    bool is_open = false;
    // What is left of the running one that ends first.
    std::optional<TimeSpan> time_left;
};
EventDungeonStatus EventDungeonsNow();

// When the limited shop next has new offers. The hours are those of UTC, ascending.
DateTime NextLimitShopReset(DateTime now, std::span<const int> hours);

// The names of some weekdays, as in "Mon/Wed/Fri".
std::string GetEntranceDay(Week days);

}  // namespace Lobby
