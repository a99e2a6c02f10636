// All classes of altered status, and the way from a type to its class.
#pragma once

#include "battle/engine/statuses/dot_statuses.h"
#include "battle/engine/statuses/lending_statuses.h"
#include "battle/engine/statuses/link_statuses.h"
#include "battle/engine/statuses/marker_statuses.h"
#include "battle/engine/statuses/stat_statuses.h"

namespace BattleEngine {

// A new, unopened status of that type, with 0 for all that its constructor takes. Throws for a type without a class.
AlteredStatusBase& MakeStatus(AlteredStatusType type, Pool& pool);

}  // namespace BattleEngine
