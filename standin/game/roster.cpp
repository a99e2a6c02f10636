// The characters' locks and gain counts, and the lines by which an account's text equips a character.
#include "protocol/character.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// The reply tells the revision, so it is raised here.
void Lock(Call& call, const CharLockRequest& request, CharLockResponse& reply) {
    for (const CharLockRequest::Param& change : request.param_)
        call.OwnCharacter(change.char_id).locked = change.locked;
    reply.inven_rev = ++call.account.revision;
}

void Gains(Call& call, const CharGainsRequest&, CharGainsResponse& reply) {
    for (const auto& [no, gains] : call.account.gains) reply.chargains.push_back({.no = no, .gains = gains});
}

// wear CHARACTER RUNE: both by their ids.
void Wear(Call& call, const Words& words) {
    const Rune& rune = call.OwnRune(words.Number(1));
    call.OwnCharacter(words.Number(0)).runes.at(rune.sock - 1) = rune.id;
}

// fuse CHARACTER weapon|armor NO: a piece with this number goes into the artifact's first empty slot.
void Fuse(Call& call, const Words& words) {
    Character& character = call.OwnCharacter(words.Number(0));
    std::vector<int>& slots = character.artifacts.at(words.Text(1) == "weapon" ? 0 : 1).slots;
    const auto empty = std::ranges::find(slots, 0);
    Require(empty != slots.end());
    *empty = words.Number(2);
}

const Routes ROUTES(Lock, Gains);
const Verb WEAR("wear", Wear);
const Verb FUSE("fuse", Fuse);

}  // namespace
}  // namespace StandIn
