// The publisher's notices and web pages, by way of the game server. None of these needs a login.
#pragma once

#include <string>

#include "net/request.h"

// Answers the notices as JSON text.
Request<std::string> ReqNoticeList(std::string os);
// Each answers the address of its page.
Request<std::string> ReqCouponUrl(std::string os);
Request<std::string> ReqCustomerServiceUrl(std::string os, std::string version);
