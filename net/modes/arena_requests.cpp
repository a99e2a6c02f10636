/*
 * Carries the arena's requests out and writes most of the answers into the player's arena record,
 * which State() reaches. The standing comes either with ReqArenaInfo or alone with
 * ReqArenaStatistics, and both read it through TakeStanding. A match runs in two calls:
 * ReqArenaMatch stores the seed and the opponent, and once the battle is computed
 * ReqArenaBattleExit reports it with that seed. Replays and other players' parties are handed to
 * the caller instead of being stored.
 */
#include "net/modes/arena_requests.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "base/utility_time.h"
#include "net/deltas.h"
#include "net/send.h"
#include "state/global_app.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"

using namespace protos;
using UtilityTime::CheckSecondsOver;
using UtilityTime::curUnixTime;

namespace {

constexpr int MAX_RANKER_COUNT = 100;

Arena& State() {
    return Player().m_arena;
}

// Changes the state's std::optional into the protocol's Optional. No party stays no party, which
// ReqArenaDefPartyRefresh tests before it sends.
Optional<ArenaParty> OnTheWire(PartyType type) {
    std::optional<ArenaParty> party = GetArenaPartyFromPartyInfo(type);
    return party ? Optional(std::move(*party)) : Optional<ArenaParty>();
}

// A template, because two reply types carry these four fields. Statistics that a reply leaves out
// are read as empty ones, so the histories are overwritten either way.
void TakeStanding(const auto& reply) {
    State().m_n_current_rank = reply.rank;
    State().m_n_current_score = reply.score;
    State().m_total_attack_history = Arena::TotalBattleHistory::From(OrEmpty(reply.offense_statistics));
    State().m_total_defence_history = Arena::TotalBattleHistory::From(OrEmpty(reply.defense_statistics));
}

// A week with rank 0 and score 0 counts as not played and has nothing to collect. Rank 57 with
// score 1200 is obtainable until the server says that it is collected.
RankReward WeeklyReward(const ArenaInfoResponse::RankReward& week) {
    const bool has_played = week.rank != 0 || week.score != 0;
    return {RankReward::RewardType::WEEKLY, week.rank, week.score, has_played && !week.collected};
}

}  // namespace

Request<> ReqArenaInfo() {
    return Send(ArenaInfoRequest(), [](ArenaInfoResponse& reply) {
        State().m_n_last_info_time = State().m_n_last_entrance_time = SecondsOf(reply.info_at);
        State().m_last_week_reward = WeeklyReward(OrEmpty(reply.last_week_reward));
        TakeStanding(reply);
        // An answer without a defence party leaves the player's own as it is.
        if (reply.defense_party) SetArenaDefPartyFromArenaParty(*reply.defense_party);
    });
}

Request<> ReqArenaStatistics() {
    // The reply type has to be spelled out, since a template can't be passed on as a function
    // without it.
    return Send(ArenaStatisticsRequest(), TakeStanding<ArenaStatisticsResponse>);
}

Request<ArenaRankRewardItems> ReqArenaRankReward() {
    const ArenaRankRewardRequest request{.rank_type = ArenaRankRewardRequest::RankType::Lastweek};
    return Send(request, [](ArenaRankRewardResponse& reply) {
        ApplyDelta(reply.reward);
        // Closes the reward at once, without waiting for the next ReqArenaInfo to say that it is
        // collected.
        State().m_last_week_reward.m_b_obtainable = false;
        return ArenaRankRewardItems{std::move(reply.from_event), std::move(reply.from_normal)};
    });
}

Request<> ReqArenaDefPartyRefresh() {
    const ArenaDefenseRequest request{.party = OnTheWire(PartyType::ARENA_DEF)};
    if (!request.party) {
        Log::Error("ARENA_DEF 파티가 NULL!");
        return Request<>::Done();
    }
    // A stored party passes for one that the server has.
    return Send(request, [](ArenaDefenseResponse&) {
        Player().parties.AddRemoteSaveParty(PartyType::ARENA_DEF);
        State().m_b_registered_arena_def_party = true;
        // Only an upload that carries a pending change moves the time. The exchange clears the
        // mark in the same step, so a second upload without a new change leaves the time alone.
        if (std::exchange(State().m_b_change_arena_def, false)) State().m_n_last_def_quick_time = curUnixTime();
    });
}

