// The crusade: one run a game day, through a fixed deck.
#include "protocol/crusade.h"

#include <algorithm>

#include "standin/game/arena_rivals.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

using Card = CrusadeState::Card;
using Health = CrusadeState::CharHealth;
using enum Card;

// Outside the places 0 to 2, so it must be ruled out before the cards are indexed with it.
constexpr int NO_CARD = -1;
constexpr int OPPONENTS = 3;
constexpr double FIEND_DAMAGE = 0.1;
constexpr double HEALING = 0.3;
constexpr int MANA_GAIN = 2;

// By step. The table's last step is three times Clear.
const std::vector<Card> DECK[] = {{EncounterFiend, LootNormalBox, EncounterUser},
                                  {Heal, EncounterUser, LootWatchPoint},
                                  {EncounterUser, Mana, LootSpecialBox},
                                  {LootWatchPoint, LootNormalBox, EncounterUser}};

// What is kept of a run between requests. The cards themselves are not stored: CardsOf works them
// out from the step, the shift and the watch box flag, so these must not change while a step is
// being played.
struct CrusadeRun {
    RECORD(CrusadeRun);

    int64_t FIELD(day);
    // 0 before the run has begun.
    int FIELD(step);
    // By how many places the step's cards have moved on in the deck's order.
    int FIELD(shift);
    // They never do, on this day or any other.
    bool FIELD(is_arranged);
    // The place of the card turned in this step. While it is NO_CARD, SelectCard may turn one.
    // Once it is set, Continue may move on, unless a fight is still to be won.
    int FIELD_DEFAULT(turned, NO_CARD);
    bool FIELD(has_won);
    // The watch box stands between two steps, and its second opening is still to be had.
    bool FIELD(is_at_watch_box);
    bool FIELD(may_open_again);
    bool FIELD(is_cleared);
    CrusadeState::User FIELD(user);
};

// A new game day replaces everything but the arranged flag: step, party, mana and watch points
// start afresh. References into the old run's party are no longer good after that.
CrusadeRun& RunOf(Call& call) {
    CrusadeRun& run = call.Part<CrusadeRun>();
    if (run.day != GameDay(call.now)) run = {.day = GameDay(call.now), .is_arranged = run.is_arranged};
    return run;
}

// A step that was dealt before the day turned can still be played out.
CrusadeRun& DealtRun(Call& call) {
    return call.Part<CrusadeRun>();
}

// The watch box comes first, since it stands in front of the next step without changing the step's
// number. The deck repeats after four steps, so step 5 has the cards of step 1. The step must be
// at least 1 here; callers see to it by asking only once a card is turned.
std::vector<Card> CardsOf(const Call& call, const CrusadeRun& run) {
    if (run.is_at_watch_box) return std::vector(3, LootWatchNormalBox);
    if (run.step >= call.tables.GetCrusadeTotalStepLength()) return std::vector(3, Clear);
    std::vector<Card> cards = DECK[(run.step - 1) % std::size(DECK)];
    // Moves the cards to the left: with a shift of 1, the first step's fiend, box, user become
    // box, user, fiend.
    std::ranges::rotate(cards, cards.begin() + run.shift);
    return cards;
}

// Nobody is to learn the road by heart.
void DealNextStep(Call& call, CrusadeRun& run) {
    // The shift is rolled once and kept. Rolling it in CardsOf instead would move the cards
    // between turning one and reporting the fight.
    ++run.step;
    run.shift = run.is_arranged ? 0 : call.Roll(3);
}

bool IsInFight(const Call& call, const CrusadeRun& run) {
    // The order of the checks matters: the cards are indexed only when one is turned.
    return run.turned != NO_CARD && CardsOf(call, run)[run.turned] == EncounterUser && !run.has_won;
}

// Three of about the player's level, the weakest first.
std::vector<ArenaUser> Opponents(const Call& call) {
    std::vector<ArenaUser> rivals = Rivals(call.tables);
    std::ranges::reverse(rivals);
    const auto weaker =
        std::ranges::count_if(rivals, [&](const ArenaUser& rival) { return rival.level < call.account.profile.level; });
    // Takes the three just below the player's level, as far as the list allows. With ten rivals,
    // seven of them weaker, these are places 4 to 6; with two weaker, -1 is raised to 0 and the
    // first three are taken. There must be at least three rivals, or the clamp's bounds cross.
    const auto first = rivals.begin() + std::clamp<ptrdiff_t>(weaker - OPPONENTS, 0, std::ssize(rivals) - OPPONENTS);
    return {first, first + OPPONENTS};
}

