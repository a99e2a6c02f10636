// The arena: fighting other players' defence parties, the standing, rewards, rankings and replays.

#pragma once

#include "protocol/battle_summary.h"
#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/guild_records.h"
#include "protocol/party.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Stores the defence party.
struct ArenaDefenseRequest {
    MESSAGE(ArenaDefenseRequest);
    POSTED_TO("api/arena/defense", ArenaDefenseResponse);
    Optional<ArenaParty> FIELD(party, 1);
};

// The reply: whether it was stored.
struct ArenaDefenseResponse {
    MESSAGE(ArenaDefenseResponse);
    ResultCode FIELD(result, 1);
};

// Asks for an opponent.
struct ArenaMatchRequest {
    MESSAGE(ArenaMatchRequest);
    POSTED_TO("api/arena/match", ArenaMatchResponse);
};

// The reply: the opponent and the seed, or ARENA_NO_OPPONENT_FOUND for "ask again".
struct ArenaMatchResponse {
    MESSAGE(ArenaMatchResponse);
    ResultCode FIELD(result, 1);
    Optional<Stamina> FIELD(ticket, 2);
    Optional<ArenaUser> FIELD(opponent, 3);
    int FIELD(score, 4);
    int FIELD(rand_seed, 5);
    Optional<QuestDelta> FIELD(quest, 6);
    Optional<EventMissionDelta> FIELD(event_mission, 7);
    Optional<GuildQuestDelta> FIELD(guild_quest, 8);
};

// Reports the battle, with the seed of the match.
struct ArenaExitRequest {
    MESSAGE(ArenaExitRequest);
    POSTED_TO("api/arena/exit", ArenaExitResponse);
    int FIELD(rand_seed, 1);
    Optional<ArenaParty> FIELD(party, 2);
    bool FIELD(win, 3);
    Optional<BattleSummary> FIELD(summary, 4);
};

// The reply: the new standing and the rewards.
struct ArenaExitResponse {
    MESSAGE(ArenaExitResponse);
    ResultCode FIELD(result, 1);
    int FIELD(rank, 2);
    int FIELD(score, 3);
    int FIELD(point, 4);  // the balance
    int FIELD(cumulative_score, 5);
    std::string FIELD(replay_id, 6);
    bool FIELD(hot_timed, 7);
    Optional<EventMissionDelta> FIELD(event_mission, 8);
    Optional<QuestDelta> FIELD(quest, 9);
    Optional<InventoryDelta> FIELD(drops, 10);
};

// A match in progress. No message carries it.
struct ArenaPlaying {
    // The player who was matched.
    struct ArenaOpponent {
        MESSAGE(ArenaOpponent);
        Optional<ArenaUser> FIELD(user, 1);
        int FIELD(BestBattlePower, 2);
        std::string FIELD(NID, 3);
    };

    // The bot that was matched.
    struct ArenaBot {
        MESSAGE(ArenaBot);
        int FIELD(ID, 1);
        std::string FIELD(Nickname, 2);
    };

    MESSAGE(ArenaPlaying);
    Optional<Timestamp> FIELD(MatchAt, 1);
    Optional<ArenaOpponent> FIELD(Opponent, 2);
    Optional<ArenaBot> FIELD(Bot, 3);
    int FIELD(RandSeed, 4);
    int FIELD(Rank, 5);
    int FIELD(Score, 6);
};

// Asks for the player's whole standing.
struct ArenaInfoRequest {
    MESSAGE(ArenaInfoRequest);
    POSTED_TO("api/arena/info", ArenaInfoResponse);
};

// The reply: the standing.
struct ArenaInfoResponse {
    // How a period ended. With neither rank nor score there is nothing to collect.
    struct RankReward {
        MESSAGE(RankReward);
        int FIELD(rank, 1);
        int FIELD(score, 2);
        bool FIELD(collected, 3);
    };

    // Battles won and lost.
    struct Statistics {
        MESSAGE(Statistics);
        int FIELD(win, 1);
        int FIELD(lose, 2);
    };

    MESSAGE(ArenaInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(info_at, 2);
    Optional<ArenaParty> FIELD(defense_party, 3);
    int FIELD(rank, 4);  // 0 for none
    int FIELD(score, 5);
    int FIELD(cumulative_score, 6);
    int FIELD(arena_point, 7);
    Optional<Stamina> FIELD(ticket, 8);
    int FIELD(cumulative_score_rewarded, 9);
    Optional<RankReward> FIELD(yesterday_reward, 10);
    Optional<RankReward> FIELD(last_week_reward, 11);
    Optional<Statistics> FIELD(offense_statistics, 12);
    Optional<Statistics> FIELD(defense_statistics, 13);
};

// Asks for the part of the standing that moves during a week.
struct ArenaStatisticsRequest {
    MESSAGE(ArenaStatisticsRequest);
    POSTED_TO("api/arena/info/stat", ArenaStatisticsResponse);
};

// The reply: rank, score and both records.
struct ArenaStatisticsResponse {
    MESSAGE(ArenaStatisticsResponse);
    ResultCode FIELD(result, 1);
    Optional<ArenaInfoResponse::Statistics> FIELD(offense_statistics, 2);
    Optional<ArenaInfoResponse::Statistics> FIELD(defense_statistics, 3);
    int FIELD(rank, 4);
    int FIELD(score, 5);
};

// Asks about another player.
struct ArenaOtherUserInfoRequest {
    MESSAGE(ArenaOtherUserInfoRequest);
    POSTED_TO("api/arena/info/other", ArenaOtherUserInfoResponse);
    int64_t FIELD(user_id, 1);
    bool FIELD(include_rune, 2);
};

// The reply: that player's defence party and guild.
struct ArenaOtherUserInfoResponse {
    MESSAGE(ArenaOtherUserInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<ArenaParty> FIELD(defense_party, 2);
    int FIELD(ttl, 3);
    Optional<JoinedGuild> FIELD(joined_guild, 4);
};

// Claims the reward for a past rank.
struct ArenaRankRewardRequest {
    // The period that the rank was held in.
    NESTED_ENUM(RankType, YesterdayDeprecated, Lastweek);

