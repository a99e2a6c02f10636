// What the other rooms may ask of the expeditions.
#pragma once

#include "platform/routine/job.h"

namespace Explore {

// Opens the screen of the expeditions.
void Open();
// Collects the expedition of a party whose time is up, behind the loading screen, and shows its result. The job ends
// when that is closed; the party may be off again by then. After a failure it says false, and no expedition is due for
// a while.
Job<bool> Collect(int party_id);

}  // namespace Explore
