/*
 * Answers transfers inside the process by calling a function, and plays out the time each reply
 * takes. Servers list themselves in one shared vector, where Take looks for an address that fits.
 * TakeAllEnded goes through the visits of each server: Ask fetches a reply that is not there yet,
 * and EndOf holds the time since then against the reply's length and the request's limits. Ends
 * are only collected here, so callbacks run after these loops and can begin or abort transfers
 * without disturbing them.
 */
#include "platform/net/local_server.h"

#include <algorithm>
#include <ranges>

#include "base/files.h"
#include "base/text.h"
#include "platform/loop/clock.h"

namespace {

std::vector<LocalServer*> servers;

// A limit of zero or less means none, and a time equal to the limit is still within it.
bool IsOver(double seconds, float limit) {
    return limit > 0 && seconds > limit;
}

}  // namespace

LocalServer::LocalServer(std::string address, std::function<LocalReply(const HttpRequest&)> answer)
    : m_address(std::move(address)), m_answer(std::move(answer)) {
    servers.push_back(this);
}

LocalServer::~LocalServer() {
    // Leaving the list first keeps Drop, which Abort calls, from erasing out of m_visits while the
    // loop walks it, and keeps transfers begun by a callback from coming here.
    std::erase(servers, this);
    for (const auto& [number, visit] : m_visits) Transfers::Abort(number);
}

bool LocalServer::Take(uint64_t number, const std::shared_ptr<Transfer>& transfer) {
    for (LocalServer* server : std::views::reverse(servers)) {
        if (!transfer->request.address.starts_with(server->m_address)) continue;
        server->m_visits[number] = {transfer};
        return true;
    }
    return false;
}

bool LocalServer::Drop(uint64_t number) {
    return std::ranges::any_of(servers, [&](LocalServer* server) { return server->m_visits.erase(number) > 0; });
}

void LocalServer::ClearCookies() {
    for (LocalServer* server : servers) server->m_cookies.clear();
}

std::vector<std::pair<uint64_t, TransferEnd>> LocalServer::TakeAllEnded() {
    std::vector<std::pair<uint64_t, TransferEnd>> ended;
    for (LocalServer* server : servers) server->TakeEnded(ended);
    return ended;
}

// Of those that wait their turn, one is answered in a frame at the most.
void LocalServer::TakeEnded(std::vector<std::pair<uint64_t, TransferEnd>>& ended) {
    bool is_turn_taken = false;
    for (auto next = m_visits.begin(); next != m_visits.end();) {
        const auto entry = next++;
        Visit& visit = entry->second;
        // The oldest of these takes the turn even while its reply is still travelling, so younger
        // ones stay unasked until it has gone.
        if (visit.transfer->waits_its_turn && std::exchange(is_turn_taken, true)) continue;
        if (!visit.reply) Ask(visit);
        if (std::optional<TransferEnd> end = EndOf(visit)) {
            ended.emplace_back(entry->first, std::move(*end));
            m_visits.erase(entry);
        }
    }
}

void LocalServer::Ask(Visit& visit) {
    HttpRequest request = visit.transfer->request;
    std::vector<std::string> cookies;
    for (const auto& [name, value] : m_cookies) cookies.push_back(name + "=" + value);
    if (request.in_session && !cookies.empty()) request.headers.emplace_back("Cookie", Text::Join(cookies, "; "));
    visit.reply = m_answer(request);
    visit.sent_at = Clock::RealTime();
}

std::optional<TransferEnd> LocalServer::EndOf(Visit& visit) {
    Transfer& transfer = *visit.transfer;
    LocalReply& reply = *visit.reply;
    // The cap keeps a long frame from timing out a reply that was there in time: with a reply of 3
    // s, a limit of 5 s and 8 s gone by, 3 is compared and the transfer finishes.
    const double seconds = std::min(Clock::RealTime() - visit.sent_at, reply.seconds);
    const HttpLimits& limits = transfer.request.limits;
    if (IsOver(seconds, limits.total) || (!reply.trickles && IsOver(seconds, limits.silence))) {
        return TransferEnd{.state = HttpState::TimedOut};
    }
    if (seconds < reply.seconds) {
        if (reply.trickles) transfer.progress = static_cast<float>(seconds / reply.seconds);
        return std::nullopt;
    }

    // Cookies are kept even if the reply is then cut off or its file cannot be written.
    if (transfer.request.in_session) KeepCookies(reply.response);
    if (reply.is_cut) return TransferEnd{.error = "The connection was closed before the reply's end"};
    if (transfer.file && reply.response.IsSuccess()) {
        const std::error_code error = Files::Write(*transfer.file, std::exchange(reply.response.body, {}));
        if (error) return TransferEnd{.error = error.message(), .disk_error = error};
    }
    return TransferEnd{.state = HttpState::Finished, .response = std::move(reply.response)};
}

void LocalServer::KeepCookies(const HttpResponse& response) {
    for (const auto& [name, value] : response.headers) {
        // "a=1; Path=/" becomes "a=1" and is kept as 1 under the name a. Without a semicolon the
        // whole value is taken.
        const std::string cookie = value.substr(0, value.find(';'));
        const size_t equals = cookie.find('=');
        if (Text::Lower(name) != "set-cookie" || equals == std::string::npos) continue;
        m_cookies[cookie.substr(0, equals)] = cookie.substr(equals + 1);
    }
}
