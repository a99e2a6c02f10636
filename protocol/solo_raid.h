// The solo raid: one party against the season's boss, ranked by the damage dealt.

#pragma once

#include "protocol/battle_summary.h"
#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/guild_records.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Asks for the player's standing in the season.
struct SoloRaidInfoRequest {
    MESSAGE(SoloRaidInfoRequest);
    POSTED_TO("api/soloraid/info", SoloRaidInfoResponse);
};

// The reply: the standing.
struct SoloRaidInfoResponse {
    // A best score and when it was made.
    struct BestScore {
        MESSAGE(BestScore);
        Optional<Timestamp> FIELD(when, 1);
        int64_t FIELD(score, 2);
    };

    // The reward for a past rank.
    struct RankReward {
        MESSAGE(RankReward);
        int FIELD(rank, 1);
        int FIELD(tier, 2);
        Optional<Timestamp> FIELD(collected, 3);
    };

    // The ranks of the day and of the week.
    struct CurrentRank {
        MESSAGE(CurrentRank);
        int FIELD(daily, 1);
        int FIELD(weekly, 2);
    };

    MESSAGE(SoloRaidInfoResponse);
    ResultCode FIELD(result, 1);
    int FIELD(boss_lv, 2);  // the highest level cleared
    Optional<DailyOccur> FIELD(enter, 3);
    Optional<DailyOccur> FIELD(reset, 4);
    Optional<Timestamp> FIELD(participation_reward, 5);
    Optional<BestScore> FIELD(daily, 6);
    Optional<BestScore> FIELD(weekly, 7);
    Optional<RankReward> FIELD(yesterday_reward, 8);
    Optional<RankReward> FIELD(last_week_reward, 9);
    Optional<Timestamp> FIELD(info_at, 10);
    int FIELD(solo_raid_point, 11);
    Optional<CurrentRank> FIELD(rank, 12);
    Optional<Stamina> FIELD(ticket, 13);
    int FIELD(try_count, 14);
    Optional<RankReward> FIELD(reward, 20);
    int FIELD(buff, 21);
    int FIELD(season_rank, 22);  // 0 for none
    int64_t FIELD(score, 23);    // the most damage dealt this season
};

// Asks for the rankings.
struct SoloRaidLeaderboardRequest {
    MESSAGE(SoloRaidLeaderboardRequest);
    POSTED_TO("api/soloraid/leaderboard", SoloRaidLeaderboardResponse);
    bool FIELD(client_do_not_know_how_to_uncompress_snappy, 1);
};

// The reply: the ranked players, best first.
struct SoloRaidLeaderboardResponse {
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
        std::vector<Rune> FIELD(runes, 8);
        std::vector<int> FIELD(arti1, 9);
        std::vector<int> FIELD(arti2, 10);
    };

    // A ranked player.
    struct Rank {
        MESSAGE(Rank);
        int FIELD(rank, 1);
        int64_t FIELD(score, 2);
        std::string FIELD(nickname, 3);
        int FIELD(level, 4);
        std::vector<Party> FIELD(party, 5);
        int FIELD(tier, 6);  // the boss level
        Optional<Avatar> FIELD(avatar, 7);
        int64_t FIELD(user_id, 8);
        Optional<JoinedGuild> FIELD(joined_guild, 9);
    };

    MESSAGE(SoloRaidLeaderboardResponse);
    ResultCode FIELD(result, 1);
    Optional<Timestamp> FIELD(ranked_at, 2);
    std::vector<Rank> FIELD(daily, 3);
    std::vector<Rank> FIELD(weekly, 4);
    int FIELD(ttl, 5);
    std::vector<Rank> FIELD(season, 6);
};

// Enters the raid with a party.
struct SoloRaidEnterRequest {
    MESSAGE(SoloRaidEnterRequest);
    POSTED_TO("api/soloraid/enter", SoloRaidEnterResponse);
    int FIELD(boss_lv, 1);
    std::vector<int64_t> FIELD(party, 2);
};

