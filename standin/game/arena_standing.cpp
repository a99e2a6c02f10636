// The arena's week: the player's standing, the ranking, last week's reward and the characters most used.
#include <algorithm>
#include <map>

#include "standin/game/arena_record.h"
#include "standin/game/arena_rivals.h"
#include "standin/game/guilds.h"
#include "standin/game/routes.h"

namespace StandIn {

// The change of week happens here, at the first use in a new week, and not by a timer. Code that
// reads the score, the counts or the seed must therefore come through here.
ArenaRecord& ArenaOf(Call& call) {
    ArenaRecord& arena = call.Part<ArenaRecord>();
    const int64_t week = GameWeek(call.now);
    const int64_t before = std::exchange(arena.week, week);
    // A week of 0 marks a new record, which keeps its default score and has no last week to
    // settle.
    if (before == week || before == 0) return arena;

    // A reward not collected by now is lost. The blank one has the score 0, by which RankReward
    // knows that there is nothing to collect.
    arena.last_week = {};
    // Only the week directly before counts, and only with at least one attack finished; defences
    // do not help. It must be settled before the score and counts are reset below.
    if (before == week - 1 && arena.attacks.win + arena.attacks.lose > 0)
        arena.last_week = {.rank = ArenaRank(call, arena.score), .score = arena.score};
    arena.score = ArenaRecord::FIRST_SCORE;
    arena.attacks = arena.defences = {};
    // Drops a match still under way, so that its result cannot reach the new week's score.
    arena.seed = 0;
    return arena;
}

int ArenaRank(const Call& call, int score) {
    const std::vector<ArenaUser> rivals = Rivals(call.tables);
    // A rival with an equal score stays ahead. A score of 1985 has two rivals at or above it and
    // is rank 3; 1986 is rank 2; 1100 is below all twelve and gets 0.
    const auto better = std::ranges::count_if(rivals, [&](const ArenaUser& rival) { return rival.score >= score; });
    return better == std::ssize(rivals) ? 0 : static_cast<int>(better) + 1;
}

ArenaUser ArenaPlayer(Call& call, const ArenaParty& party) {
    const UserProfile& profile = call.account.profile;
    const int score = ArenaOf(call).score;
    ArenaUser user{
        .rank = ArenaRank(call, score), .score = score, .nickname = profile.nickname, .level = profile.level};
    user.party = party;
    user.avatar = profile.avatar;
    user.user_id = call.account.user_id;
    user.joined_guild = JoinedGuildOf(call);
    return user;
}

std::vector<ArenaUser> RankedRivals(Call& call) {
    std::vector<ArenaUser> rivals = Rivals(call.tables);
    // Rivals below the player move down by one. With a score of 1500 the player is rank 7, so
    // Bittern, seventh in the list, becomes rank 8 while Whin stays at 6. Strictly greater matches
    // the tie rule of ArenaRank.
    for (int i = 0; i < std::ssize(rivals); ++i) rivals[i].rank = i + 1 + (ArenaOf(call).score > rivals[i].score);
    return rivals;
}

bool IsDefending(Call& call, int64_t character_id) {
    return std::ranges::count(ArenaOf(call).defence.characters, character_id, &ArenaParty::Character::char_id) > 0;
}

namespace {

constexpr int RANKING_SECONDS = 10;
// A festival's gift for all who have fought.
constexpr int EVENT_GOLD = 10000;
// Only the best were here two weeks ago.
constexpr size_t EARLIER_RIVALS = 2;

// Takes any reply that has these four fields, which lets Info and Statistics share it.
void TellStanding(Call& call, auto& reply) {
    const ArenaRecord& arena = ArenaOf(call);
    reply.rank = ArenaRank(call, arena.score);
    reply.score = arena.score;
    reply.offense_statistics = arena.attacks;
    reply.defense_statistics = arena.defences;
}

void Info(Call& call, const ArenaInfoRequest&, ArenaInfoResponse& reply) {
    TellStanding(call, reply);
    reply.info_at = Stamp(call.now);
    reply.defense_party = ArenaOf(call).defence;
    reply.last_week_reward = ArenaOf(call).last_week;
    reply.arena_point = call.account.wallet.arena;
    reply.ticket = call.account.arena_ticket;
}

void Statistics(Call& call, const ArenaStatisticsRequest&, ArenaStatisticsResponse& reply) {
    TellStanding(call, reply);
}

std::vector<ArenaUser> Ranking(Call& call) {
    std::vector<ArenaUser> users = RankedRivals(call);
    const ArenaUser player = ArenaPlayer(call, ArenaOf(call).defence);
    // The rivals are in order of rank, so rank 7 belongs at index 6. A player without a rank is
    // left out of the list.
    if (player.rank != 0) users.insert(users.begin() + player.rank - 1, player);
    return users;
}

void Leaderboard(Call& call, const ArenaLeaderboardRequest&, ArenaLeaderboardResponse& reply) {
    for (const ArenaUser& user : Ranking(call)) {
        reply.ranks.push_back({.rank = user.rank,
                               .score = user.score,
                               .nickname = user.nickname,
                               .level = user.level,
                               .avatar = user.avatar,
                               .user_id = user.user_id,
                               .joined_guild = user.joined_guild});
    }
    reply.ranked_at = Stamp(call.now);
    reply.ttl = RANKING_SECONDS;
}

void PutOnOwnRunes(Call& call, ArenaParty::Character& member) {
    const std::vector<Character>& owned = call.account.characters;
    const auto wearer = std::ranges::find(owned, member.char_id, &Character::id);
    // The character may have left the roster since the party was stored; it is then shown without
    // these runes.
    if (wearer == owned.end()) return;
    for (const int64_t id : wearer->runes) {
        // An id of 0 is an empty rune slot.
        if (id != 0) member.runes.push_back(call.OwnRune(id));
    }
}

void OtherPlayer(Call& call, const ArenaOtherUserInfoRequest& request, ArenaOtherUserInfoResponse& reply) {
    const std::vector<ArenaUser> users = Ranking(call);
    const auto user = std::ranges::find(users, request.user_id, &ArenaUser::user_id);
    // Since the search is in the ranking, a player below all rivals is not found here, even by the
    // own id.
    Require(user != users.end());
    reply.defense_party = user->party;
    reply.joined_guild = user->joined_guild;
    // The reply holds a copy, so neither adding nor clearing runes touches the stored defence
    // party. Everybody in the ranking has a party, if perhaps one without characters.
    for (ArenaParty::Character& member : reply.defense_party->characters) {
        if (user->user_id == call.account.user_id) PutOnOwnRunes(call, member);
        if (!request.include_rune) member.runes.clear();
    }
}

void RankReward(Call& call, const ArenaRankRewardRequest& request, ArenaRankRewardResponse& reply) {
    // A reference, so that the mark set below stays in the record.
    ArenaInfoResponse::RankReward& week = ArenaOf(call).last_week;
    Require(request.rank_type == ArenaRankRewardRequest::RankType::Lastweek);
    Require(week.score != 0);
    // Marks the reward as collected and refuses a second request in one step, before anything is
    // paid.
    Require(!std::exchange(week.collected, true));
    const auto pay = [&](const ItemInfo& goods, std::vector<Item>& list) {
        call.Grant(goods, reply.reward);
        list.push_back(ItemOf(goods));
    };
    for (const ItemInfo& goods : Require(call.tables.GetArenaRewardByRankOrScore(week.rank, week.score)).weekly_reward)
        pay(goods, reply.from_normal);
    // Paid on top of the weekly reward, whatever the rank.
    pay({ItemCategory::GOLD, "0", EVENT_GOLD}, reply.from_event);
    reply.when = Stamp(call.now);
}

// Counts by the first stat, the character's number, and lists the numbers in rising order. All
// users given must have a party, which the bot does not.
ArenaMostUsedCharResponse::Statistics UseAmong(const std::vector<ArenaUser>& users) {
    std::map<int, int> counts;
    for (const ArenaUser& user : users) {
        for (const ArenaParty::Character& member : user.party->characters) ++counts[member.stats.front()];
    }
    ArenaMostUsedCharResponse::Statistics week{.users = static_cast<int>(users.size())};
    for (const auto& [char_no, used] : counts) week.used.push_back({.char_no = char_no, .used = used});
    return week;
}

void MostUsed(Call& call, const ArenaMostUsedCharRequest&, ArenaMostUsedCharResponse& reply) {
    std::vector<ArenaUser> rivals = Rivals(call.tables);
    reply.when = Stamp(call.now);
    reply.last_week = UseAmong(rivals);
    // Keeps the two best, as the list is best first, and so must follow the count of all. Both of
    // them use 12, 19 and 25, which are then told as used twice by two users.
    rivals.resize(EARLIER_RIVALS);
    reply.last_last_week = UseAmong(rivals);
}

// arena-score N
void Score(Call& call, const Words& words) {
    // Going through ArenaOf settles a new week first, so the next request does not reset the score
    // just set.
    ArenaOf(call).score = words.Number(0);
}

// arena-last-week SCORE: its reward is still to be collected.
void LastWeek(Call& call, const Words& words) {
    ArenaOf(call).last_week = {.rank = ArenaRank(call, words.Number(0)), .score = words.Number(0)};
}

const Routes ROUTES(Info, Statistics, Leaderboard, OtherPlayer, RankReward, MostUsed);
const Verb SCORE("arena-score", Score);
const Verb LAST_WEEK("arena-last-week", LastWeek);

}  // namespace
}  // namespace StandIn
