// Events for the services that count what players do.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "platform/scene/handler_list.h"

// A service hears of events by adding a handler. On this machine none does, so they go nowhere.
namespace Analytics {

struct Event {
    std::string name;
    std::map<std::string, std::string> parameters;
    // Only advertising events have a sum.
    std::optional<float> sum;
};

// An event with one named value or, for an empty key, with none.
void Send(std::string name, std::string key = {}, std::string value = {});
void SendAdvertising(std::string name, float sum, std::map<std::string, std::string> parameters);

HandlerList<const Event&>& OnEvent();

}  // namespace Analytics
