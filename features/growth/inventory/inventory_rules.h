// The orders of the inventory's lists, and how many of a thing can be used or made at once.
#pragma once

#include <vector>

#include "state/characters/char_info.h"
#include "state/goods/inventory.h"

struct Piece;
struct SortChoice;

ENUM(SortList, RECENTLY, RARITY_DESC, RARITY_ASC, AMOUNT_DESC, AMOUNT_ASC);

// The options of the drop-down for items, and of that for artifacts, which lacks the last.
enum SortOption { BY_RECENCY, BY_RARITY, BY_AMOUNT };
SortList SortOf(SortChoice choice);

void SortItems(std::vector<ItemRef>& items, SortList order);

// Except by recency, those that are worn stand apart: first, or last.
void SortPieces(std::vector<Piece>& pieces, SortList order, bool worn_first);
// The characters with any piece in their artifact of a kind, the best first.
std::vector<CharRef> WearersOf(GameData::ArtifactType type);

// Whether it is a random box whose gains are revealed one by one.
bool IsRevealedBox(const ItemInfo& item);
// The most of a stack that one use takes, with so many free places for characters. It is never below 1.
int UseLimit(const ItemInfo& stack, GameData::CheckType check, int free_places);

ENUM(CombineCondition, NONE, NOT_ENOUGH_GOLD, NOT_ENOUGH_MATERIAL);

// How often the player can afford a recipe, and what is lacking if not once.
struct CombineLimit {
    int max_count = 0;
    CombineCondition condition = CombineCondition::NONE;
};

// `free_limit` stands in for the gold's limit where a recipe costs none.
CombineLimit CombineLimitOf(const GameData::JoItemCombineRow& recipe, const Inventory& inventory, int64_t gold,
                            int free_limit);
