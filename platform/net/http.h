// The HTTP client.
//
//     const HttpResult result = co_await Http::Send({.address = address, .body = bytes});
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <system_error>
#include <utility>
#include <vector>

#include "base/enum.h"
#include "platform/routine/job.h"

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// How far a request has come. Any status from the server counts as Finished; the caller judges it.
ENUM(HttpState, Unsent, Finished, Error, Aborted, ConnectTimedOut, TimedOut);

// Time-outs in seconds, counted from the sending and not from the time in the queue. Zero means no limit.
struct HttpLimits {
    float connect = 5;
    float total = 15;
    // How long the server may send nothing; next to nothing, four times as long.
    float silence = 0;
};

// What is asked of a server and, once it has ended, how that went.
struct HttpRequest {
    std::string address;
    // With a body the request is a POST, without one a GET.
    std::optional<std::string> body = {};
    // They go out as they are; the layer adds only what the protocol needs.
    HttpHeaders headers = {};
    HttpLimits limits = {};
    // Whether it carries the cookies of the game's session, and keeps new ones. That is for the game's own servers.
    bool in_session = false;

    HttpState state = HttpState::Unsent;
    // For the state Error: what went wrong, and the calls that had sent the request.
    std::string error = {};
    std::string stack = {};
    // For a download, why its file could not be written.
    std::error_code disk_error = {};
};

// What a server answered.
struct HttpResponse {
    // In bytes. A longer reply is a failure, whoever asked for it.
    static constexpr size_t LONGEST_BODY = 64 << 20;

    bool IsSuccess() const { return status >= 200 && status <= 299; }
    // The first value of a header, whatever the letter case of its name; empty when there is none.
    std::string_view Header(std::string_view name) const;

    int status = 0;
    std::string status_text;
    HttpHeaders headers;
    std::string body;
};

struct HttpResult {
    HttpRequest request;
    // Only a finished request has one.
    std::optional<HttpResponse> response;
};

// A request under way. It answers once, at the start of a frame.
class HttpCall : public Job<HttpResult> {
public:
    // Gives it up: unless it has answered already, it does so inside this call, as Aborted.
    void Abort() const;

private:
    friend class Http;

    uint64_t m_transfer = 0;
};

// There is one connection for each server; further requests to it wait and go out in order. Redirects are not followed,
// and certificates and host names are always checked.
class Http {
public:
    static HttpCall Send(HttpRequest request);
    // Forgets the session's cookies before any request that is sent after this call.
    static void ClearCookies();
    // The developer setting without which plain HTTP only reaches this machine.
    static void AllowPlain(bool allowed);
};
