// A character's weapon and armour: their levels, their stars and the pieces in their slots.
#include "protocol/artifact.h"
#include "standin/game/roster.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr int WEAPON = 1;
constexpr int ARMOR = 2;

// The ids count from 1, the list from 0: the weapon is at index 0, the armour at 1.
Character::Artifact& ArtifactOf(Character& character, int id) {
    Require(id == WEAPON || id == ARMOR);
    return character.artifacts.at(id - 1);
}

// The highest level that the artifact's present star allows.
int CapOf(const Call& call, const Character::Artifact& artifact) {
    return Require(call.tables.GetArtiStarUpRow(artifact.star)).max_lv;
}

// Only the material with the number of the artifact's star will do.
void PayMaterial(Call& call, ItemCategory category, int star, int count, Optional<InventoryDelta>& delta) {
    call.Pay({category, std::to_string(star), count}, ResultCode::ITEM_NOT_ENOUGH_ITEM, delta);
}

void LevelUp(Call& call, const CharArtiLevelUpRequest& request, CharArtiLevelUpResponse& reply) {
    Character& character = call.OwnCharacter(request.char_id);
    Character::Artifact& artifact = ArtifactOf(character, request.arti);
    Require(request.want > artifact.lv && request.want <= CapOf(call, artifact));
    // Counts the levels to be gained, so it must come before the loop raises the level: from 3 to
    // 6 it counts 3.
    call.CountQuest(QuestEventID::Q_ARTI_LEVEL_UP, request.want - artifact.lv, reply.quest);
    int count = 0;
    // Adds up the price of the levels reached, not of the one left: going from 3 to 5 takes the
    // amounts of rows 4 and 5.
    while (artifact.lv < request.want)
        count += Require(call.tables.GetArtiLvUpRow(++artifact.lv)).need_material.m_n_quantity;
    PayMaterial(call, ItemCategory::ARTIFACT_EXP, artifact.star, count, reply.inven);
    reply.updated = character;
}

void StarUp(Call& call, const CharArtiStarUpRequest& request, CharArtiStarUpResponse& reply) {
    Character& character = call.OwnCharacter(request.char_id);
    Character::Artifact& artifact = ArtifactOf(character, request.arti);
    // One star at a time, and only once the level has reached the present star's cap.
    Require(request.want == artifact.star + 1 && artifact.lv >= CapOf(call, artifact));
    // The amount comes from the row of the new star, the material from the old one. Going from 4
    // to 5 takes the count of row 5 in material 4, so the star may rise only after the payment.
    const int count = Require(call.tables.GetArtiStarUpRow(request.want)).need_material.m_n_quantity;
    PayMaterial(call, ItemCategory::ARTIFACT_STAR, artifact.star, count, reply.inven);
    artifact.star = request.want;
    reply.updated = character;

    call.CountQuest(QuestEventID::Q_ARTI_STAR_UP, 1, reply.quest);
    if (request.want == 5) call.CountQuest(QuestEventID::Q_ARTI_STAR_UP_5, 1, reply.quest);
    if (request.want == 6) call.CountQuest(QuestEventID::Q_ARTI_STAR_UP_6, 1, reply.quest);
}

// Filling an empty slot is free. A piece that leaves its slot costs gold, and returns to the inventory.
void Mount(Call& call, const CharArtiMountRequest& request, CharArtiMountResponse& reply) {
    Character& character = call.OwnCharacter(request.char_id);
    std::vector<int>& slots = ArtifactOf(character, request.arti).slots;
    // Slot numbers count from 1.
    Require(request.slot_no >= 1 && request.slot_no <= std::ssize(slots));
    int& slot = slots[request.slot_no - 1];
    const ItemCategory category = request.arti == WEAPON ? ItemCategory::ARTI_WPN : ItemCategory::ARTI_ARM;
    // The character's rarity sets both the price of taking a piece out and the rarity that a new
    // piece must have.
    const GameData::Rarity rarity = call.tables.GetCharRarity(character.no);
    const ItemInfo old_piece = slot == 0 ? ItemInfo() : ItemInfo(category, std::to_string(slot), 1);
    // The client must name the piece that is really in the slot, and a request that would change
    // nothing is refused.
    Require(request.item_old == old_piece.m_rcode && request.item_new != request.item_old);

    // Due whenever a piece leaves, whether another takes its place or not.
    const int price = slot == 0 ? 0 : Require(call.tables.GetArtiUnmountRow(rarity)).cost;
    Require(request.gold == price, ResultCode::CHAR_WRONG_COST);
    // The gold that the client believes it has matters only when there is something to pay.
    Require(price == 0 || request.has == call.account.wallet.gold, ResultCode::CHAR_WRONG_GOLD);
    reply.gold = PayForGrowth(call, price);

    call.Grant(old_piece, reply.inven);
    // Emptied first, so that a request without a new piece leaves it empty.
    slot = 0;
    if (!request.item_new.empty()) {
        const ItemInfo piece(request.item_new, 1);
        call.Pay(piece, ResultCode::ITEM_NOT_ENOUGH_ITEM, reply.inven);
        // A piece must be made for this kind of artifact, weapon or armour, and have exactly the
        // character's rarity.
        Require(piece.m_category == category && Require(call.tables.GetItemInfoRow(piece.m_rcode)).rarity == rarity);
        // The slot keeps just the piece's number. Its category follows from the artifact, which is
        // how the old piece is put together again above.
        slot = Text::Parse<int>(piece.m_id).value_or(0);
    }
    reply.mounted = character;
}

// artifact CHARACTER weapon|armor [level=N] [star=N]
void Raise(Call& call, const Words& words) {
    Character::Artifact& artifact =
        ArtifactOf(call.OwnCharacter(words.Number(0)), words.Text(1) == "weapon" ? WEAPON : ARMOR);
    // Sets the values directly, with no materials paid and no cap applied. An option left out
    // keeps the present value.
    artifact.lv = words.Option("level", artifact.lv);
    artifact.star = words.Option("star", artifact.star);
}

const Routes ROUTES(LevelUp, StarUp, Mount);
const Verb ARTIFACT("artifact", Raise);

}  // namespace
}  // namespace StandIn
