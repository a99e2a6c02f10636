// Which event dungeons the player may choose from. All goes by the dates of game days.
#pragma once

#include <vector>

#include "data/tables/chapter_tables.h"

// Where a listed event stands. Only the event that comes with a new account is ever locked.
enum class EventPhase { LOCKED, BATTLES, REWARDS, OVER };

// The events that have begun and whose rewards can still be collected: the opening event first, then by their starts.
std::vector<GameData::JoChapterScheduleRow> ListEventChapters(const std::vector<GameData::JoChapterScheduleRow>& all,
                                                              DateTime game_now);
EventPhase PhaseOf(const GameData::JoChapterScheduleRow& schedule, DateTime game_now);
// When its present phase ends, in game time.
DateTime EndOfPhase(const GameData::JoChapterScheduleRow& schedule, DateTime game_now);
