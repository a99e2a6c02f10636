/*
 * Once a second, while a screen is watched, looks for an expedition whose time is up and collects
 * it behind the loading screen. UpdateExploreSchedule sets the watched screen and starts the
 * timer, whose tick hands one due slot to CollectExpedition. The flag and the pause tie the ticks
 * to the answers: no tick acts during a collection, and failures put the next one off.
 */
#include "net/explore_timer.h"

#include <algorithm>

#include "base/utility_time.h"
#include "core/view_timer.h"
#include "net/explore_requests.h"
#include "net/hooks.h"
#include "platform/loop/loop.h"
#include "state/notices.h"
#include "state/remote_save_data.h"

namespace {

constexpr int FIRST_PAUSE_SECONDS = 10;
constexpr int LONGEST_PAUSE_SECONDS = 3600;

void UpdateExploreSearchingTime();

const ViewTimer TIMER(1, UpdateExploreSearchingTime);
ExploreScreen watched;
// A failure dialog takes the loading screen away, so that alone would not keep a second collection from starting.
bool is_collecting = false;
int pause_seconds = FIRST_PAUSE_SECONDS;

const PhaseHook CLOSE(Phase::Close, [] {
    watched = {};
    is_collecting = false;
    pause_seconds = FIRST_PAUSE_SECONDS;
});

// Each failure brings a notice, so a server that keeps refusing is asked ever more seldom.
void PauseAfterFailure() {
    Player().m_explore.m_n_next_collect_time = UtilityTime::curUnixTime() + pause_seconds;
    // The waits are 10 seconds, then 20, 40 and so on to 2560; the next doubling, 5120, is cut to
    // 3600.
    pause_seconds = std::min(2 * pause_seconds, LONGEST_PAUSE_SECONDS);
    NetHooks::Get().hide_loading();
}

void UpdateExploreSearchingTime() {
    // A copy, since a callback of the screen may replace or clear `watched` while it is still
    // running.
    const ExploreScreen screen = watched;
    if (is_collecting || NetHooks::Get().is_loading_up() || !screen.is_on_top()) return;
    if (ExploreSlots::Slot* slot = Player().m_explore.FirstDue()) {
        CollectExpedition(*slot).Then([](bool is_collected) {
            // Read again, as the screen may have changed or gone since the request was sent. The
            // default callbacks then do nothing.
            const ExploreScreen screen = watched;
            if (is_collected) screen.on_collected();
        });
    }
    screen.refresh();
}

}  // namespace

Job<bool> CollectExpedition(ExploreSlots::Slot& slot) {
    const Job<bool> seen;
    slot.finish_at.emplace();
    is_collecting = true;
    NetHooks::Get().show_loading();
    ReqFinishExplore(slot.party_id).Then([seen](const Answer<ExploreResult>& answer) {
        is_collecting = false;
        if (!answer) {
            PauseAfterFailure();
            return seen.Finish(false);
        }
        // Only a success brings back the first pause, so failures in a row keep doubling it.
        pause_seconds = FIRST_PAUSE_SECONDS;
        ExploreResult result = *answer;
        result.on_seen = [seen] { seen.Finish(true); };
        Notices().on_explore_result.Run(result);
    });
    return seen;
}

void UpdateExploreSchedule(ExploreScreen screen) {
    if (!Player().m_explore.existSearchingExplore()) return RemoveExploreSchedule();
    watched = std::move(screen);
    TIMER.Start();
}

void RemoveExploreSchedule() {
    watched = {};
    TIMER.Stop();
}