// The reply: the battle's seed.
struct SoloRaidEnterResponse {
    MESSAGE(SoloRaidEnterResponse);
    ResultCode FIELD(result, 1);
    int FIELD(rand_seed, 2);
    Optional<DailyOccur> FIELD(enter, 3);
    Optional<QuestDelta> FIELD(quest, 4);
    Optional<Stamina> FIELD(ticket, 5);
    Optional<EventMissionDelta> FIELD(event_mission, 6);
};

// Reports the battle, with the seed of the entry.
struct SoloRaidExitRequest {
    MESSAGE(SoloRaidExitRequest);
    POSTED_TO("api/soloraid/exit", SoloRaidExitResponse);
    int FIELD(rand_seed, 1);
    bool FIELD(win, 2);
    int64_t FIELD(damage, 3);
    Optional<BattleSummary> FIELD(summary, 4);
    int FIELD(boss_lv, 5);
};

// The reply: the new rank and the rewards.
struct SoloRaidExitResponse {
    MESSAGE(SoloRaidExitResponse);
    ResultCode FIELD(result, 1);
    int FIELD(daily_rank, 2);
    int FIELD(weekly_rank, 3);
    bool FIELD(daily_best, 4);
    bool FIELD(weekly_best, 5);
    Optional<InventoryDelta> FIELD(reward, 6);
    Optional<Timestamp> FIELD(exit_at, 7);
    int64_t FIELD(score, 8);
    Optional<GuildQuestDelta> FIELD(guild_quest, 9);
    Optional<QuestDelta> FIELD(quest, 10);
    int FIELD(rank, 11);
    Optional<DailyOccur> FIELD(enter, 12);
    Optional<EventMissionDelta> FIELD(event_mission, 13);
};

// Buys a buff against the current boss level.
struct SoloRaidBuffRequest {
    MESSAGE(SoloRaidBuffRequest);
    POSTED_TO("api/soloraid/buff", SoloRaidBuffResponse);
    int FIELD(buff, 1);  // how many were bought before
    int FIELD(boss_lv, 2);
};

// The reply: the new number of buffs, and the reward.
struct SoloRaidBuffResponse {
    MESSAGE(SoloRaidBuffResponse);
    ResultCode FIELD(result, 1);
    Optional<GuildQuestDelta> FIELD(guild_quest, 2);
    Optional<QuestDelta> FIELD(quest, 3);
    int FIELD(buff, 4);
    Optional<DailyOccur> FIELD(enter, 5);
    int64_t FIELD(gold, 6);
    Optional<EventMissionDelta> FIELD(event_mission, 7);
    Optional<InventoryDelta> FIELD(reward, 8);
};

// No path: claims the reward for a past rank.
struct SoloRaidRankRewardRequest {
    // The period that the rank was held in.
    NESTED_ENUM(RankType, Yesterday, LastWeek);

    MESSAGE(SoloRaidRankRewardRequest);
    RankType FIELD(rank_type, 1);
};

// The reply: the reward.
struct SoloRaidRankRewardResponse {
    MESSAGE(SoloRaidRankRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(reward, 2);
    Optional<Timestamp> FIELD(when, 3);
    std::vector<Item> FIELD(from_normal, 4);
    std::vector<Item> FIELD(from_event, 5);
};

// No path: resets the raid for diamonds.
struct SoloRaidResetRequest {
    MESSAGE(SoloRaidResetRequest);
    int FIELD(dia, 1);
    int FIELD(has_dia, 2);
};

// The reply: the day's resets and the diamonds left.
struct SoloRaidResetResponse {
    MESSAGE(SoloRaidResetResponse);
    ResultCode FIELD(result, 1);
    Optional<DailyOccur> FIELD(reset, 2);
    int FIELD(dia, 3);
};

}  // namespace protos
