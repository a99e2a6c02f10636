// A server inside this process, for tests and the driver.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/net/transfers.h"

// What such a server answers, and how that travels.
struct LocalReply {
    HttpResponse response;
    // From the request to the reply's end, on the frames' real-time clock.
    double seconds = 0;
    // Bytes keep coming all that time.
    bool trickles = false;
    // The connection breaks before the end.
    bool is_cut = false;
};

// For as long as it lives, it gets every transfer whose address begins with its own, and no socket is opened for them.
// Of several that fit, the newest gets it.
// Posts, gets and downloads keep their queue, their cookies and their time-outs, but all of it runs on the game thread
// and by the frames' clock: the same frames give the same run. It may outlive the layer's closing.
class LocalServer {
public:
    // `answer` sees the request with the header "Cookie" added, at the start of a frame.
    LocalServer(std::string address, std::function<LocalReply(const HttpRequest&)> answer);
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;
    ~LocalServer();

    // Whether no transfer is under way.
    bool IsIdle() const { return m_visits.empty(); }

    // For the transfers. The first two tell whether it was a local server's.
    static bool Take(uint64_t number, const std::shared_ptr<Transfer>& transfer);
    static bool Drop(uint64_t number);
    static void ClearCookies();
    static std::vector<std::pair<uint64_t, TransferEnd>> TakeAllEnded();

private:
    struct Visit {
        std::shared_ptr<Transfer> transfer;
        // None while it waits its turn.
        std::optional<LocalReply> reply = {};
        double sent_at = 0;
    };

    void TakeEnded(std::vector<std::pair<uint64_t, TransferEnd>>& ended);
    void Ask(Visit& visit);
    std::optional<TransferEnd> EndOf(Visit& visit);
    void KeepCookies(const HttpResponse& response);

    std::string m_address;
    std::function<LocalReply(const HttpRequest&)> m_answer;
    // Oldest first.
    std::map<uint64_t, Visit> m_visits;
    std::map<std::string, std::string> m_cookies;
};
