// A service's token as the authentication server wants it.
#pragma once

#include <string>

#include "net/request.h"
#include "protocol/auth.h"
#include "state/account/sign_in_types.h"

// None for NullPlatform, and for a platform that this client doesn't know.
PlatformServiceType GetPlatformServiceType(protos::LoginPlatform platform);
// The block that names a service and holds its credential; an empty one for what is no single service.
protos::PlatformLinkRequest::Auth GetLinkRequestBlock(PlatformServiceType type, const std::string& token);
// Sends that credential to its service's path at the authentication server.
Request<protos::AuthResponse> ReqAuth(std::string_view server, PlatformServiceType type, const std::string& token);
