// The arena: the player's standing, the defence party, matches and their reports, rankings and replays.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "net/request.h"
#include "protocol/arena.h"

// Last week's reward, as it is shown. It is applied already.
struct ArenaRankRewardItems {
    std::vector<protos::Item> from_event;
    std::vector<protos::Item> from_normal;
};

// Fetches the whole standing, and makes the server's defence party the player's.
Request<> ReqArenaInfo();
// Fetches rank, score and the two counts of battles.
Request<> ReqArenaStatistics();
// Collects last week's reward.
Request<ArenaRankRewardItems> ReqArenaRankReward();

// Uploads the defence party. An empty one is logged, and counts as done.
Request<> ReqArenaDefPartyRefresh();

// Spends a ticket on an opponent; the arena's match record and the enemy party then tell of it.
// ARENA_NO_OPPONENT_FOUND means "ask again".
Request<> ReqArenaMatch();
// Reports the battle of the attack party that was computed from the match's seed.
Request<> ReqArenaBattleExit(int n_random_seed, bool b_is_win, protos::BattleSummary summary);

// Fetches the player's attacks, or those on the defence party.
Request<> ReqArenaHistory(bool b_is_atk_history);
// Fetches the replay of one of them. ARENA_NO_REPLAY marks that battle as having none.
Request<protos::ArenaReplayResponse> ReqArenaReplay(bool b_is_atk_history, const std::string& str_replay_id);

// Fetches the week's ranking, unless the last one is still fresh.
Request<> ReqArenaLeaderBoard();
// Fetches a ranked player's defence party; of the best hundred, with its runes.
Request<protos::ArenaOtherUserInfoResponse> ReqArenaUserDefenceParty(int64_t user_id, int rank);
// Fetches which characters were used most.
Request<> ReqArenaMostUsedChar();
