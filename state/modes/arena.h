// The player's standing in the arena.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "battle/engine/bchar_open_param.h"
#include "data/enums.h"
#include "protocol/arena.h"
#include "state/party/party_info.h"

// The reward for how a past period ended.
struct RankReward {
    NESTED_ENUM(RewardType, DAILY, WEEKLY, SEASON);

    RewardType m_type = RewardType::WEEKLY;
    int m_n_rank = 0;
    // The score that decides the tier of a player without a rank.
    int m_n_unrank_tier = 0;
    bool m_b_obtainable = false;
};

// How much one character was used last week.
struct MostUsedData {
    RECORD(MostUsedData);

    GameData::ClassType FIELD(class_type);
    GameData::Rarity FIELD(rarity);
    int FIELD(n_char_no);
    // So many of a hundred players used it.
    float FIELD(n_percent);
    // The places that it has gained within its class; a new one was not used the week before.
    int FIELD(n_rank_delta);
    bool FIELD(b_new_char);
};

// Rank and score, past battles, the rankings, and how the defence party stands with the server. It also holds what the
// arena's game state needs to know of the match under way. All times are Unix seconds.
class Arena {
public:
    // An opponent, or a side of a replay.
    struct ArenaUser {
        // A player or a bot as the server names it. An unknown bot is logged and has only its nickname.
        static ArenaUser From(const protos::ArenaUser& user, bool need_party = false);

        int m_n_rank = 0;
        int m_n_score = 0;
        std::string m_str_nickname;
        int m_n_level = 0;
        protos::Avatar m_avatar{};
        protos::JoinedGuild m_guild{};
        // Only where it was asked for, and can be fought against; else empty.
        std::vector<BattleEngine::BCharOpenParam> m_l_bchar_params{};
    };

    // One past battle.
    struct BattleHistory {
        std::string m_str_replay_id;
        bool m_b_is_win = false;
        int m_n_score_delta = 0;
        int64_t m_n_battle_time = 0;
        // Until the server says that it no longer has the replay.
        bool m_b_is_available = true;
        ArenaUser m_enemy_user;
    };

    // The battles of one side, counted.
    struct TotalBattleHistory {
        static TotalBattleHistory From(const protos::ArenaInfoResponse::Statistics& statistics);

        // Counts one more.
        void UpdateState(bool isWin);

        int m_n_total_battle_count = 0;
        int m_n_win_count = 0;
    };

    // The opponent that the server has found, and what came of the battle.
    struct Match {
        int m_n_random_seed = 0;
        ArenaUser m_enemy_user;
        // The opponent as it came: the enemy party is built from its party or from its bot id.
        protos::ArenaUser opponent;
        int m_n_last_earn_arena_point = 0;
    };

    // The two sides of the replay that is shown.
    struct Replay {
        ArenaUser mine;
        ArenaUser enemy;
    };

    RECORD(Arena);

    // Whether it is the break between two seasons: the last eight hours of the game's Sunday.
    static bool CheckSeasonOff();
    // In the ten minutes before the break, how many are left; a begun one counts.
    static std::optional<int> LastMinutesOfSeason();

    // The player's attacks, or those on the defence party.
    std::vector<BattleHistory>& History(bool of_attacks);
    // Replaces one of the two. A battle whose replay was missing keeps that mark.
    void SetHistory(bool of_attacks, const std::vector<protos::ArenaHistory>& battles);
    // Makes the enemy party of the matched opponent, a player or a bot.
    void ResetEnemyParty();
    // Enters the attack on the matched opponent, and moves on to the rank and the score that it has led to.
    void NoteAttack(bool is_win, const protos::ArenaExitResponse& outcome);

    // Replaces the three lists of the most used characters.
    void SetMostUsed(const protos::ArenaMostUsedCharResponse& use);

    // 0 before the first reply of this session; and the same across sessions, for the lobby's red dot.
    int64_t m_n_last_info_time = 0;
    int64_t FIELD(m_n_last_entrance_time);
    // Rank 0 is none. The previous ones are those before the last attack.
    int m_n_current_rank = 0;
    int m_n_current_score = 0;
    int m_n_prev_rank = 0;
    int m_n_prev_score = 0;
    // The score that the last match told, for a player who leaves without fighting.
    int m_n_temp_arena_score = 0;
    RankReward m_last_week_reward;
    Match m_match;
    // It stays at its address.
    PartyInfo m_enemy_party{PartyType::ENEMY};
    Replay m_replay;

    TotalBattleHistory m_total_attack_history;
    TotalBattleHistory m_total_defence_history;
    // Newest first.
    std::vector<BattleHistory> m_l_attack_history;
    std::vector<BattleHistory> m_l_defence_history;

    std::vector<protos::ArenaLeaderboardResponse::Rank> m_l_weekly_rank;
    int64_t m_n_last_leaderboard_refresh_time = 0;
    int m_n_leaderboard_ttl = 0;

    // The most used first.
    std::vector<MostUsedData> FIELD(m_l_most_dealer_data);
    std::vector<MostUsedData> FIELD(m_l_most_tanker_data);
    std::vector<MostUsedData> FIELD(m_l_most_supporter_data);
    int64_t FIELD(m_n_most_data_received_time);

    // The server holds a defence party.
    bool m_b_registered_arena_def_party = false;
    // It or a member has changed, so a quick lobby request is to take it along; and when one last did.
    bool m_b_change_arena_def = false;
    int64_t m_n_last_def_quick_time = 0;

private:
    std::vector<MostUsedData>* MostUsedOf(GameData::ClassType class_type);
};
