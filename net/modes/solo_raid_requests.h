// The solo raid. Entering and reporting are refused with SOLORAID_NOT_NOW between two seasons.
#pragma once

#include <cstdint>
#include <vector>

#include "net/request.h"
#include "protocol/battle_summary.h"
#include "protocol/deltas.h"

// Fetches the standing in the season that the raid's record names.
Request<> ReqSoloRaidInfo();
// Fetches the ranking, unless a fight has been reported and the last one is still fresh.
Request<> ReqSoloRaidLeaderBoard();
// Enters with the raid party, and keeps the fight's seed.
Request<> ReqSoloRaidEnter();
// Reports a fight, won or lost, if its damage is above the season's best. Answers with the reward, if there is one.
// The summary is that of the player's side.
Request<Optional<protos::InventoryDelta>> ReqSoloRaidExit(int64_t n_damage, int n_random_seed, bool b_is_win,
                                                          protos::BattleSummary summary);
// Spends an entry on a buff against the present boss level. Answers with the items that come with it.
Request<std::vector<protos::Item>> ReqSoloRaidBuff();
