// The services with which a player signs in, and what they answer.
#pragma once

#include <string>

#include "base/enum.h"

namespace Larch::Auth {

FLAG_ENUM(PlatformServiceType, None = 0, Guest = 1, Facebook = 2, GooglePlay = 4, AppleGameCenter = 8);

ENUM(ResultCode, SUCCESS = 0, UNKNOWN_ERROR = 100, INVALID_PARAMETER = 101, CANCELED = 200, UESR_CANCEL = 201,
     LINKED_PLATFORM_ACCOUNT = 300, NOT_ENOUGH_MULTI_ACCOUNT = 400, IDTOKEN_EMPTY = 500, IDTOKEN_EXPIRED = 600);

struct AuthResult {
    ResultCode nresult = ResultCode::SUCCESS;
    std::string msg = {};
};

}  // namespace Larch::Auth

using Larch::Auth::AuthResult;
using Larch::Auth::PlatformServiceType;
using AuthCode = Larch::Auth::ResultCode;
