// The solo raid. A season is a game month, and ends with a reward by mail. An entry gives a seed, and one report with
// that seed is taken; a win and a buff each use one of the day's tickets. The arena's rivals fill the ranking.
#include "protocol/solo_raid.h"

#include <algorithm>
#include <climits>
#include <utility>

#include "standin/game/arena_rivals.h"
#include "standin/game/guilds.h"
#include "standin/game/letters.h"
#include "standin/game/raid_season.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using Rank = SoloRaidLeaderboardResponse::Rank;

constexpr int MAX_BOSS_LEVEL = 60;
// Raids close this long before the month turns, so that a season doesn't end in the midst of new
// entries.
constexpr int BREAK_SECONDS = 600;
constexpr int RANKING_SECONDS = 10;
constexpr int MONTHS = 12;
// In diamonds, for the lowest tier and for each one above it.
constexpr int LOWEST_REWARD = 30;
// The lowest tier brings 30, the next 50, the one after it 70.
constexpr int REWARD_STEP = 20;
// Where a rival's member tells these among its stats.
constexpr int CHAR_NO = 0, LEVEL = 3, STAR = 4;

// One season's progress together with the day's tickets. Handlers get it from RaidOf, which drops
// what belongs to an earlier month or day; read straight from the account it may be out of date.
struct RaidRecord {
    RECORD(RaidRecord);

    // The game month that all but the uses belongs to.
    int64_t FIELD(season);
    int FIELD(cleared_level);
    int64_t FIELD(best_damage);
    // The party that dealt `best_damage`, shown in the ranking. The two change together in Exit.
    std::vector<SoloRaidLeaderboardResponse::Party> FIELD(best_party);
    // Buffs bought since the last win, which sets them back to 0.
    int FIELD(buffs);

    // The battle under way. Its seed is 0 when there is none.
    int FIELD(seed);
    // The fighters as they were on entering, so levelling or changing runes later doesn't alter
    // what the ranking shows.
    std::vector<SoloRaidLeaderboardResponse::Party> FIELD(party);

    DailyOccur FIELD(uses);
};

// The record, moved on to the present season and day.
RaidRecord& RaidOf(Call& call) {
    // The season comes first, since it may replace the whole record. Calling this again at the
    // same moment changes nothing.
    TurnRaidSeason(call);
    RaidRecord& raid = call.Part<RaidRecord>();
    if (!call.IsToday(SecondsOf(raid.uses.last))) raid.uses.daily = 0;
    return raid;
}

// The rotation has a row for each month.
const GameData::JoSoloRaidBossStatRow& BossAt(const Call& call, int64_t season, int level) {
    // Seasons count on without end while the rows go from 1 to 12: season 12 gives row 12 and
    // season 13 gives row 1. Without the shift by one, season 12 would ask for row 0.
    const auto& month = Require(call.tables.GetSoloRaidRotationRow((season - 1) % MONTHS + 1));
    return Require(call.tables.GetSoloRaidBoss(month.m_n_boss_id, level));
}

int LevelToFight(const RaidRecord& raid) {
    // One above the last boss beaten: 0 leads to 1. At 60 it stays 60, so the last boss can be
    // fought again.
    return std::min(raid.cleared_level + 1, MAX_BOSS_LEVEL);
}

// Tests for a ticket without using it; UseTicket does that once the win or buff is certain.
void RequireTicket(Call& call) {
    // Refuses when 600 seconds from now lies in another month: 601 seconds before the turn still
    // passes, 600 doesn't.
    Require(GameMonth(call.now + BREAK_SECONDS) == GameMonth(call.now), ResultCode::SOLORAID_NOT_NOW);
    Require(RaidOf(call).uses.daily < call.tables.ConstData().solo_max_enter);
}

void UseTicket(Call& call, Optional<QuestDelta>& quest) {
    DailyOccur& uses = RaidOf(call).uses;
    // The old count is read before the assignment replaces it. The new time is what RaidOf later
    // compares with the day to start again from 0.
    uses = {.last = Stamp(call.now), .daily = uses.daily + 1};
    call.CountQuest(QuestEventID::Q_SOLO_RAID_JOIN, 1, quest);
}

