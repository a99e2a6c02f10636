// Using, selling, combining and recycling items, and buying room.
#include "protocol/artifact.h"
#include "protocol/item.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Turns items into other things: boxes into their contents, stacks into gold, materials into a
// product, pieces into points, and diamonds into room. The handlers compare what the client claims
// to hold or pay with the account and the tables, and refuse when they differ. Use, Sell, Combine
// and RecyclePieces all take stacks through Spend, which does that check for each stack. Losses
// and gains are noted in the reply as they happen.
constexpr int GOLD_IN_A_PURSE = 5000;
constexpr std::string_view VILLAGER = "CHAR:39";

// Takes so many of a stack, which the client must have seen as it is.
void Spend(Call& call, const std::string& rcode, int count, int has, Optional<InventoryDelta>& delta) {
    // A request sent twice fails here: after 2 of 5 are spent, 3 are left and a has of 5 no longer
    // fits. A count of zero or less is refused before it reaches Pay.
    Require(count > 0 && has == call.Amount(rcode), ResultCode::ITEM_WRONG_COUNT);
    call.Pay({rcode, count}, ResultCode::ITEM_NOT_ENOUGH_ITEM, delta);
}

// The number of a character that can be summoned.
std::string DrawCharacter(Call& call) {
    std::vector<int> numbers;
    for (const GameData::JoCharAllyMasterRow& row : call.tables.m_char_ally_master.Rows()) {
        if (row.m_b_drop_check) numbers.push_back(row.id);
    }
    // The roll needs at least one number to choose from, so an empty list must be refused first.
    Require(!numbers.empty(), ResultCode::ITEM_NOT_USABLE);
    return std::to_string(numbers[call.Roll(static_cast<int>(numbers.size()))]);
}

// What a box holds stands in no table.
void OpenOne(Call& call, ItemCategory box, Optional<InventoryDelta>& delta) {
    switch (box) {
        case ItemCategory::GOLD_ITEM: return call.Grant({ItemCategory::GOLD, "0", GOLD_IN_A_PURSE}, delta);
        case ItemCategory::CHAR_RBOX_N: return call.Grant({VILLAGER, 1}, delta);
        case ItemCategory::CHAR_RBOX_ALL: return call.Grant({ItemCategory::CHAR, DrawCharacter(call), 1}, delta);
        case ItemCategory::ARTI_RBOX_ALL: {
            // The first roll picks the kind of piece and DrawCharacter the character it belongs
            // to, so only characters that can be summoned turn up.
            const ItemCategory piece = call.Roll(2) == 0 ? ItemCategory::ARTI_WPN : ItemCategory::ARTI_ARM;
            return call.Grant({piece, DrawCharacter(call), 1}, delta);
        }
        default: throw Refusal{ResultCode::ITEM_NOT_USABLE};
    }
}

// The kind must suit the box, and the character must be one that can be summoned and have the
// box's rarity. Characters, their CHAR_S items and both kinds of pieces carry the character's
// number as their id, so one look-up serves them all.
bool Offers(const Call& call, const GameData::JoItemInfoRow& box, const ItemInfo& wanted) {
    using enum ItemCategory;
    const ItemCategory kind = wanted.m_category;
    const bool is_its_kind = (box.item_category == CHAR_SBOX && kind == CHAR) ||
                             (box.item_category == CHAR_S_SBOX && kind == CHAR_S) ||
                             (box.item_category == ARTI_SBOX && (kind == ARTI_WPN || kind == ARTI_ARM));
    // An id that is not a number is looked up as 0, and a character that is not found makes the
    // answer false.
    const auto* character = call.tables.GetCharAllyData(Text::Parse<int>(wanted.m_id).value_or(0));
    return is_its_kind && character && character->m_b_drop_check && character->rarity == box.rarity;
}

void Use(Call& call, const ItemUseRequest& request, ItemUseResponse& reply) {
    const GameData::JoItemInfoRow& box = Require(call.tables.GetItemInfoRow(request.item_id));
    // Takes all the boxes in one go: a second Spend with the same has would find the amount
    // changed.
    Spend(call, request.item_id, request.howmany, request.has, reply.delta);
    if (request.want) {
        // One choice holds for all the boxes, so three boxes give three of the same item.
        const ItemInfo wanted(request.want->item_id, request.howmany);
        Require(Offers(call, box, wanted), ResultCode::ITEM_NOT_USABLE);
        call.Grant(wanted, reply.delta);
    } else {
        // Without a choice each box is opened by itself, so three boxes can give three different
        // characters.
        for (int i = 0; i < request.howmany; ++i) OpenOne(call, box.item_category, reply.delta);
    }
}

void Sell(Call& call, const ItemSellRequest& request, ItemSellResponse& reply) {
    for (const ItemSellRequest::Which& sold : request.items) {
        const int64_t price = Require(call.tables.GetItemInfoRow(sold.item_id)).sell_gold;
        Require(price > 0, ResultCode::ITEM_NOT_SELLABLE);
        // The amount is compared anew for each entry. If 10 are held and the same item is listed
        // twice with 3 each, the second entry must say 7.
        Spend(call, sold.item_id, sold.howmany, sold.has, reply.selled);
        // The price is held in 64 bits, so the product is worked out in 64 bits too.
        reply.earned += price * sold.howmany;
    }
    // Runs from right to left: the wallet gains the whole sum once, and the reply gets the new
    // balance.
    reply.gold = call.account.wallet.gold += reply.earned;
}

