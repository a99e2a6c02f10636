// What follows the full lobby reply before the lobby opens: all that belongs to running events is brought up to date.
#pragma once

#include "net/request.h"
#include "protocol/lobby.h"

// Builds the banners and fetches the festivals and the stores' counts, one after the other. A piece that is refused is
// logged and left out.
Request<> ReqEventProcess(Optional<protos::LobbyResponse::LevelupPackage> packages);

// Builds the lobby's banners anew from their table, whose days return every year. They are the only group that is made.
void BuildBanners();
