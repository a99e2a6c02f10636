// The arena's battles: the defence party, matches and their reports, the two histories and their replays.
#include <algorithm>
#include <climits>
#include <cstdlib>
#include <set>

#include "standin/game/arena_record.h"
#include "standin/game/arena_rivals.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr int BREAK_HOURS = 8;
constexpr size_t LARGEST_PARTY = 7;
// A member's stats are 25 numbers in a fixed order; Member in the rivals' code builds the same
// length from its five groups, 5 + 6 + 9 + 4 + 1.
constexpr size_t STAT_COUNT = 25;
// Attacks and defences are counted apart, so the record holds up to 20 of either kind.
constexpr int KEPT_BATTLES = 20;
// A match is with one of so many rivals of the nearest scores, or with the bot.
constexpr size_t NEAR_RIVALS = 3;

// The attacks that a player's first defence party has met, from the oldest on. They leave the score as it was.
struct Defence {
    // The index in RankedRivals, from 0 for the best to 11 for the last of the twelve.
    size_t rival;
    int hours_ago;
    // Its sign also decides the result: above 0 the player has won.
    int score_delta;
    bool has_replay = true;
};
// Keep puts a battle at the front of the list, so going from the oldest to the newest here leaves
// the history newest first.
constexpr Defence DEFENCES[] = {{4, 50, -7, false}, {11, 26, 6}, {0, 5, -5}, {10, 0, 6}};

// True in the last eight hours of a game week, when the time eight hours ahead already falls into
// another week.
bool IsBreak(const Call& call) {
    return GameWeek(call.now + BREAK_HOURS * SECONDS_PER_HOUR) != GameWeek(call.now);
}

// Accepts a party of one to seven different characters that the player owns. The result refers to
// the caller's own party, so it must not outlive that.
const ArenaParty& Checked(Call& call, const Optional<ArenaParty>& party) {
    Require(party && !party->characters.empty() && party->characters.size() <= LARGEST_PARTY);
    std::set<int64_t> seen;
    for (const ArenaParty::Character& member : party->characters) {
        Require(member.stats.size() == STAT_COUNT && seen.insert(member.char_id).second);
        // The first stat is the number of the character's kind and must agree with the roster. The
        // size check above comes first, so front() has something to read.
        Require(call.OwnCharacter(member.char_id).no == member.stats.front());
    }
    return *party;
}

// Works on a copy, so the caller's user keeps its runes. The bot has no party and comes back as it
// is.
ArenaUser WithoutRunes(ArenaUser user) {
    if (!user.party) return user;
    for (ArenaParty::Character& member : user.party->characters) member.runes.clear();
    return user;
}

// Counts a battle and keeps it, with its replay. The entry tells all but the replay's id.
ArenaBattle& Keep(Call& call, bool is_attack, ArenaHistory entry, const ArenaUser& player, int seed) {
    ArenaRecord& arena = ArenaOf(call);
    ArenaInfoResponse::Statistics& counts = is_attack ? arena.attacks : arena.defences;
    ++(entry.win ? counts.win : counts.lose);

    ArenaReplay replay{.rand_seed = seed};
    (is_attack ? replay.offense : replay.defense) = player;
    (is_attack ? replay.defense : replay.offense) = entry.opponent;
    (is_attack ? replay.offense_score_delta : replay.defense_score_delta) = entry.score_delta;
    // The entry tells whether the player won, the replay which side did. A lost defence has false
    // on both sides of the comparison, so the offence has won; a won defence compares true with
    // false, and the defence has.
    replay.winner = entry.win == is_attack ? ArenaReplay::Winner::OffenseWin : ArenaReplay::Winner::DefenseWin;
    entry.replay_id = std::to_string(++arena.last_replay_id);
    // The replay has taken its copy of the opponent by now. The history entry goes on without the
    // party.
    entry.opponent->party = {};

    // Starts at 1 for the battle about to be added. So 19 old ones of the same kind stay, and as
    // the list is newest first, the oldest go. Those of the other kind are neither counted nor
    // dropped.
    int kept = 1;
    std::erase_if(arena.battles,
                  [&](const ArenaBattle& old) { return old.is_attack == is_attack && ++kept > KEPT_BATTLES; });
    // The reference points into the list and holds until the list next changes.
    return *arena.battles.insert(arena.battles.begin(), {is_attack, std::move(entry), std::move(replay)});
}

