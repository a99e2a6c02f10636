// Collects finished expeditions: one for whoever asks, and all while the explore screen is watched.
#pragma once

#include <functional>

#include "platform/routine/job.h"
#include "state/explore_slots.h"

// Collects an expedition whose time is up, behind the loading screen, and has its result shown. It ends when that is
// closed or has sent the party off again, which the answer tells. After a failure no expedition is due for a while.
enum class Collected { FAILED, SEEN, SENT_AGAIN };
Job<Collected> CollectExpedition(ExploreSlots::Slot& slot);

// The explore screen, as the timer needs it.
struct ExploreScreen {
    std::function<bool()> is_on_top = [] { return false; };
    // Runs every second, and after the reward dialog has sent the party off again.
    std::function<void()> refresh = [] {};
    // The reward dialog of this expedition was closed.
    std::function<void(int explore_id)> cancel = [](int) {};
};

// Takes the screen and, if a party is away, ticks now and every second from now on. A tick does nothing while the
// screen is covered or the loading screen is up. Otherwise it collects one expedition whose time is up, behind the
// loading screen, which whoever shows the result takes away.
void UpdateExploreSchedule(ExploreScreen screen);
// Stops the ticks: without force, only if no party is away. With force the screen is forgotten too.
void RemoveExploreSchedule(bool b_force_stop);
