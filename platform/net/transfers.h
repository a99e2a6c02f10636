// The border between the game thread and the thread that moves bytes. Only this module uses it.
#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <system_error>

#include "platform/net/http.h"

// One exchange with a server. Once it has begun, nothing in it changes but its progress.
struct Transfer {
    explicit Transfer(HttpRequest request) : request(std::move(request)) {}

    HttpRequest request;
    // Where the body of a successful answer goes instead of into the response.
    std::optional<std::filesystem::path> file;
    // A body of more bytes is a failure.
    uint64_t longest = HttpResponse::LONGEST_BODY;
    // Whether it queues behind earlier ones to the same server.
    bool waits_its_turn = false;
    bool may_be_plain = false;
    std::atomic<float> progress = 0;
};

// How a transfer ended.
struct TransferEnd {
    HttpState state = HttpState::Error;
    std::string error = {};
    // Why a file could not be written.
    std::error_code disk_error = {};
    std::optional<HttpResponse> response = {};
};

// All of these are for the game thread.
namespace Transfers {

// Hands a transfer to the worker and gives its number. `on_end` runs once, at the start of a later frame.
uint64_t Begin(std::shared_ptr<Transfer> transfer, std::function<void(HttpResult)> on_end);
// Ends a transfer that is still under way: its `on_end` runs inside this call.
void Abort(uint64_t number);

void ClearCookies();
void AllowPlain(bool allowed);

}  // namespace Transfers
