// What the other rooms may ask of the raid's screens.
#pragma once

#include "platform/routine/job.h"

namespace RaidScreens {

// Has the raid's panel made if need be, and draws it anew; showing it is up to the caller. False when there is none.
Job<bool> Prepare();

}  // namespace RaidScreens
