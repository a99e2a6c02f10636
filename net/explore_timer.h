// Collects finished expeditions: one for whoever asks, and all while the explore screen is watched.
#pragma once

#include <functional>

#include "platform/routine/job.h"
#include "state/explore_slots.h"

// Collects an expedition whose time is up, behind the loading screen, and has its result shown. It ends when that is
// closed; the party may be off again by then. After a failure it says false, and no expedition is due for a while.
Job<bool> CollectExpedition(ExploreSlots::Slot& slot);

// The explore screen, as the timer needs it.
struct ExploreScreen {
    std::function<bool()> is_on_top = [] { return false; };
    // Runs every second.
    std::function<void()> refresh = [] {};
    // An expedition was collected here, and its result closed.
    std::function<void()> on_collected = [] {};
};

// Ticks for the screen, now and every second from now on; if no party is away, it stops that instead. A tick does
// nothing while the screen is covered or the loading screen is up. Otherwise it collects one expedition whose time is
// up, behind the loading screen, which whoever shows the result takes away.
void UpdateExploreSchedule(ExploreScreen screen);
void RemoveExploreSchedule();
