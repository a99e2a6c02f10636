/*
 * Opens the pop-up of the most used characters, and fetches its data first if what the player's
 * state holds isn't from this week.
 */
#include "features/arena/door.h"

#include "base/utility_time.h"
#include "features/arena/most_char_panel.h"
#include "net/modes/arena_requests.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace Arenas {
namespace {

Routine CoShowMostUsed() {
    const int64_t fetched = Player().m_arena.m_n_most_data_received_time;
    // A time of 0 means that nothing has been fetched yet, so it is ruled out before the week is
    // compared.
    const bool is_fresh = fetched != 0 && UtilityTime::CheckInWeek(fetched);
    // If the fetch fails, no pop-up opens and the routine simply ends.
    if (is_fresh || co_await Busy(ReqArenaMostUsedChar())) co_await ShowPopUp<MostCharPanel>();
}

}  // namespace

RoutineHandle ShowMostUsed() {
    return StartFlow(CoShowMostUsed());
}

}  // namespace Arenas
