// Requests that use, sell and combine items, and that buy room.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/item_info.h"
#include "net/request.h"
#include "protocol/deltas.h"

// Uses so many of an item; `chosen_rcode` is the choice from a box that offers one. The answer is what came and went.
Request<protos::InventoryDelta> ReqInvenItemUse(const std::string& rcode, int count,
                                                const std::string& chosen_rcode = {});
Request<> ReqItemSell(const std::string& rcode, int amount, int held);
// Makes a recipe so many times; the materials are those for once. The answer is what was made, and empty if the server
// names nothing.
Request<protos::Item> ReqItemCombine(int combine_id, const std::vector<ItemInfo>& materials, int count,
                                     int64_t need_gold);
// Buys so many steps of room for diamonds: with GATE for characters, else for runes.
Request<> ReqInvenBuy(GameData::ContentsType contents_type, int count);