Request<> ReqArenaMatch() {
    return Send(ArenaMatchRequest(), [](ArenaMatchResponse& reply) {
        Arena::Match& match = State().m_match;
        match.m_n_random_seed = reply.rand_seed;
        // The opponent has to be in the match before the next line, which builds the enemy user
        // from it.
        match.opponent = OrEmpty(reply.opponent);
        match.m_enemy_user = Arena::ArenaUser::From(match.opponent);
        State().ResetEnemyParty();

        // Takes over the tickets as the server tells them instead of subtracting one here.
        Player().m_arena_ticket.Reset(reply.ticket);
        State().m_n_temp_arena_score = reply.score;
        ApplyDelta(reply.quest);
        ApplyDelta(reply.guild_quest);
        LocalData().ReserveTicketLocalPush(LocalPushType::ARENA_TICKET, false);
        GlobalApp::inst()->SendAnalytics(AnalyticsEvent::EVT_ARENA_ENTER, false);
    });
}

Request<> ReqArenaBattleExit(int n_random_seed, bool b_is_win, BattleSummary summary) {
    const ArenaExitRequest report{.rand_seed = n_random_seed,
                                  .party = OnTheWire(PartyType::ARENA_ATK),
                                  .win = b_is_win,
                                  .summary = std::move(summary)};
    return Send(report, [b_is_win](ArenaExitResponse& reply) {
        State().NoteAttack(b_is_win, reply);
        int& points = Player().wallet().m_arena_point;
        // The reply tells the new total, so the gain has to be worked out before the total is
        // overwritten: 120 points held and 150 told make 30. The other way round it would always
        // be 0.
        State().m_match.m_n_last_earn_arena_point = WrapSub(reply.point, points);
        points = reply.point;
        ApplyDelta(reply.quest);
        ApplyDelta(reply.drops);
    });
}

Request<> ReqArenaHistory(bool b_is_atk_history) {
    using History = ArenaHistoryRequest::History;
    return Send(ArenaHistoryRequest{.which = b_is_atk_history ? History::Offense : History::Defense},
                [=](ArenaHistoryResponse& reply) { State().SetHistory(b_is_atk_history, reply.history); });
}

Request<ArenaReplayResponse> ReqArenaReplay(bool b_is_atk_history, const std::string& str_replay_id) {
    // Runs when the server refuses. Other results than ARENA_NO_REPLAY say nothing about the
    // battle, so they leave its mark alone.
    const auto refused = [=](ArenaReplayResponse& reply) {
        if (reply.result != ResultCode::ARENA_NO_REPLAY) return;
        std::vector<Arena::BattleHistory>& history = State().History(b_is_atk_history);
        // Looks the battle up by its id when the answer is there, as the history may have been
        // fetched anew since the request. A battle that is no longer listed is passed over.
        const auto battle = std::ranges::find(history, str_replay_id, &Arena::BattleHistory::m_str_replay_id);
        if (battle != history.end()) battle->m_b_is_available = false;
    };
    return Send(
        ArenaReplayRequest{.replay_id = str_replay_id}, [](ArenaReplayResponse& reply) { return std::move(reply); },
        refused);
}

Request<> ReqArenaLeaderBoard() {
    // The waiting time is the one that the last ranking came with. Until it is over the call ends
    // as done, and the stored ranks stay in use.
    if (!CheckSecondsOver(State().m_n_last_leaderboard_refresh_time, State().m_n_leaderboard_ttl))
        return Request<>::Done();
    return Send(ArenaLeaderboardRequest(), [](ArenaLeaderboardResponse& reply) {
        State().m_n_last_leaderboard_refresh_time = curUnixTime();
        State().m_n_leaderboard_ttl = reply.ttl;
        State().m_l_weekly_rank = std::move(reply.ranks);
    });
}

Request<ArenaOtherUserInfoResponse> ReqArenaUserDefenceParty(int64_t user_id, int rank) {
    // Runes are asked for from rank 1 to rank 100, both included. Rank 0 and rank 101 get the
    // party without them.
    return Send(ArenaOtherUserInfoRequest{.user_id = user_id, .include_rune = rank >= 1 && rank <= MAX_RANKER_COUNT},
                [](ArenaOtherUserInfoResponse& reply) { return std::move(reply); });
}

Request<> ReqArenaMostUsedChar() {
    return Send(ArenaMostUsedCharRequest(), [](ArenaMostUsedCharResponse& reply) { State().SetMostUsed(reply); });
}
