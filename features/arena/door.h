// What the other rooms may ask of the arena.
#pragma once

#include "platform/routine/routine.h"

namespace Arenas {

// Shows the characters that were used most last week, as a pop-up; they are fetched once a week. Ends when that
// is closed, or can't be shown. It may have had the character viewer meanwhile.
RoutineHandle ShowMostUsed();

}  // namespace Arenas
