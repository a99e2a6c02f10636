/*
 * Opens web and store addresses in the system's browser. Open refuses and logs other schemes, then
 * tells the handlers, and only then tries the browser.
 */
#include "platform/native/browser.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include <SDL.h>

#include "base/log.h"
#include "base/text.h"
#include "platform/loop/loop.h"

namespace Browser {
namespace {

const PhaseHook CLOSE(Phase::Close, [] { OnOpen().Clear(); });

bool HasScheme(std::string_view address, std::string_view scheme) {
    return address.size() > scheme.size() && Text::Lower(address.substr(0, scheme.size())) == scheme;
}

// SDL takes a missing program for a browser that has opened.
bool HasOpener() {
    const char* folders = std::getenv("PATH");
    return folders && std::ranges::any_of(Text::Split(folders, ':'), [](std::string_view folder) {
               std::error_code unreadable;
               // With an error code, a folder that cannot be read counts as lacking the program
               // instead of throwing.
               return std::filesystem::exists(std::filesystem::path(folder) / "xdg-open", unreadable);
           });
}

}  // namespace

bool IsWebAddress(std::string_view address) {
    return HasScheme(address, "http://") || HasScheme(address, "https://");
}

bool Open(const std::string& address) {
    if (!IsWebAddress(address) && !HasScheme(address, "market://")) {
        Log::Error("The browser only opens web and store addresses, not {0}", address);
        return false;
    }
    // Handlers hear of the address even when no browser can open and the result is false.
    OnOpen().Run(address);
    return !Device::IsHeadless() && HasOpener() && SDL_OpenURL(address.c_str()) == 0;
}

HandlerList<const std::string&>& OnOpen() {
    static HandlerList<const std::string&> handlers;
    return handlers;
}

}  // namespace Browser
