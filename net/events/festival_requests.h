// The goals of events: their missions, their festival, and the festival of new players.
#pragma once

#include "net/request.h"
#include "protocol/deltas.h"

// The server counts an event's festival and its missions alike; the client keeps them apart.
enum class EventGoals { Festival, Missions };

// Fetches the progress in all enabled events of that kind, unless none of them runs.
Request<> ReqFestivalAndMissionInfo(EventGoals goals);
// Collects the reward of one goal, and answers it.
Request<protos::InventoryDelta> ReqFestivalAndMissionReward(EventGoals goals, int schedule_id, int goal_id);
// Collects the festival's reward for points.
Request<> ReqFestivalPointReward(int schedule_id);

// The same three for the festival of new players.
Request<> ReqOpenFestivalInfo();
Request<protos::InventoryDelta> ReqOpenFestivalComplete(int goal_id);
Request<> ReqOpenFestivalPointReward();
