/*
 * Carries the solo raid's exchanges with the server and writes their answers into the one raid
 * record of the player's state. The requests lean on what earlier ones left there: a report is
 * measured against the season score that the info request or the last report set, and a buff
 * request sends the buff count that is held. The exit time of a report also decides whether the
 * ranking may be served from memory.
 */
#include "net/modes/solo_raid_requests.h"

#include "base/log.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "net/deltas.h"
#include "net/send.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"

using namespace protos;

namespace {

SoloRaid& Raid() {
    return Player().m_solo_raid;
}

// The old level must be compared before it is overwritten: after level 3, clearing 4 counts as a
// first clear, and clearing 4 again does not. The buff count starts again from 0.
void NoteBossCleared(int level, const DailyOccur& entries) {
    Raid().m_b_first_clear = Raid().m_n_clear_boss_lv != level;
    Raid().m_n_clear_boss_lv = level;
    Raid().m_n_buff_count = 0;
    Raid().ResetRaidTicket(entries);
    GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_RAID_BOSS_CLEAR, false, Text::Format(level));
}

}  // namespace

Request<> ReqSoloRaidInfo() {
    return Send(SoloRaidInfoRequest(), [](SoloRaidInfoResponse& reply) {
        SoloRaid& raid = Raid();
        // Without a season row the former boss id stays, while the rest of the reply is still
        // applied.
        if (const GameData::JoSoloRaidRotationRow* season = raid.Season())
            raid.m_n_season_boss_id = season->m_n_boss_id;
        raid.m_n_clear_boss_lv = reply.boss_lv;
        raid.m_n_season_rank = reply.season_rank;
        raid.m_n_season_score = reply.score;
        raid.m_n_buff_count = reply.buff;
        raid.m_n_last_info_time = SecondsOf(reply.info_at);
        raid.RenewRaidTicket();
    });
}

Request<> ReqSoloRaidLeaderBoard() {
    const bool is_fresh = !UtilityTime::CheckSecondsOver(Raid().m_n_last_leaderboard_time, Raid().m_n_leaderboard_ttl);
    // Both conditions are needed: while the exit time is 0 the ranking is fetched even if its ttl
    // has not run out.
    if (is_fresh && Raid().m_n_dungeon_exit_time != 0) return Request<>::Done();

    return Send(SoloRaidLeaderboardRequest(), [](SoloRaidLeaderboardResponse& reply) {
        SoloRaid& raid = Raid();
        raid.m_n_last_leaderboard_time = UtilityTime::curUnixTime();
        raid.m_n_leaderboard_ttl = reply.ttl;
        // Cleared before the season check, so a ranking from outside the season leaves an empty
        // list and not the old one.
        raid.m_l_season_rank.clear();
        if (raid.CheckInSeason(SecondsOf(reply.ranked_at))) raid.m_l_season_rank = std::move(reply.season);
        for (SoloRaid::Rank& row : raid.m_l_season_rank) {
            if (!row.avatar) row.avatar.emplace();
        }
    });
}

Request<> ReqSoloRaidEnter() {
    SoloRaidEnterRequest request{.party = Player().parties.GetPartyInfo(PartyType::SOLO_RAID).MemberIds()};
    // A party of 11, 0, 12 is sent as 11, 12.
    std::erase(request.party, 0);
    return Send(request, [](SoloRaidEnterResponse& reply) { Raid().m_n_random_seed = reply.rand_seed; });
}

Request<Optional<InventoryDelta>> ReqSoloRaidExit(int64_t n_damage, int n_random_seed, bool b_is_win,
                                                  BattleSummary summary) {
    // With a best of 5000, a fight of 5000 ends here without a reward and 5001 is sent. This holds
    // for a win too, which then notes no cleared boss.
    if (n_damage <= Raid().m_n_season_score) return Request<Optional<InventoryDelta>>::Done();

    // Read once and captured, so that the report and the clear noted after the reply name the same
    // level.
    const int level = Raid().currentBossLevel();
    const SoloRaidExitRequest report{.rand_seed = n_random_seed,
                                     .win = b_is_win,
                                     .damage = n_damage,
                                     .summary = std::move(summary),
                                     .boss_lv = level};
    return Send(report, [=](SoloRaidExitResponse& reply) {
        if (b_is_win) NoteBossCleared(level, OrEmpty(reply.enter));
        Raid().m_n_season_rank = reply.rank;
        Raid().m_n_season_score = n_damage;
        ApplyDeltas(reply, reply.reward);
        Raid().m_n_dungeon_exit_time = SecondsOf(reply.exit_at);
        // Moved out last, because ApplyDeltas still reads the reward.
        return std::move(reply.reward);
    });
}

Request<std::vector<Item>> ReqSoloRaidBuff() {
    const SoloRaidBuffRequest request{.buff = Raid().m_n_buff_count, .boss_lv = Raid().currentBossLevel()};
    return Send(request, [](SoloRaidBuffResponse& reply) {
        ApplyDelta(reply.guild_quest);
        ApplyDelta(reply.quest);
        Raid().m_n_buff_count = reply.buff;
        Raid().ResetRaidTicket(OrEmpty(reply.enter));
        ApplyDelta(reply.reward);
        return OrEmpty(reply.reward).item_added;
    });
}
