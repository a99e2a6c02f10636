/*
 * Checks the rules that order items and artifact pieces and those that limit how many can be used
 * or combined at once. It works on stacks made by hand, without a server or a running client. The
 * ordering tests sort a list and join the ids into one text, so a single comparison covers the
 * whole order. The limit tests run through tables in which each row lets a different bound decide.
 */
#include "features/growth/inventory/inventory_rules.h"

#include <gtest/gtest.h>

#include "features/growth/artifacts/artifact_rules.h"

namespace {

using GameData::CheckType;
using GameData::Rarity;

// The code is given whole, as in "GRA:1", while the tests read back m_id, which is the part after
// the colon. The defaults suit the tests where rarity and newness play no part.
InvenItemInfo Stack(std::string_view rcode, int quantity, Rarity rarity = Rarity::N, bool is_new = false) {
    return {.m_item_info = {rcode, quantity}, .m_rarity = rarity, .m_b_is_new = is_new};
}

TEST(InventoryRules, ItemsFollowEachOrder) {
    // Stacks 2 and 4 tie in rarity and in amount. They stay in the order 2, 4 both rising and
    // falling, so an ascending order is not the descending one reversed. For RECENTLY the only new
    // stack, 1, comes first.
    const std::pair<SortList, std::string_view> cases[] = {{SortList::RECENTLY, "1342"},
                                                           {SortList::RARITY_DESC, "3241"},
                                                           {SortList::RARITY_ASC, "1243"},
                                                           {SortList::AMOUNT_DESC, "2413"},
                                                           {SortList::AMOUNT_ASC, "3124"}};
    for (const auto& [order, expected] : cases) {
        std::vector<ItemRef> items;
        for (const InvenItemInfo& stack : {Stack("GRA:1", 5, Rarity::N, true), Stack("GRA:2", 9, Rarity::R),
                                           Stack("GRA:3", 1, Rarity::SR), Stack("GRA:4", 9, Rarity::R)})
            items.push_back(ItemRef(stack));
        SortItems(items, order);
        std::string ids;
        for (const ItemRef& item : items) ids += item->m_item_info.m_id;
        EXPECT_EQ(ids, expected) << NameOf(order);
    }
}

TEST(InventoryRules, WornPiecesStandApartAndIdsCompareAsTexts) {
    // All three share one rarity, so only the wearer and the id can part them. An empty character
    // is enough to make piece 5 a worn one.
    std::vector<Piece> pieces{{1001, Stack("ARTI_WPN:1001", 1)},
                              {5, Stack("ARTI_WPN:5", 1), CharRef(CharInfo())},
                              {999, Stack("ARTI_WPN:999", 1)}};
    const auto sorted = [&](bool worn_first) {
        SortPieces(pieces, SortList::RARITY_ASC, worn_first);
        std::string ids;
        for (const Piece& piece : pieces) ids += piece.stack.m_item_info.m_id + ' ';
        return ids;
    };
    EXPECT_EQ(sorted(true), "5 999 1001 ");
    // Without worn_first the worn piece goes to the end. The flag picks the side for the worn
    // group; it doesn't mix the group in with the rest.
    EXPECT_EQ(sorted(false), "999 1001 5 ");
}

TEST(InventoryRules, AUseIsLimitedByRoomRevealAndAHundred) {
    // The smallest bound wins. Of 25 boxes, the SSR and ALL ones stop at 10, while the N ones may
    // all be opened. Free places bind the CHAR boxes, 8 boxes with 3 places giving 3, but a
    // negative count still leaves 1. The ARTI box ignores the 0 places, a SELECT box goes one at a
    // time, and 250 gold items stop at 100.
    const struct {
        ItemInfo stack;
        CheckType check;
        int free_places, limit;
    } cases[] = {{{"CHAR_RBOX_SSR:1", 25}, CheckType::CHAR, 30, 10}, {{"CHAR_RBOX_N:1", 25}, CheckType::CHAR, 30, 25},
                 {{"CHAR_RBOX_ALL:1", 8}, CheckType::CHAR, 3, 3},    {{"CHAR_RBOX_ALL:1", 8}, CheckType::CHAR, -2, 1},
                 {{"ARTI_RBOX_ALL:1", 25}, CheckType::ALL, 0, 10},   {{"CHAR_SBOX:1", 4}, CheckType::SELECT, 30, 1},
                 {{"GOLD_ITEM:1", 250}, CheckType::ALL, 0, 100}};
    for (const auto& one : cases)
        EXPECT_EQ(UseLimit(one.stack, one.check, one.free_places), one.limit) << one.stack.m_rcode;
}

TEST(InventoryRules, ARecipeIsLimitedByItsScarcestPart) {
    Inventory inventory;
    for (const InvenItemInfo& stack : {Stack("GRA:1", 10), Stack("GRA:2", 7)})
        inventory.m_l_inven_items.push_back(ItemRef(stack));
    // With 10 and 7 parts in stock, needs of 3 and 4 allow 3 and 1, so the first row gives 1. In
    // the second, 250 gold at 100 each allows 2.
    const struct {
        int second_needed, cost;
        // Gold needs 64 bits: 1 << 32 cut to 32 bits would be 0 and would forbid the third recipe,
        // which the parts allow 3 times.
        int64_t gold;
        int max_count;
        CombineCondition condition;
    } cases[] = {{4, 100, 250, 1, CombineCondition::NONE},
                 {1, 100, 250, 2, CombineCondition::NONE},
                 {1, 1, int64_t{1} << 32, 3, CombineCondition::NONE},
                 {1, 0, 0, 2, CombineCondition::NONE},
                 {1, 100, 99, 0, CombineCondition::NOT_ENOUGH_GOLD},
                 {8, 100, 0, 0, CombineCondition::NOT_ENOUGH_MATERIAL}};
    // When both parts and gold are lacking, as in the last row, the missing material is the one
    // reported.
    for (const auto& one : cases) {
        const GameData::JoItemCombineRow recipe{.m_n_gold_cost = one.cost,
                                                .m_l_materials = {{"GRA:1", 3}, {"GRA:2", one.second_needed}}};
        // The final argument, 2, bounds only a recipe that costs nothing: the free row stops at 2
        // though the parts allow 3, while the paid row before it reaches 3.
        const CombineLimit limit = CombineLimitOf(recipe, inventory, one.gold, 2);
        EXPECT_EQ(limit.max_count, one.max_count);
        EXPECT_EQ(limit.condition, one.condition);
    }
}

}  // namespace