    MESSAGE(ArenaRankRewardRequest);
    POSTED_TO("api/arena/reward/rank", ArenaRankRewardResponse);
    RankType FIELD(rank_type, 1);
};

// The reply: the reward; the two lists are for show.
struct ArenaRankRewardResponse {
    MESSAGE(ArenaRankRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
    Optional<Timestamp> FIELD(when, 3);
    std::vector<Item> FIELD(from_normal, 4);
    std::vector<Item> FIELD(from_event, 5);
};

// No path: claims a reward for the score gathered.
struct ArenaCumulativeScoreRewardRequest {
    MESSAGE(ArenaCumulativeScoreRewardRequest);
    int FIELD(id, 1);
};

// The reply: the reward.
struct ArenaCumulativeScoreRewardResponse {
    MESSAGE(ArenaCumulativeScoreRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
};

// Asks for the week's ranking.
struct ArenaLeaderboardRequest {
    MESSAGE(ArenaLeaderboardRequest);
    POSTED_TO("api/arena/leaderboard", ArenaLeaderboardResponse);
};

// The reply: the ranked players, best first.
struct ArenaLeaderboardResponse {
    // One member of a ranked player's party.
    struct Party {
        MESSAGE(Party);
        int FIELD(char_no, 1);
        int FIELD(level, 2);
        int FIELD(star, 3);
        int FIELD(awaken, 4);
        int FIELD(grade, 5);
        int FIELD(arti1enc, 6);
        int FIELD(arti2enc, 7);
    };

    // A ranked player.
    struct Rank {
        MESSAGE(Rank);
        int FIELD(rank, 1);
        int FIELD(score, 2);
        std::string FIELD(nickname, 3);
        int FIELD(level, 4);
        Optional<Avatar> FIELD(avatar, 5);
        int64_t FIELD(user_id, 6);
        std::vector<Party> FIELD(party, 7);
        Optional<JoinedGuild> FIELD(joined_guild, 8);
    };

    MESSAGE(ArenaLeaderboardResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(ranked_at, 2);
    std::vector<Rank> FIELD(ranks, 3);
    int FIELD(ttl, 4);
    int FIELD(ttl_ranker, 5);
};

// Asks which characters are used most.
struct ArenaMostUsedCharRequest {
    MESSAGE(ArenaMostUsedCharRequest);
    POSTED_TO("api/arena/mostused/char", ArenaMostUsedCharResponse);
};

// The reply: the use in each of the last two weeks.
struct ArenaMostUsedCharResponse {
    // How many players used one character.
    struct Used {
        MESSAGE(Used);
        int FIELD(char_no, 1);
        int FIELD(used, 2);
    };

    // One week.
    struct Statistics {
        MESSAGE(Statistics);
        int FIELD(users, 1);
        std::vector<Used> FIELD(used, 2);
    };

    MESSAGE(ArenaMostUsedCharResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(when, 2);
    Optional<Statistics> FIELD(last_week, 3);
    Optional<Statistics> FIELD(last_last_week, 4);
};

// A past battle, as seen by the player who asks.
struct ArenaHistory {
    MESSAGE(ArenaHistory);
    std::string FIELD(replay_id, 1);
    Optional<Timestamp> FIELD(when, 2);
    bool FIELD(win, 3);
    int FIELD(score_delta, 4);
    Optional<ArenaUser> FIELD(opponent, 5);
};

// Asks for past battles.
struct ArenaHistoryRequest {
    // The battles that the player began, or those against the defence party.
    NESTED_ENUM(History, Offense, Defense);

    MESSAGE(ArenaHistoryRequest);
    POSTED_TO("api/arena/history", ArenaHistoryResponse);
    History FIELD(which, 1);
};

// The reply: the battles of that list.
struct ArenaHistoryResponse {
    MESSAGE(ArenaHistoryResponse);
    ResultCode FIELD(result, 1);
    std::vector<ArenaHistory> FIELD(history, 2);
};

// What it takes to compute a battle again.
struct ArenaReplay {
    // The side that won.
    NESTED_ENUM(Winner, OffenseWin, DefenseWin);

    MESSAGE(ArenaReplay);
    int FIELD(rand_seed, 1);
    Optional<ArenaUser> FIELD(offense, 2);
    Optional<ArenaUser> FIELD(defense, 3);
    Winner FIELD(winner, 4);
    int FIELD(offense_score_delta, 5);
    int FIELD(defense_score_delta, 6);
};

// Asks for the replay of a past battle.
struct ArenaReplayRequest {
    MESSAGE(ArenaReplayRequest);
    POSTED_TO("api/arena/replay", ArenaReplayResponse);
    std::string FIELD(replay_id, 1);
};

// The reply: the replay, or ARENA_NO_REPLAY.
struct ArenaReplayResponse {
    MESSAGE(ArenaReplayResponse);
    ResultCode FIELD(result, 1);
    Optional<ArenaReplay> FIELD(replay, 2);
};

}  // namespace protos