// All three cards are hidden until one is turned, and then all are shown. The opponents are told
// only while a fight is to be won.
CrusadeState::Step StepOf(const Call& call, const CrusadeRun& run) {
    return {.nth = run.step,
            .cards = run.turned == NO_CARD ? std::vector(3, Hidden) : CardsOf(call, run),
            .selected_card = run.turned,
            .opponents = IsInFight(call, run) ? Opponents(call) : std::vector<ArenaUser>(),
            .more_lootable = run.may_open_again};
}

// The default is the normal box, the one other card for which SelectCard asks.
std::vector<ItemInfo> LootOf(Card box) {
    switch (box) {
        case LootSpecialBox: return {{"GOLD:0", 3000}, {"P_CRUSADE:0", 30}, {"POTION_EXP:3", 2}};
        case LootWatchNormalBox: return {{"P_CRUSADE:0", 50}, {"ARTIFACT_STAR:1", 1}};
        case Clear: return {{"GOLD:0", 5000}, {"P_CRUSADE:0", 100}, {"DIA:0", 30}, {"GACHA_CHAR:0", 1}};
        default: return {{"GOLD:0", 1000}, {"P_CRUSADE:0", 10}};
    }
}

// Only one character of a kind goes on a crusade. Of a kind that has not fought yet it is the best.
void EnlistAll(const Call& call, std::vector<Health>& party) {
    // A copy, so that sorting leaves the account's own order alone. With the highest level in
    // front, the first of each kind joins and the others are passed over. Members already in the
    // party keep their health, even at 0.
    std::vector<Character> owned = call.account.characters;
    std::ranges::stable_sort(owned, [](const Character& a, const Character& b) { return a.level > b.level; });
    for (const Character& character : owned) {
        const bool fights = call.tables.GetCharAllyData(character.no)->char_type == GameData::CharType::NORMAL;
        if (fights && std::ranges::count(party, character.no, &Health::char_no) == 0)
            party.push_back({.char_id = character.id, .char_no = character.no, .health = 1});
    }
}

// A card neither kills nor revives.
void ChangeHealth(CrusadeRun& run, double change, CrusadeSelectCardResponse& reply) {
    for (Health& member : Made(run.user.party).char_health) {
        // The lower bound is 0.01, or the present health if that is less, so damage can't raise
        // it: 0.05 less 0.1 ends at 0.01, while 0.005 stays as it is. Healing stops at 1. The
        // fallen are skipped and stay at 0.
        if (member.health > 0) member.health = std::clamp(member.health + change, std::min(member.health, 0.01), 1.0);
    }
    reply.party = run.user.party;
    reply.param = std::abs(change);
}

void Info(Call& call, const CrusadeInfoRequest&, CrusadeInfoResponse& reply) {
    const CrusadeRun& run = RunOf(call);
    reply.when = Stamp(call.now);
    reply.clear = run.is_cleared;
    if (run.step > 0) reply.user = run.user;
}

// Starts the run, moves it on, or changes nothing. While no card is turned or a fight is not yet
// won, it tells the same step again, so asking twice skips nothing. A cleared run can't go on
// until the next game day.
void Continue(Call& call, const CrusadeContinueRequest&, CrusadeContinueResponse& reply) {
    CrusadeRun& run = RunOf(call);
    Require(!run.is_cleared);
    if (run.step == 0) {
        DealNextStep(call, run);
        call.CountQuest(QuestEventID::Q_CRUSADE_JOIN, 1, reply.quest);
    } else if (run.turned != NO_CARD && !IsInFight(call, run)) {
        // The box takes its cost when it is opened, and this test runs again after it. If a box
        // cost 10, then 25 points would bring two boxes in a row, and the next step would be dealt
        // with 5 left.
        run.is_at_watch_box = run.user.watch_point >= call.tables.ConstData().crusade_watch_get_box;
        if (!run.is_at_watch_box) DealNextStep(call, run);
        // Must come after the test for a fight above, which reads both the turned card and the
        // win. Moving on also gives up a second opening that was not used.
        run.turned = NO_CARD;
        run.has_won = run.may_open_again = false;
    }
    reply.step = StepOf(call, run);
}

