// Which quests each list shows, and in which order.
#pragma once

#include <vector>

#include "features/events/quest_entry.h"
#include "state/progress/quests.h"

struct EventEntry;

namespace QuestLists {

// What is left to collect on a tab of the board, the collectable first. It also brings that tab's mark up to date.
std::vector<QuestEntry> OfBoard(Quests::Board board);
// The guide quests of a step, in their order.
std::vector<QuestEntry> OfGuideStep(int step);
// All quests of an event dungeon, and the guild's that are left this week; the collectable first.
std::vector<QuestEntry> OfEventDungeon(int schedule_id);
std::vector<QuestEntry> OfGuild();

// The missions of an event's group that have a record: the collectable first, the collected last.
std::vector<QuestEntry> OfMissions(int group_no);
// The steps of a level-up package that are still to collect, and then the collected ones.
std::vector<QuestEntry> OfLevelUpPackage(std::string_view product_id);

// How a row shows a mission or a festival's goal.
QuestEntry::State StateOf(const EventEntry& goal);
// Whether a daily quest is a meal whose two hours are not now.
bool IsOutOfHours(const GameData::JoQuestDailyRow& quest);

}  // namespace QuestLists
