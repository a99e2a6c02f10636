// A request that the player waits for.
//
//     if (const auto got = co_await Busy(ReqMailReceive(tab, ids))) ShowRewards(*got);
#pragma once

#include <concepts>

#include "net/request.h"
#include "ui/loading.h"

// Covers the screen until a request has ended, and answers as that does once the screen is gone. The screen goes
// whatever becomes of the caller. A refusal that the caller doesn't take gets the common notice.
template <class Value>
Request<Value> Busy(const Request<Value>& request, LoadingImgType type = LoadingImgType::Progress) {
    Request<Value> uncovered;
    uncovered.trouble = request.trouble;
    const Job<> ended;
    const Job<> gone = ShowLoadingUntil(ended, type);
    request.Then([=](const Answer<Value>& answer) {
        gone.Then([uncovered, answer] { uncovered.Finish(answer); });
        ended.Finish();
    });
    return uncovered;
}

// The same for one that may answer from memory, and then needs no screen.
template <class Value>
Request<Value> BusyIfSent(const Request<Value>& request) {
    return request.IsDone() ? request : Busy(request);
}

// The same with the request's function and its arguments: `Busy(ReqMailReceive, tab, ids)`.
template <class... Arguments, std::invocable<Arguments...> Send>
auto Busy(Send send, Arguments&&... arguments) {
    return Busy(send(std::forward<Arguments>(arguments)...));
}
