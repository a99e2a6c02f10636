// What an expedition has brought home.
#pragma once

#include <functional>
#include <vector>

#include "protocol/deltas.h"

// All that the reward screen shows, and what its two buttons do.
struct ExploreResult {
    int explore_id = 0;
    int party_id = 0;
    int quality = 0;
    protos::InventoryDelta drops;
    std::vector<protos::CharacterExpUpVerbose> members;
    std::function<void()> on_retry;
    std::function<void()> on_cancel;
};