SoloRaidLeaderboardResponse::Party MemberOf(Call& call, const Character& character) {
    SoloRaidLeaderboardResponse::Party member{
        .char_no = character.no, .level = character.level, .star = character.star, .awaken = character.awaken};
    for (const int64_t id : character.runes) {
        // An id of 0 is an empty socket, so the list can be shorter than the row of sockets and
        // doesn't tell which one a rune sat in.
        if (id != 0) member.runes.push_back(call.OwnRune(id));
    }
    return member;
}

// A rival has beaten the boss up to their own level.
Rank EntryOf(const Call& call, int64_t season, const ArenaUser& rival) {
    // Hit points of the boss at the rival's level, plus a quarter of the arena score: 1000 there
    // adds 250 here. The boss table needs a row for every rival's level, or the whole ranking is
    // refused.
    Rank entry{.score = BossAt(call, season, rival.level).m_n_hp + rival.score / 4,
               .nickname = rival.nickname,
               .level = rival.level,
               .tier = rival.level,
               .avatar = rival.avatar,
               .user_id = rival.user_id,
               .joined_guild = rival.joined_guild};
    for (const ArenaParty::Character& member : rival.party->characters) {
        const std::vector<int>& stats = member.stats;
        // The indexes aren't checked, so a rival's stats must have at least five entries.
        entry.party.push_back(
            {.char_no = stats[CHAR_NO], .level = stats[LEVEL], .star = stats[STAR], .runes = member.runes});
    }
    return entry;
}

// The player is in it once they have dealt any damage.
std::vector<Rank> Ranking(Call& call, const RaidRecord& raid) {
    std::vector<Rank> ranking;
    for (const ArenaUser& rival : Rivals(call.tables)) ranking.push_back(EntryOf(call, raid.season, rival));
    if (raid.best_damage > 0) {
        const UserProfile& profile = call.account.profile;
        ranking.push_back({.score = raid.best_damage,
                           .nickname = profile.nickname,
                           .level = profile.level,
                           .party = raid.best_party,
                           .tier = raid.cleared_level,
                           .avatar = profile.avatar,
                           .user_id = call.account.user_id,
                           .joined_guild = JoinedGuildOf(call)});
    }
    // Highest score first. The sort is stable and the player was added last, so on equal scores
    // the rival stays ahead.
    std::ranges::stable_sort(ranking, std::greater(), &Rank::score);
    // Places run on without sharing: two equal scores in front get 1 and 2.
    for (int i = 0; i < std::ssize(ranking); ++i) ranking[i].rank = i + 1;
    return ranking;
}

int OwnRank(Call& call, const RaidRecord& raid) {
    const std::vector<Rank> ranking = Ranking(call, raid);
    const auto own = std::ranges::find(ranking, call.account.user_id, &Rank::user_id);
    // 0 means unranked, which is the case until the player has dealt damage.
    return own == ranking.end() ? 0 : own->rank;
}

// A letter with diamonds, by the tier that the player has reached.
void PaySeason(Call& call, const RaidRecord& season) {
    // Works on the record handed in, so rank and tier come from the season that ended, with the
    // rivals measured by that month's boss.
    const auto& reached = Require(call.tables.GetSoloRaidReward(OwnRank(call, season), season.cleared_level));
    // Tier numbers fall as tiers rise. A tier numbered 2 below BEGINNER is 2 steps up and brings
    // 30 + 2 * 20 = 70 diamonds.
    const int steps = NumberOf(GameData::TierType::BEGINNER) - NumberOf(reached.m_tier);
    SendLetter(call, {.type = MailType::Permanent,
                      .from = "Hedgeham",
                      .title = "@3@",
                      .body = "@4@",
                      .goods = {{"DIA:0", LOWEST_REWARD + steps * REWARD_STEP}},
                      .sent_at = call.now});
}

void Info(Call& call, const SoloRaidInfoRequest&, SoloRaidInfoResponse& reply) {
    const RaidRecord& raid = RaidOf(call);
    reply.boss_lv = raid.cleared_level;
    reply.season_rank = OwnRank(call, raid);
    reply.score = raid.best_damage;
    reply.buff = raid.buffs;
    reply.info_at = Stamp(call.now);
}

