/*
 * Finds the season in a table that repeats yearly, counts the day's entries and builds the boss to
 * fight. GetSeasonId searches by date, while Season looks up the stored id, and CheckInSeason
 * compares the two. The entry count is only meaningful together with m_n_enter_time, from which
 * RenewRaidTicket tells whether a new day has begun.
 */
#include "state/modes/solo_raid.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/characters/char_stats.h"
#include "state/remote_save_data.h"

using GameData::JoSoloRaidRotationRow;

namespace {

DateTime MomentOf(int64_t seconds) {
    return UtilityTime::ConvertFromUnixTimestamp(static_cast<double>(seconds));
}

}  // namespace

int SoloRaid::GetSeasonId(DateTime game_time) {
    for (const JoSoloRaidRotationRow& season : Tables().m_solo_raid_rotation.m_rows) {
        const DateTime start = MomentOf(season.m_n_start_date);
        // Both ends of the season move by the same number of years. A row from 1 March to 1 April
        // 2022, asked about 10 March 2024, moves by 2 and matches. The end itself is outside.
        const int years = game_time.Year() - start.Year();
        if (start.AddYears(years) <= game_time && game_time < MomentOf(season.m_n_end_date).AddYears(years)) {
            return season.m_n_id;
        }
    }
    return 0;
}

int SoloRaid::GetSeasonId(int64_t server_time) {
    // A game day begins at the change hour. If that were 4, a server time of 03:00 would still
    // belong to the day before.
    return GetSeasonId(MomentOf(server_time).AddHours(-UtilityTime::DAY_CHANGE_HOUR));
}

const JoSoloRaidRotationRow* SoloRaid::Season() const {
    const JoSoloRaidRotationRow* season = Tables().GetSoloRaidRotationRow(m_n_season_id);
    if (!season) Log::Error("The solo raid has no season {0}", m_n_season_id);
    return season;
}

bool SoloRaid::CheckInSeason(int64_t server_time) const {
    return server_time >= 0 && GetSeasonId(server_time) == m_n_season_id;
}

void SoloRaid::ResetRaidTicket() {
    m_n_ticket = Tables().ConstData().solo_max_enter;
    m_n_enter_time = UtilityTime::curUnixTime();
    m_b_red_dot = true;
}

void SoloRaid::RenewRaidTicket() {
    if (UtilityTime::CheckDaysOver(m_n_enter_time)) ResetRaidTicket();
}

void SoloRaid::ResetRaidTicket(const protos::DailyOccur& entries) {
    m_n_ticket = WrapSub(Tables().ConstData().solo_max_enter, entries.daily);
    m_n_enter_time = SecondsOf(entries.last);
    // Without a used entry the red dot stays as it was.
    if (entries.daily > 0) m_b_red_dot = false;
}

bool SoloRaid::CheckEntranceTime() {
    const DateTime now = UtilityTime::GamedayNow();
    // On the last day of a month 23:49 becomes 23:59 and is allowed, while 23:50 reaches the next
    // month and is refused.
    return now.AddMinutes(SEASON_OFF_MINUTES).Month() == now.Month();
}

CharRef SoloRaid::MakeBoss() const {
    using GameData::Stat;
    const GameData::JoSoloRaidBossStatRow* row = Tables().GetSoloRaidBoss(m_n_season_boss_id, currentBossLevel());
    if (!row) return {};
    CharInfo boss(m_n_season_boss_id, Tables().ConstData().n_char_max_star, currentBossLevel());
    boss.m_n_inst_id = -1;
    boss.m_party_type = PartyType::ENEMY;
    boss.m_n_awaken = Tables().ConstData().max_char_awaken;
    boss.SetBasicStat(Stat::AP, row->m_n_ap);
    boss.SetBasicStat(Stat::HP, row->m_n_hp);
    boss.SetBasicStat(Stat::DP, row->m_n_dp);
    // The table holds fractions, and the record whole numbers: if WHOLE were 1000, 0.25 would
    // become 250.
    boss.SetBasicStat(Stat::CRI, Truncate(row->m_f_cri * CharInfo::WHOLE));
    boss.SetBasicStat(Stat::CRI_DMG, Truncate(row->m_f_cri_dmg * CharInfo::WHOLE));
    // The score is worked out from the record, so it comes after the stats.
    boss.m_n_battle_score = CharBattleScore(boss);
    return CharRef(std::move(boss));
}