void SelectCard(Call& call, const CrusadeSelectCardRequest& request, CrusadeSelectCardResponse& reply) {
    CrusadeRun& run = DealtRun(call);
    // One card a step: a second is refused until Continue has cleared the first.
    Require(run.step > 0 && run.turned == NO_CARD && request.card >= 0 && request.card < 3);
    run.turned = request.card;
    const Card card = CardsOf(call, run)[run.turned];
    switch (card) {
        case EncounterFiend:
            EnlistAll(call, Made(run.user.party).char_health);
            ChangeHealth(run, -FIEND_DAMAGE, reply);
            break;
        case Heal: ChangeHealth(run, HEALING, reply); break;
        case Mana:
            reply.mana = run.user.mana += MANA_GAIN;
            reply.param = MANA_GAIN;
            break;
        case LootWatchPoint: reply.watch_point = call.tables.ConstData().crusade_watch_point; break;
        // Nothing is given yet. The fight is now open, and Report gives its reward.
        case EncounterUser: break;
        default: call.Grant(LootOf(card), reply.drops);
    }
    if (card == LootWatchNormalBox) reply.watch_point = -call.tables.ConstData().crusade_watch_get_box;
    if (card == Clear) call.CountQuest(QuestEventID::Q_CRUSADE_CLEAR, 1, reply.quest);
    // The reply holds the change and the run holds the total. The change is positive for the watch
    // point card, negative for the watch box, and 0 for the rest.
    run.user.watch_point += reply.watch_point;
    run.may_open_again = card == LootWatchNormalBox;
    run.is_cleared = card == Clear;
    reply.step = StepOf(call, run);
}

void Report(Call& call, const CrusadeBattleReportRequest& request, CrusadeBattleReportResponse& reply) {
    CrusadeRun& run = DealtRun(call);
    // Only a won fight is accepted. A report of a loss is refused and leaves the fight open. After
    // a win IsInFight is false, so the reward can't be had twice.
    Require(IsInFight(call, run) && request.win && request.opponent >= 0 && request.opponent < OPPONENTS);
    std::vector<Health>& party = Made(run.user.party).char_health;
    for (const Health& changed : OrEmpty(request.user_party).char_health) {
        Require(call.OwnCharacter(changed.char_id).no == changed.char_no && changed.health >= 0 && changed.health <= 1);
        // Replaced by kind and not by id, so that the party keeps one member of each kind, even if
        // another character of that kind has fought.
        std::erase_if(party, [&](const Health& member) { return member.char_no == changed.char_no; });
        party.push_back(changed);
    }
    const auto& worth = Require(call.tables.GetCrusadeEnemyInfo(GameData::CrusadeEnemyType{request.opponent}));
    run.has_won = true;
    run.user.mana = request.mana;
    // Assigned from right to left: the reply gets the opponent's worth, and the run's total grows
    // by it.
    run.user.watch_point += reply.watch_point = worth.watch_point;
    call.Grant({"P_CRUSADE:0", worth.cru_point}, reply.drops);
}

void OpenAgain(Call& call, const CrusadeMoreLootRequest& request, CrusadeMoreLootResponse& reply) {
    // Tests and clears the flag in one step, which allows one further opening. If a check below
    // refuses, the cleared flag is dropped with the account copy, and the player can try again.
    Require(std::exchange(DealtRun(call).may_open_again, false));
    Require(request.dia == call.tables.ConstData().crusade_watch_dia_open_cost &&
            request.has_dia == call.Amount("DIA:0"));
    reply.dia = call.Pay({"DIA:0", request.dia}, ResultCode::BAD_REQUEST);
    call.Grant(LootOf(LootWatchNormalBox), reply.drops);
}

void TellCrusade(Call& call, const LobbyRequest&, LobbyResponse& reply) {
    // RunOf comes first to drop yesterday's run, so the lobby shows the crusade as not entered on
    // a new day.
    reply.crusade_entered = RunOf(call).step > 0;
    reply.crusade_cleared = RunOf(call).is_cleared;
}

// crusade STEP [watch=] [fallen=1]: today's run stands before the cards of that step, or with 0 has not begun. From now
// on the cards lie in the deck's order. When the companions have fallen, nobody is left to fight.
void SetRun(Call& call, const Words& words) {
    // Today's day must be set, or the next RunOf would take the run for an old one and replace it.
    CrusadeRun& run = RunOf(call) = {.day = GameDay(call.now),
                                     .step = words.Number(0),
                                     .is_arranged = true,
                                     .user = {.watch_point = words.Option("watch", 0)}};
    if (words.Option("fallen", 0) == 0) return;
    // They are enlisted first and then set to 0. A kind missing from the party would join at full
    // health when a fiend is met.
    EnlistAll(call, Made(run.user.party).char_health);
    for (Health& member : run.user.party->char_health) member.health = 0;
}

const Routes ROUTES(Info, Continue, SelectCard, Report, OpenAgain);
const Shares SHARES(TellCrusade);
const Verb CRUSADE("crusade", SetRun);

}  // namespace
}  // namespace StandIn