void Combine(Call& call, const ItemCombineRequest& request, ItemCombineResponse& reply) {
    const auto& recipe = Require(call.tables.GetCombineInfoRow(request.recipe_id), ResultCode::ITEM_WRONG_RECIPE);
    // Materials are compared by position, so the client must send as many as the recipe has, in
    // the same order.
    Require(request.items.size() == recipe.m_l_materials.size(), ResultCode::ITEM_WRONG_RECIPE);
    for (size_t i = 0; i < request.items.size(); ++i) {
        const ItemCombineRequest::Which& given = request.items[i];
        const ItemInfo& needed = recipe.m_l_materials[i];
        // The product is widened to 64 bits so that a large count cannot overflow. With 3 needed
        // and a count of 4, exactly 12 must be given. For a material with a positive quantity, a
        // count of zero or less leads to a howmany that Spend refuses.
        Require(given.item_id == needed.m_rcode && given.howmany == int64_t{needed.m_n_quantity} * request.count,
                ResultCode::ITEM_WRONG_RECIPE);
        Spend(call, given.item_id, given.howmany, given.has, reply.delta);
    }

    int64_t& gold = call.account.wallet.gold;
    const int64_t cost = int64_t{recipe.m_n_gold_cost} * request.count;
    // The client must have shown the full cost: 3 products at 500 gold each need a need_gold of
    // 1500.
    Require(request.need_gold == cost && request.has_gold == gold && cost <= gold, ResultCode::ITEM_WRONG_COST);
    // The name gold refers to the wallet itself, so this pays and reports the rest at once.
    reply.gold = gold -= cost;
    const ItemInfo made(recipe.m_result.m_rcode, recipe.m_result.m_n_quantity * request.count);
    call.Grant(made, reply.delta);
    // The pop-up shows the first item, so a character is told as one too.
    if (made.m_category == ItemCategory::CHAR) reply.delta->item_added.push_back(ItemOf(made));
}

void BuyRoom(Call& call, const InventoryBuyRequest& request, InventoryBuyResponse& reply) {
    const GameData::JoConstDataRow& terms = call.tables.ConstData();
    const bool for_runes = request.what == InventoryBuyRequest::InvenType::Rune;
    const int price = for_runes ? terms.m_n_rune_inventory_dia : terms.m_n_gate_inventory_dia;
    // The steps that fit between the first limit and the soft limit, rounded down: from 100 to 310
    // by 20 makes 10.
    const int most_steps = for_runes ? (terms.m_n_rune_inventory_soft_limit - terms.m_n_rune_inventory_first_limit) /
                                           terms.m_n_rune_inventory_add
                                     : (terms.m_n_gate_inventory_soft_limit - terms.m_n_gate_inventory_first_limit) /
                                           terms.m_n_gate_inventory_add;
    int& steps = for_runes ? call.account.profile.more_rune : call.account.profile.more_char;

    // Compared with what is left, since adding a huge count to steps could overflow. With 8 of 10
    // steps taken, a count of 3 is refused.
    Require(request.count > 0 && request.count <= most_steps - steps, ResultCode::ITEM_WRONG_COUNT);
    // Here cost is the price of one step, not the sum: two steps at 100 send 100 and pay 200.
    Require(request.cost == price && request.has == call.account.wallet.diamond, ResultCode::ITEM_WRONG_COST);
    reply.dia = call.Pay({ItemCategory::DIA, "0", price * request.count}, ResultCode::SHOP_NOT_ENOUGH_COST);
    steps += request.count;
}

void RecyclePieces(Call& call, const CharArtiRecycleRequest& request, CharArtiRecycleResponse& reply) {
    int count = 0;
    for (const CharArtiRecycleRequest::Param& pieces : request.param_) {
        const GameData::JoItemInfoRow& row = Require(call.tables.GetItemInfoRow(pieces.item_id));
        Require(row.inven_category == GameData::InvenCategory::ARTIFACT);
        Spend(call, pieces.item_id, pieces.howmany, pieces.has, reply.removed);
        // The points for a piece depend on its rarity, so each stack is worked out on its own and
        // added to the wallet at once.
        call.account.wallet.arti += pieces.howmany * Require(call.tables.GetArtiRecycleRow(row.rarity)).m_n_arti_profit;
        count += pieces.howmany;
    }
    reply.point = call.account.wallet.arti;
    // Counts the pieces of all stacks together, whatever their rarity: stacks of 3 and 4 count as
    // 7.
    call.CountQuest(QuestEventID::Q_ARTI_RECYCLE, count, reply.quest);
}

// character-room STEPS: the room for characters has been enlarged so many times.
void CharacterRoom(Call& call, const Words& words) {
    // Sets the steps outright, without the price and the limit that BuyRoom keeps.
    call.account.profile.more_char = words.Number(0);
}

// rune-room STEPS: the same for runes.
void RuneRoom(Call& call, const Words& words) {
    call.account.profile.more_rune = words.Number(0);
}

const Routes ROUTES(Use, Sell, Combine, BuyRoom, RecyclePieces);
const Verb CHARACTER_ROOM("character-room", CharacterRoom);
const Verb RUNE_ROOM("rune-room", RuneRoom);

}  // namespace
}  // namespace StandIn
