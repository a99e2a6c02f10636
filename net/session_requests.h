// The requests about a whole session.
#pragma once

#include <string>

#include "net/request.h"

// The developers' login by name and password. It opens that user's session in place of the present one, and answers
// with the user's id.
Request<int64_t> ReqLogin(std::string login_id, std::string password);

// Has the server start the account anew. The player's state stays as it is until the next login.
Request<> ReqResetMara();
