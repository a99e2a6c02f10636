/*
 * Orders the inventory's lists and works out how many of a thing can be used or made. The sorts
 * build a tuple of keys for an entry and hand it to SortDown, which puts the greater first, so a
 * rising order is had by negating a key. Only WearersOf reads the player's state; the others work
 * on their arguments alone.
 */
#include "features/growth/inventory/inventory_rules.h"

#include <algorithm>
#include <climits>
#include <tuple>

#include "data/local_game_data.h"
#include "features/common/sort_drop_down.h"
#include "features/growth/artifacts/artifact_rules.h"
#include "state/present.h"
#include "state/remote_save_data.h"

using GameData::ArtifactType;
using GameData::CheckType;
using GameData::ItemCategory;

namespace {

constexpr int MAX_ITEM_AMOUNT = 100;
constexpr int MAX_REVEALED_AMOUNT = 10;

// The entry with the greater key comes first.
template <class T, class KeyOf>
void SortDown(std::vector<T>& list, KeyOf key_of) {
    // Stable, so entries with equal keys keep the order they came in.
    std::ranges::stable_sort(list, std::greater(), key_of);
}

// Its sign makes a key rise where the order asks for that.
int RarityKey(const InvenItemInfo& item, SortList order) {
    // With rarities numbered 1 and 3, RARITY_ASC gives -1 and -3, and 1 comes first. The orders by
    // amount and recency use the falling form to break ties.
    return order == SortList::RARITY_ASC ? -NumberOf(item.m_rarity) : NumberOf(item.m_rarity);
}

}  // namespace

SortList SortOf(SortChoice choice) {
    switch (choice.option) {
        case BY_RARITY: return choice.ascending ? SortList::RARITY_ASC : SortList::RARITY_DESC;
        case BY_AMOUNT: return choice.ascending ? SortList::AMOUNT_ASC : SortList::AMOUNT_DESC;
        default: return SortList::RECENTLY;
    }
}

void SortItems(std::vector<ItemRef>& items, SortList order) {
    SortDown(items, [order](const ItemRef& item) {
        const int quantity = item->m_item_info.m_n_quantity;
        const bool by_recency = order == SortList::RECENTLY;
        // By amount upward, quantities 5 and 20 give -5 and -20, so 5 leads. By recency it is 1
        // for new items and 0 for others. By rarity it is 0 throughout, which leaves the decision
        // to the next key.
        const int first = order == SortList::AMOUNT_DESC  ? quantity
                          : order == SortList::AMOUNT_ASC ? -quantity
                                                          : by_recency && item->m_b_is_new;
        const std::string_view last = by_recency ? item->m_item_info.m_rcode : std::string_view();
        return std::tuple(first, RarityKey(*item, order), item->m_n_sort_order, quantity, last);
    });
}

void SortPieces(std::vector<Piece>& pieces, SortList order, bool worn_first) {
    SortDown(pieces, [=](const Piece& piece) {
        const InvenItemInfo& item = piece.stack;
        // By recency it no longer matters who wears a piece. Otherwise the comparison serves both
        // wishes: with worn_first false, an unworn piece gives false == false, which is true, and
        // leads.
        const bool first = order == SortList::RECENTLY ? item.m_b_is_new : piece.IsWorn() == worn_first;
        return std::tuple(first, RarityKey(item, order), item.m_n_sort_order, std::string_view(item.m_item_info.m_id));
    });
}

std::vector<CharRef> WearersOf(ArtifactType type) {
    // A copy, so that erasing and sorting leave the roster as it is.
    std::vector<CharRef> wearers = Player().roster.m_l_own_char_info;
    std::erase_if(wearers, [type](const CharRef& one) { return !one->GetArtifactByType(type).HasPieces(); });
    SortDown(wearers, [](const CharRef& one) {
        return std::tuple(one->m_rarity, one->m_n_awaken, one->m_n_level, one->m_n_db_id);
    });
    return wearers;
}

bool IsRevealedBox(const ItemInfo& item) {
    const bool is_common = item.m_category == ItemCategory::CHAR_RBOX_N || item.m_category == ItemCategory::ARTI_RBOX_N;
    // The two N categories are taken out by name, whatever the tests for random boxes say of them.
    return (item.IsCharRBox() || item.IsArtiRBox()) && !is_common;
}

int UseLimit(const ItemInfo& stack, CheckType check, int free_places) {
    if (check == CheckType::SELECT) return 1;
    const int usable = check == CheckType::CHAR ? std::min(stack.m_n_quantity, free_places) : stack.m_n_quantity;
    // A stack of 250 gives 100, or 10 for a revealed box. With no free places the minimum is 0 and
    // the clamp lifts it to 1, so the result does not prove that there is room.
    return std::clamp(usable, 1, IsRevealedBox(stack) ? MAX_REVEALED_AMOUNT : MAX_ITEM_AMOUNT);
}

CombineLimit CombineLimitOf(const GameData::JoItemCombineRow& recipe, const Inventory& inventory, int64_t gold,
                            int free_limit) {
    // A recipe without materials keeps this value, and then only the gold or free_limit bounds the
    // count.
    int most = INT_MAX;
    for (const ItemInfo& material : recipe.m_l_materials) {
        const int needed = material.m_n_quantity;
        // The scarcest material decides: 7 owned at 3 needed allow 2. A needed amount of 0 makes
        // the recipe impossible instead of dividing by zero.
        most = std::min(most, needed == 0 ? 0 : inventory.GetInvenItemAmount(material.m_rcode) / needed);
    }
    if (most <= 0) return {.condition = CombineCondition::NOT_ENOUGH_MATERIAL};

    // Looked at after the materials, so when both are lacking the material is reported. A recipe
    // without cost fails here too if free_limit is 0.
    const int64_t affordable = recipe.m_n_gold_cost == 0 ? free_limit : gold / recipe.m_n_gold_cost;
    if (affordable <= 0) return {.condition = CombineCondition::NOT_ENOUGH_GOLD};
    // Compared in 64 bits before narrowing; as most is an int, the smaller value fits one.
    return {.max_count = static_cast<int>(std::min<int64_t>(most, affordable))};
}
