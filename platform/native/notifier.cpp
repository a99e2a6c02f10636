/*
 * Holds notifications until their time on the real clock has come, then passes them to a node or
 * records them as shown. Schedule and the cancelling calls edit the waiting map, and a hook in the
 * Answers phase looks through it for what is due. The node name given to Start and the foreground
 * flag decide at that moment which way a notification goes. Closing resets the whole state.
 */
#include "platform/native/notifier.h"

#include <cmath>
#include <map>
#include <optional>

#include "base/log.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/native/native_messages.h"

namespace Notifier {
namespace {

struct Waiting {
    LocalNotification notification;
    double due = 0;
};

struct State {
    // The node that has started the notifier.
    std::optional<std::string> node_name;
    bool is_foreground = false;
    std::map<int, Waiting> waiting;
    std::map<int, LocalNotification> shown;
} state;

// A notification goes to the node only with a started notifier, in the foreground and with in_game
// set; it then never enters the shown map. A shown one replaces an earlier one of its id.
void Fire(const LocalNotification& notification) {
    if (state.node_name && state.is_foreground && notification.in_game) {
        NativeMessages::Send(*state.node_name, "OnLocalMessage", notification.message);
        return;
    }
    state.shown[notification.id] = notification;
    Log::Info("Notification: {0}: {1}", notification.title, notification.message);
}

void FireDue() {
    for (auto next = state.waiting.begin(); next != state.waiting.end();) {
        // The iterator moves on before the entry is handled, since erasing the entry would
        // invalidate it.
        const auto entry = next++;
        auto& [notification, due] = entry->second;
        if (due > Clock::RealTime()) continue;
        Fire(notification);

        // Repetitions that a sleeping machine has missed are left out.
        const double interval = notification.repeat_interval.TotalSeconds();
        if (interval > 0) {
            // Moves to the first multiple of the interval after now. Due at 100 with an interval
            // of 60, at 250: floor(150 / 60) + 1 = 3, so the next is due at 280.
            due += interval * (std::floor((Clock::RealTime() - due) / interval) + 1);
        } else {
            state.waiting.erase(entry);
        }
    }
}

const PhaseHook FIRE(Phase::Answers, FireDue);
const PhaseHook CLOSE(Phase::Close, [] { state = {}; });

}  // namespace

void Start(std::string node_name) {
    state.node_name = node_name;
    NativeMessages::Send(std::move(node_name), "OnUnregistered", "This machine has no push service");
}

void SetForeground(bool foreground) {
    state.is_foreground = foreground;
}

// The delay counts from this call, also when the id was waiting already. A shown notification of
// that id stays until it is replaced or cleared.
void Schedule(LocalNotification notification) {
    Waiting& waiting = state.waiting[notification.id];
    waiting.due = Clock::RealTime() + notification.delay.TotalSeconds();
    waiting.notification = std::move(notification);
}

void Cancel(int id) {
    state.waiting.erase(id);
}

void CancelAll() {
    state.waiting.clear();
}

void CancelNight() {
    std::erase_if(state.waiting, [](const auto& entry) { return entry.second.notification.at_night; });
}

void CancelShown() {
    state.shown.clear();
}

std::vector<LocalNotification> Scheduled() {
    std::vector<LocalNotification> all;
    for (const auto& [id, waiting] : state.waiting) all.push_back(waiting.notification);
    return all;
}

std::vector<LocalNotification> Shown() {
    std::vector<LocalNotification> all;
    for (const auto& [id, notification] : state.shown) all.push_back(notification);
    return all;
}

void Push(std::string text) {
    if (state.node_name) NativeMessages::Send(*state.node_name, "OnMessage", std::move(text));
}

}  // namespace Notifier
