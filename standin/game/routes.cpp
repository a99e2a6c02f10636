/*
 * Keeps the tables by which a path finds its handler, a deed its listeners and a text's verb its
 * meaning. Other files fill them through global objects, and Find looks entries up later.
 */
#include "standin/game/routes.h"

#include <stdexcept>

namespace StandIn {
namespace {

template <class Entry>
std::map<std::string_view, Entry>& Registered() {
    // Made on first use, so it is ready for global objects of other files, whatever order they
    // start in. The keys are views, so the names must outlive the table.
    static std::map<std::string_view, Entry> entries;
    return entries;
}

}  // namespace

Route& Route::Of(std::string_view path) {
    return Registered<Route>()[path];
}

const Route* Route::Find(std::string_view path) {
    const auto found = Registered<Route>().find(path);
    // Of makes an entry before it has a handler, so a path may be listed and still not be served.
    return found != Registered<Route>().end() && found->second.handler ? &found->second : nullptr;
}

void Route::Serve(std::string_view path, Kind request, Kind reply, Step handler) {
    Route& route = Of(path);
    if (route.handler) throw std::logic_error(Text::Fill("The path {0} has two handlers", path));
    route.request = request;
    route.reply = reply;
    route.handler = std::move(handler);
}

std::vector<DeedListener::Listen>& DeedListener::All() {
    static std::vector<Listen> all;
    return all;
}

Verb::Verb(std::string_view name, Apply apply) {
    if (!Registered<Apply>().emplace(name, apply).second) {
        throw std::logic_error(Text::Fill("The verb {0} has two meanings", name));
    }
}

Verb::Apply Verb::Find(std::string_view name) {
    const auto found = Registered<Apply>().find(name);
    return found == Registered<Apply>().end() ? nullptr : found->second;
}

}  // namespace StandIn
