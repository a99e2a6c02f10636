// The orders of character lists. An order is a list of keys; the first key in which two characters differ decides.
#pragma once

#include <vector>

#include "state/characters/char_info.h"

// One key of an order: a number that is read from a character, and which end of it comes first.
struct CharKey {
    int64_t (*read)(const CharInfo&);
    bool is_rising;
};

using CharOrder = std::vector<CharKey>;

// Characters that the order leaves equal stay as they were.
void SortChars(std::vector<CharRef>& list, const CharOrder& order);

// Unless they say otherwise, all put the materials last.
namespace CharOrders {

CharOrder ByPower(bool ascending);
CharOrder ByRarity(bool ascending);
CharOrder ByLevel(bool ascending);
CharOrder ByStar(bool ascending);
CharOrder ClassFirst(GameData::ClassType class_type);
// NONE puts those without a battle type first.
CharOrder BattleTypeFirst(GameData::CharBattleType battle_type);
CharOrder MaterialsFirst();
// An order with its ties settled as the roster does: by awakening, artifacts and age.
CharOrder Settled(CharOrder order);

// These have no ties. The last two put first who can gain a level, and a star.
CharOrder NewestFirst();
CharOrder ForLevelUp();
CharOrder ForStarUp();

}  // namespace CharOrders
