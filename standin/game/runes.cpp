// Runes: mounting, enchanting, awakening, locking and recycling.
#include <algorithm>

#include "protocol/rune.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr int HIGHEST_ENCHANT = 9;
constexpr int HIGHEST_AWAKENING = 6;
// A letter comes at enchant 3, 6 and 9, so a rune holds at most three from enchanting.
constexpr int ENCHANTS_PER_POTENTIAL = 3;
// Each letter is as likely as it is frequent.
constexpr std::string_view POTENTIAL_LOTS = "CCCCBBBAAS";

// Compares a single socket per character, the one of the rune's own number. That is enough because
// Mount refuses a rune whose `sock` differs from the socket asked for.
bool IsWorn(const Call& call, const Rune& rune) {
    return std::ranges::any_of(call.account.characters, [&](const Character& character) {
        return character.runes.at(rune.sock - 1) == rune.id;
    });
}

// Takes a rune that is neither worn nor locked, and gives what it was.
Rune Spend(Call& call, int64_t id, Optional<InventoryDelta>& delta) {
    // A copy, so that the caller can still read the rune's number, enchant and awakening once it
    // is removed.
    const Rune rune = call.OwnRune(id);
    Require(!rune.locked && !IsWorn(call, rune));
    call.RemoveRune(id, delta);
    return rune;
}

// A rune id of 0 empties the socket; another id fills it, replacing what is there without a
// separate unmounting.
void Mount(Call& call, const RuneMountRequest& request, RuneMountResponse& reply) {
    Character& character = call.OwnCharacter(request.char_id);
    // Sockets count from 1 and the array from 0, so this has to come before the unchecked index
    // below.
    Require(request.sock_no >= 1 && request.sock_no <= std::ssize(character.runes));
    int64_t& socket = character.runes[request.sock_no - 1];
    if (request.rune_id == 0) {
        Require(socket != 0, ResultCode::GEM_EMPTY_SOCKET);
    } else {
        const Rune& rune = call.OwnRune(request.rune_id);
        Require(rune.sock == request.sock_no);
        // This looks at the same character too, so mounting a rune again where it already sits is
        // refused.
        Require(!IsWorn(call, rune), ResultCode::GEM_ALREADY_MOUNTED_OTHER_SOCK);
        reply.mounted = rune;
    }
    // The old id must be looked up before the socket is overwritten.
    if (socket != 0) reply.unmounted = call.OwnRune(socket);
    socket = request.rune_id;
    reply.char_ = character;
    reply.inven_rev = ++call.account.revision;
}

void Enchant(Call& call, const RuneEnchantRequest& request, RuneEnchantResponse& reply) {
    Rune& rune = call.OwnRune(request.target);
    // One level at a time: a rune at 3 takes a request for 4 alone, and one at 9 takes none.
    Require(request.want == rune.enchant + 1 && request.want <= HIGHEST_ENCHANT);
    const GameData::RuneCost& cost = Require(call.tables.GetRuneEnchantCostInfo(request.want)).cost;
    Require(request.need_gold == cost.gold_cost && request.need_point == cost.rune_point, ResultCode::GEM_WRONG_COST);
    // Points go first, so a player short of both currencies is told about the points.
    reply.point = call.Pay({ItemCategory::P_RUNE, "0", cost.rune_point}, ResultCode::GEM_NOT_ENOUGH_POINT);
    call.Pay({ItemCategory::GOLD, "0", cost.gold_cost}, ResultCode::GEM_NOT_ENOUGH_GOLD);
    reply.gold = call.account.wallet.gold;

    rune.enchant = request.want;
    // Of the ten lots four are C, three B, two A and one S. Going from 2 to 3 adds a letter, from
    // 3 to 4 doesn't.
    if (rune.enchant % ENCHANTS_PER_POTENTIAL == 0) rune.potential += POTENTIAL_LOTS[call.Roll(POTENTIAL_LOTS.size())];
    reply.rune = rune;
    reply.inven_rev = ++call.account.revision;
    call.CountQuest(QuestEventID::Q_RUNE_ENCHANT, 1, reply.quest);
}

void Awaken(Call& call, const RuneAwakenRequest& request, RuneAwakenResponse& reply) {
    // The victim leaves the account before the reference to the target is taken, so its removal
    // can't upset that reference.
    const Rune twin = Spend(call, request.victim, reply.consumed);
    Rune& rune = call.OwnRune(request.target);
    Require(twin.no == rune.no && twin.enchant == HIGHEST_ENCHANT && rune.enchant == HIGHEST_ENCHANT);
    Require(rune.awaken < HIGHEST_AWAKENING);
    // The twin brings its own awakenings and one more: 1 and 2 make 4, while 5 and 3 would make 9
    // and stop at 6.
    Require(request.want == std::min(rune.awaken + twin.awaken + 1, HIGHEST_AWAKENING));
    rune.awaken = request.want;
    reply.rune = rune;
    call.CountQuest(QuestEventID::Q_RUNE_AWAKE, 1, reply.quest);
}

void Lock(Call& call, const RuneLockRequest& request, RuneLockResponse& reply) {
    for (const RuneLockRequest::Param& change : request.params_) call.OwnRune(change.id).locked = change.locked;
    reply.inven_rev = ++call.account.revision;
}

void Recycle(Call& call, const RuneRecycleRequest& request, RuneRecycleResponse& reply) {
    Require(!request.ids.empty());
    for (const int64_t id : request.ids) {
        // The runes are spent one by one, so an id listed twice fails the second time, when the
        // rune is no longer owned.
        const GameData::Rarity rarity = Require(call.tables.GetRuneInfo(Spend(call, id, reply.removed).no)).rarity;
        call.account.wallet.rune += Require(call.tables.GetRuneRecycleInfo(rarity)).rune_point_profit;
    }
    reply.point = call.account.wallet.rune;
}

const Routes ROUTES(Mount, Enchant, Awaken, Lock, Recycle);

}  // namespace
}  // namespace StandIn
