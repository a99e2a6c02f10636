// What the client could work out by itself, and learns from the server's replies instead.
#pragma once

#include "state/events/event_missions.h"
#include "state/events/festivals.h"
#include "state/modes/solo_raid.h"

// Writes the player, with the present raid party, into a ranking and sorts it. In a full one the last row gives way.
void CompareRank(int64_t best_score, int boss_level, int rank, std::vector<SoloRaid::Rank>& ranking);
// Marks the missions that one count has reached.
void UpdateMissionState(EventMissions& missions, const EventMissions::EventMission& progress);
// Marks the festival's goals that a count has reached.
void UpdateFestivalState(Festival& festival, protos::EventClearTermID event_id, int64_t count);
