// The refusals of a request that a screen has words for, as a table:
//
//     const auto left = co_await Busy(ReqGuildQuit());
//     TellRefusal(left, {ToastFor(GUILD_NOT_YET, TOO_EARLY),
//                        DialogFor(GUILD_NOT_FOUND, NOTICE_TITLE, GUILD_IS_GONE, LeaveHall)});
#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <string>

#include "net/request.h"

// How one result code is told.
struct RefusalNotice {
    ResultCode code;
    std::string message;
    // A toast has none.
    std::optional<std::string> title{};
    std::function<void()> on_ok{};
};

RefusalNotice ToastFor(ResultCode code, std::string message);
RefusalNotice DialogFor(ResultCode code, std::string title, std::string message, std::function<void()> on_ok = {});

// Takes a refusal that is listed, and tells of it. Any other is left to the common notice.
void TellRefusal(const Outcome& outcome, std::initializer_list<RefusalNotice> notices);
