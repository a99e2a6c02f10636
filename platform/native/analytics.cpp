/*
 * Hands events to the handlers that have been added. Both senders run the one list that OnEvent
 * holds, and closing the layer empties it.
 */
#include "platform/native/analytics.h"

#include "platform/loop/loop.h"

namespace Analytics {
namespace {

const PhaseHook CLOSE(Phase::Close, [] { OnEvent().Clear(); });

}  // namespace

void Send(std::string name, std::string key, std::string value) {
    Event event{std::move(name), {}, std::nullopt};
    // An empty key drops the value too, leaving the parameters empty.
    if (!key.empty()) event.parameters.emplace(std::move(key), std::move(value));
    OnEvent().Run(event);
}

void SendAdvertising(std::string name, float sum, std::map<std::string, std::string> parameters) {
    OnEvent().Run({std::move(name), std::move(parameters), sum});
}

HandlerList<const Event&>& OnEvent() {
    static HandlerList<const Event&> handlers;
    return handlers;
}

}  // namespace Analytics