// Fills the history of defences once, with two wins and two losses that also go into the counts.
// The defence party must be stored before, since the replays show it.
void MeetAttackers(Call& call) {
    const std::vector<ArenaUser> rivals = RankedRivals(call);
    const ArenaUser player = ArenaPlayer(call, ArenaOf(call).defence);
    for (const Defence& defence : DEFENCES) {
        const ArenaHistory entry{.when = Stamp(call.now - defence.hours_ago * SECONDS_PER_HOUR),
                                 .win = defence.score_delta > 0,
                                 .score_delta = defence.score_delta,
                                 .opponent = WithoutRunes(rivals.at(defence.rival))};
        ArenaBattle& battle = Keep(call, false, entry, player, 1 + call.Roll(INT_MAX));
        // The entry keeps its replay id, but asking for that replay ends in ARENA_NO_REPLAY.
        if (!defence.has_replay) battle.replay = {};
    }
}

void StoreDefence(Call& call, const Optional<ArenaParty>& party) {
    // Must be read before the party is replaced: an empty old party is the sign that this is the
    // first.
    const bool is_first = ArenaOf(call).defence.characters.empty();
    ArenaOf(call).defence = Checked(call, party);
    if (is_first) MeetAttackers(call);
}

void Defend(Call& call, const ArenaDefenseRequest& request, ArenaDefenseResponse&) {
    StoreDefence(call, request.party);
}

void TellDefence(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.defense_party) StoreDefence(call, request.defense_party);
    // Taken without ArenaOf, since the party outlasts the change of week and telling it needs no
    // up-to-date score.
    const ArenaParty& defence = call.Part<ArenaRecord>().defence;
    // A client with the account's present revision is taken to know the party already, even if
    // this request has just stored it.
    const bool is_known = request.quick || request.inven_rev == call.account.revision;
    if (!is_known && !defence.characters.empty()) reply.defense_party = defence;
}

// Those in question take turns.
ArenaUser FindOpponent(Call& call) {
    ArenaRecord& arena = ArenaOf(call);
    std::vector<ArenaUser> users = RankedRivals(call);
    // Sorts by distance from the player's score; of two equally far, the better rival stays ahead.
    // At 1000 the nearest are Burdock (1150), Yarrow (1190) and Dunnock (1245).
    std::ranges::stable_sort(users, {}, [&](const ArenaUser& rival) { return std::abs(rival.score - arena.score); });
    if (arena.wanted.empty()) users.resize(NEAR_RIVALS);
    users.push_back(Bot());
    if (!arena.wanted.empty())
        std::erase_if(users, [&](const ArenaUser& user) { return user.nickname != arena.wanted; });
    // The bot is always added, so the list is empty only if a wanted nickname fits nobody. This
    // has to come before the remainder below, which would divide by zero.
    Require(!users.empty(), ResultCode::ARENA_NO_OPPONENT_FOUND);
    // The count of matches runs on across weeks. With three rivals and the bot, counts 0 to 3 pick
    // them in turn and 4 begins again.
    return WithoutRunes(users[arena.matches++ % users.size()]);
}

const GameData::JoArenaRewardRow& TierOf(const Call& call, int score) {
    return Require(call.tables.GetArenaRewardIdByScore(score));
}

