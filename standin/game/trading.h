// What all who sell something share.
#pragma once

#include "base/utility_time.h"
#include "standin/game/call.h"

namespace StandIn {

// Of one product.
struct Purchases {
    RECORD(Purchases);

    int FIELD(count);
    int64_t FIELD(last_time);
};

// Whether a count of that moment has started again since.
bool IsPastReset(const Call& call, ResetTimeType reset, int64_t time);

// The item that a currency is.
std::string RcodeOf(GameData::COST_TYPE currency);
// So many times the amount.
ItemInfo Times(int count, const ItemInfo& goods);
// Nobody pays for what would not fit.
void RequireRoomFor(const Call& call, const ItemInfo& goods);

}  // namespace StandIn
