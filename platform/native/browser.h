// The browser outside the game.
#pragma once

#include <string>
#include <string_view>

#include "platform/scene/handler_list.h"

namespace Browser {

// Whether an address is of http or https.
bool IsWebAddress(std::string_view address);

// Opens a web address or one of the store, and tells whether a browser took it. Any other address is logged.
bool Open(const std::string& address);
// Hears every address that passes the check, also when headless, where no browser is started.
HandlerList<const std::string&>& OnOpen();

}  // namespace Browser
