// Whether the player has room for what is about to come.
//
//     if (!co_await CheckMaxItemCountPopup(mail.items)) co_return;
#pragma once

#include <span>

#include "data/item_info.h"
#include "platform/routine/job.h"

struct CharInfo;

// LACK: no room, but more can be bought. FULL: no more can.
ENUM(InventoryUsage, LACK, ENOUGH, FULL);
// How a stack would stand to its limit.
ENUM(HaveType, NONE, MAX_EQUAL, MAX_EXCEED);

// Without room, the dialog offers more of it or says that there is none.
InventoryUsage CheckMaxCharCountPopup(int added, bool with_dialog = true);
InventoryUsage CheckMaxRuneCountPopup(int added, bool with_dialog = true);
// That offer alone, for characters (GATE) or runes (INVENTORY_RUNE).
void OfferMoreRoom(GameData::ContentsType room);

// With `check_equal` a stack that is full or would run over answers MAX_EQUAL, which the player can't overrule.
HaveType CheckItemCount(std::string_view rcode, int added, bool check_equal = false);
HaveType CheckItemsCount(std::span<const ItemInfo> items);
// Whether to go on: at once when all fits, else as the player answers.
Job<bool> PushMaxItemPopup(HaveType have);
Job<bool> CheckMaxItemCountPopup(std::span<const ItemInfo> items);
Job<bool> CheckMaxItemCountPopup(std::string_view rcode, int added, bool check_equal = false);

// The points that making room by recycling a character brings.
int GetCharRecyclePoint(const CharInfo& character);