// It books a loss, which stands if the player walks away.
void Match(Call& call, const ArenaMatchRequest&, ArenaMatchResponse& reply) {
    Require(!IsBreak(call), ResultCode::ARENA_NOT_NOW);
    ArenaRecord& arena = ArenaOf(call);
    Require(!arena.defence.characters.empty());
    call.Pay({ItemCategory::ARENA_TICKET, "0", 1}, ResultCode::BAD_REQUEST);
    reply.ticket = call.account.arena_ticket;
    reply.opponent = arena.opponent = FindOpponent(call);
    // The added 1 keeps a roll of 0 from giving the seed 0, which stands for no match under way.
    reply.rand_seed = arena.seed = 1 + call.Roll(INT_MAX);
    // Exit goes back to this score. A match that is never ended thus lowers the score, but enters
    // neither the counts nor the history.
    arena.score_before = arena.score;
    reply.score = arena.score = std::max(arena.score + TierOf(call, arena.score).n_score_atk_lose, 0);
    call.CountQuest(QuestEventID::Q_ARENA_JOIN, 1, reply.quest);
}

void Exit(Call& call, const ArenaExitRequest& request, ArenaExitResponse& reply) {
    ArenaRecord& arena = ArenaOf(call);
    // Comparing the seed also clears it, so a match can be ended once. One begun in an earlier
    // week has already lost its seed in ArenaOf.
    Require(arena.seed != 0 && std::exchange(arena.seed, 0) == request.rand_seed);
    // Takes the booked loss back first. Otherwise a defeat would count twice, and the tier would
    // be that of the lowered score.
    arena.score = arena.score_before;
    const GameData::JoArenaRewardRow& tier = TierOf(call, arena.score);
    const ArenaHistory entry{.when = Stamp(call.now),
                             .win = request.win,
                             .score_delta = request.win ? tier.n_score_atk_win : tier.n_score_atk_lose,
                             .opponent = arena.opponent};
    // Built before the result is added, so the replay shows the player's score and rank from
    // before the battle.
    const ArenaUser player = ArenaPlayer(call, Checked(call, request.party));
    reply.replay_id = Keep(call, true, entry, player, request.rand_seed).entry.replay_id;
    reply.score = arena.score = std::max(arena.score + entry.score_delta, 0);
    reply.rank = ArenaRank(call, arena.score);

    Optional<InventoryDelta> untold;
    // The tier's reward is paid for a win and a loss alike. Its delta is dropped; the reply tells
    // the new arena points instead.
    call.Grant(tier.m_reward, untold);
    reply.point = call.account.wallet.arena;
    if (request.win) call.CountQuest(QuestEventID::Q_ARENA_ATTACK_WIN, 1, reply.quest);
}

void History(Call& call, const ArenaHistoryRequest& request, ArenaHistoryResponse& reply) {
    const bool of_attacks = request.which == ArenaHistoryRequest::History::Offense;
    for (const ArenaBattle& battle : ArenaOf(call).battles) {
        if (battle.is_attack == of_attacks) reply.history.push_back(battle.entry);
    }
}

void Replay(Call& call, const ArenaReplayRequest& request, ArenaReplayResponse& reply) {
    for (const ArenaBattle& battle : ArenaOf(call).battles) {
        // A battle that has lost its replay leaves the reply empty, and so ends like an unknown
        // id.
        if (battle.entry.replay_id == request.replay_id) reply.replay = battle.replay;
    }
    Require(static_cast<bool>(reply.replay), ResultCode::ARENA_NO_REPLAY);
}

// arena-opponent [NICKNAME]: every match is with this one; if there is no such, nobody is found. Alone, it ends that.
void Opponent(Call& call, const Words& words) {
    ArenaOf(call).wanted = words.Count() > 0 ? words.Text(0) : "";
}

const Routes ROUTES(Defend, Match, Exit, History, Replay);
const Shares SHARES(TellDefence);
const Verb OPPONENT("arena-opponent", Opponent);

}  // namespace
}  // namespace StandIn