void Leaderboard(Call& call, const SoloRaidLeaderboardRequest&, SoloRaidLeaderboardResponse& reply) {
    reply.season = Ranking(call, RaidOf(call));
    reply.ranked_at = Stamp(call.now);
    reply.ttl = RANKING_SECONDS;
}

// Costs no ticket. Entering again replaces party and seed, so the earlier battle can no longer be
// reported.
void Enter(Call& call, const SoloRaidEnterRequest& request, SoloRaidEnterResponse& reply) {
    RequireTicket(call);
    Require(!request.party.empty());
    RaidRecord& raid = RaidOf(call);
    raid.party.clear();
    for (const int64_t id : request.party) raid.party.push_back(MemberOf(call, call.OwnCharacter(id)));
    // The added 1 keeps the seed off 0, which stands for no battle.
    reply.rand_seed = raid.seed = 1 + call.Roll(INT_MAX);
}

void Exit(Call& call, const SoloRaidExitRequest& request, SoloRaidExitResponse& reply) {
    RaidRecord& raid = RaidOf(call);
    // Also catches a battle from before the month turned, as RaidOf has just replaced that record
    // and its seed.
    Require(raid.seed != 0);
    RequireTicket(call);
    // The seed is cleared while it is compared, so one entry yields one report. A second finds 0
    // and stops at the check above.
    Require(std::exchange(raid.seed, 0) == request.rand_seed && request.boss_lv == LevelToFight(raid));
    // Lost battles count here too, though they use no ticket. Equal damage keeps the earlier
    // party.
    if (request.damage > raid.best_damage) {
        raid.best_damage = request.damage;
        raid.best_party = raid.party;
    }
    if (request.win) {
        UseTicket(call, reply.quest);
        // Must come before the level is raised. It is false just when boss 60 is beaten again,
        // which uses a ticket but brings no reward.
        if (raid.cleared_level < request.boss_lv)
            call.Grant(BossAt(call, raid.season, request.boss_lv).m_clear_reward, reply.reward);
        raid.cleared_level = request.boss_lv;
        raid.buffs = 0;
    }
    reply.enter = raid.uses;
    // Reckoned after the new damage is stored, so the rank includes this battle.
    reply.rank = OwnRank(call, raid);
    reply.exit_at = Stamp(call.now);
}

void Buff(Call& call, const SoloRaidBuffRequest& request, SoloRaidBuffResponse& reply) {
    RaidRecord& raid = RaidOf(call);
    RequireTicket(call);
    // The client names the count it knows, so a request sent twice fails the second time: after a
    // buff at 0 the record says 1.
    Require(request.buff == raid.buffs && request.boss_lv == LevelToFight(raid));
    UseTicket(call, reply.quest);
    call.Grant(call.tables.ConstData().m_solo_raid_scout_reward, reply.reward);
    reply.buff = ++raid.buffs;
    reply.enter = raid.uses;
}

void TellUses(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    // Reads through RaidOf, so yesterday's tickets aren't told as today's. It may also turn the
    // season and send its letter.
    if (!request.quick) Made(reply.soloraid).enter = RaidOf(call).uses;
}

// raid-cleared LEVEL [buffs=]
void Cleared(Call& call, const Words& words) {
    // RaidOf first brings the record to the present season. A level written into a record of an
    // old season would be thrown away at the next access.
    RaidRecord& raid = RaidOf(call);
    raid.cleared_level = words.Number(0);
    raid.buffs = words.Option("buffs", 0);
}

const Routes ROUTES(Info, Leaderboard, Enter, Exit, Buff);
const Shares SHARES(TellUses);
const Verb CLEARED("raid-cleared", Cleared);

}  // namespace

// Closes the season when the account is first looked at in a new month. Months without a look
// bring no letter, since the record knows just the one season it belongs to.
void TurnRaidSeason(Call& call) {
    RaidRecord& raid = call.Part<RaidRecord>();
    if (raid.season == GameMonth(call.now)) return;
    // The new record is in place before the reward is worked out, so another call from in there
    // would return at the check above and not pay twice.
    const RaidRecord past = std::exchange(raid, {.season = GameMonth(call.now)});
    // Without damage there is no rank to reward. This covers a new account as well, whose record
    // is still empty.
    if (past.best_damage > 0) PaySeason(call, past);
}

}  // namespace StandIn
