// The player's standing in the solo raid.
#pragma once

#include <cstdint>
#include <vector>

#include "base/date_time.h"
#include "protocol/solo_raid.h"
#include "state/characters/char_info.h"

namespace GameData {
struct JoSoloRaidRotationRow;
}

// One season against one boss: the level to fight next, the best damage, today's entries and the ranking. It also holds
// what the raid's game states need to know of the fight under way. All times are Unix seconds.
class SoloRaid {
public:
    using Rank = protos::SoloRaidLeaderboardResponse::Rank;

    static constexpr int MAX_BOSS_LEVEL = 60;
    static constexpr int SEASON_OFF_MINUTES = 10;

    // The season of a moment in game time, or of a server time; 0 for none. The rotation repeats every year.
    static int GetSeasonId(DateTime game_time);
    static int GetSeasonId(int64_t server_time);

    bool HasNextLevel() const { return m_n_clear_boss_lv < MAX_BOSS_LEVEL; }
    int currentBossLevel() const { return HasNextLevel() ? m_n_clear_boss_lv + 1 : MAX_BOSS_LEVEL; }
    // The row of the season in force. An unknown one is logged and gives none.
    const GameData::JoSoloRaidRotationRow* Season() const;
    // Whether a server time lies in the season in force.
    bool CheckInSeason(int64_t server_time) const;
    // False in the last minutes of a game month, when nobody may enter.
    static bool CheckEntranceTime();
    // A new record of the season's boss at the level that is next to be cleared; none if the tables lack it.
    CharRef MakeBoss() const;

    // Gives the full entries of a new game day, and sets the red dot.
    void ResetRaidTicket();
    // The same, if a game day has turned since they were last counted.
    void RenewRaidTicket();
    // Takes the server's count of today's entries. Once one is used, the red dot goes.
    void ResetRaidTicket(const protos::DailyOccur& entries);

    int m_n_season_id = 0;
    int m_n_season_boss_id = 0;
    int64_t m_n_last_info_time = 0;
    int m_n_clear_boss_lv = 0;
    int m_n_season_rank = 0;
    // The most damage dealt in one fight.
    int64_t m_n_season_score = 0;
    // Bought since the last level was cleared.
    int m_n_buff_count = 0;

    // The entries left today, and when they were last counted.
    int m_n_ticket = 0;
    int64_t m_n_enter_time = 0;
    bool m_b_red_dot = false;

    std::vector<Rank> m_l_season_rank;
    int64_t m_n_last_leaderboard_time = 0;
    int m_n_leaderboard_ttl = 0;

    // The seed of the next fight.
    int m_n_random_seed = 0;
    // Of the last fight: whether it cleared a new level, and when it was reported.
    bool m_b_first_clear = false;
    int64_t m_n_dungeon_exit_time = 0;
};
