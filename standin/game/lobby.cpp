// The lobby reply's own part: the clock, the profile and what the player owns. Each feature adds its share.
#include "standin/game/routes.h"

namespace StandIn {
namespace {

void Lobby(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    // A client rounds what has passed since then, and would be ahead of the rules for half a second at a time.
    reply.now = Stamp(call.now - 1);
    Made(reply.news);
    if (request.quick) return;

    const Account& account = call.account;
    reply.profile = account.profile;
    reply.wallet = account.wallet;
    reply.stamina = account.stamina;
    Made(reply.tickets).arena_ticket = account.arena_ticket;
    Made(reply.story);
    // The lists are long, so a client that has them is spared them.
    if (request.inven_rev == account.revision) return;
    Made(reply.skin).skins = account.skins;
    reply.characters = account.characters;
    reply.runes = account.runes;
    for (const auto& [rcode, amount] : account.items) reply.inventory.push_back({.item_id = rcode, .quantity = amount});
}

// nickname TEXT
void Nickname(Call& call, const Words& words) {
    call.account.profile.nickname = words.Text(0);
}

// level N [exp=BEYOND]: the player's, which can only rise. It brings no stamina.
void Level(Call& call, const Words& words) {
    const Stamina stamina = call.account.stamina;
    const int64_t missing =
        call.tables.GetUserAccumulateExp(words.Number(0)) + words.Option("exp", 0) - call.account.profile.exp;
    Require(missing >= 0);
    Optional<QuestDelta> untold;
    call.GrantUserExp(static_cast<int>(missing), untold);
    call.account.stamina = stamina;
}

// registered DAYS: so many days ago.
void Registered(Call& call, const Words& words) {
    call.account.profile.register_at = Stamp(call.now - words.Number(0) * SECONDS_PER_DAY);
}

const Routes ROUTES(Lobby);
const Verb NICKNAME("nickname", Nickname);
const Verb LEVEL("level", Level);
const Verb REGISTERED("registered", Registered);

}  // namespace
}  // namespace StandIn
