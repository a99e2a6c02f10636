// The characters' locks, gain counts and recycling, and the lines by which an account's text equips a character.
#include "standin/game/roster.h"

#include "base/numbers.h"
#include "protocol/character.h"
#include "standin/game/arena_record.h"
#include "standin/game/explore_record.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// An id of 0 stands for an empty place, both among the runes and in the slots of the artifacts.
// One filled place is enough to make the character not free.
bool IsFree(const Character& character) {
    const auto is_empty = [](const auto& places) {
        return std::ranges::all_of(places, [](auto id) { return id == 0; });
    };
    return !character.locked && is_empty(character.runes) &&
           std::ranges::all_of(character.artifacts, is_empty, &Character::Artifact::slots);
}

// The reply tells the revision, so it is raised here.
void Lock(Call& call, const CharLockRequest& request, CharLockResponse& reply) {
    for (const CharLockRequest::Param& change : request.param_)
        call.OwnCharacter(change.char_id).locked = change.locked;
    // Raised once for the whole request, however many locks it changes.
    reply.inven_rev = ++call.account.revision;
}

void Gains(Call& call, const CharGainsRequest&, CharGainsResponse& reply) {
    for (const auto& [no, gains] : call.account.gains) reply.chargains.push_back({.no = no, .gains = gains});
}

// The points for star and rarity grow with each awakening, and the fraction is cut off at the end.
// With 15 points, 1 awakening and a correction of 0.5, 22.5 becomes 22. Without a row in the table
// the character is worth nothing.
int PointsFor(const Call& call, const Character& character) {
    const auto* row = call.tables.GetNormalRecycle(call.tables.GetCharRarity(character.no), character.star);
    const float points = row ? row->char_point_propit : 0;
    return Truncate(points + points * character.awaken * call.tables.ConstData().m_f_char_recycle_correction);
}

void Recycle(Call& call, const CharRecycleRequest& request, CharRecycleResponse& reply) {
    for (const int64_t id : request.char_ids) {
        // The points are reckoned before the character is spent, because its star and awakening
        // are gone with it afterwards.
        call.account.wallet.pchar += PointsFor(call, call.OwnCharacter(id));
        SpendCharacter(call, id, reply.inven);
    }
    // This is the new balance, not the gain.
    reply.point = call.account.wallet.pchar;
    // One deed per character, told in a single count.
    call.CountQuest(QuestEventID::Q_CHAR_RECYCLE, static_cast<int>(request.char_ids.size()), reply.quest);
}

// wear CHARACTER RUNE: both by their ids.
void Wear(Call& call, const Words& words) {
    const Rune& rune = call.OwnRune(words.Number(1));
    // Sockets are numbered from 1 and the places from 0, so a rune for socket 1 goes to place 0. A
    // socket beyond the places makes at() throw.
    call.OwnCharacter(words.Number(0)).runes.at(rune.sock - 1) = rune.id;
}

// fuse CHARACTER weapon|armor NO: a piece with this number goes into the artifact's first empty slot.
void Fuse(Call& call, const Words& words) {
    Character& character = call.OwnCharacter(words.Number(0));
    // The weapon is the first artifact and the armor the second; a word other than "weapon" means
    // the armor.
    std::vector<int>& slots = character.artifacts.at(words.Text(1) == "weapon" ? 0 : 1).slots;
    const auto empty = std::ranges::find(slots, 0);
    // An artifact with all its slots filled is refused, so no piece is overwritten.
    Require(empty != slots.end());
    *empty = words.Number(2);
}

const Routes ROUTES(Lock, Gains, Recycle);
const Verb WEAR("wear", Wear);
const Verb FUSE("fuse", Fuse);

}  // namespace

bool HasRosterRoom(const Call& call) {
    const GameData::JoConstDataRow& constants = call.tables.ConstData();
    const int bought = call.account.profile.more_char * constants.m_n_gate_inventory_add;
    // The limit grows by a fixed step for each extension bought: 100 at first and 2 extensions of
    // 5 make 110. The comparison is strict, so 109 characters leave room for one more and 110 do
    // not.
    return std::ssize(call.account.characters) < constants.m_n_gate_inventory_first_limit + bought;
}

void SpendCharacter(Call& call, int64_t id, Optional<InventoryDelta>& delta) {
    // The checks stand before the removal, so a refused character stays on the roster. StarUp and
    // Recycle both rely on them and do not repeat them.
    Require(IsFree(call.OwnCharacter(id)) && !IsDefending(call, id) && !IsExploring(call, id));
    call.RemoveCharacter(id, delta);
}

int64_t PayForGrowth(Call& call, int gold) {
    // Too little gold is refused with the code for characters, whichever feature asks for the
    // payment.
    call.Pay({ItemCategory::GOLD, "0", gold}, ResultCode::CHAR_NOT_ENOUGH_GOLD);
    return call.account.wallet.gold;
}

}  // namespace StandIn
