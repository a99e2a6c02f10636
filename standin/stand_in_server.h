// What all stand-in servers share: a free port on the loopback address, and the ways in which they can be told to fail.
#pragma once

#include <climits>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

// An HTTP server that listens from its construction to its destruction and closes the connection after each reply.
// Requests are answered on threads of its own, several at once. One that is reached in process opens no port and only
// answers Deliver.
class StandInServer {
public:
    using Headers = std::multimap<std::string, std::string>;

    enum class Reach { Sockets, InProcess };

    struct Request {
        std::string method;
        // Without the first slash.
        std::string path;
        Headers headers;
        std::string body;
    };

    struct Reply {
        int status = 200;
        std::string body = {};
        // When set, the body is this file, sent piece by piece.
        std::filesystem::path file = {};
        Headers headers = {};
    };

    struct Fault {
        enum Kind {
            // Answers with `status` and `text`.
            Refuse,
            // Hangs up without looking at the request.
            Drop,
            // Answers after `seconds`.
            Delay,
            // Takes `seconds` over the body, but never falls silent for long.
            Trickle,
            // Accepts the request and then sends nothing.
            Stall,
            // Hangs up after half of the body that it has announced.
            Cut,
            // Sends half of the body as if that were all.
            EndEarly,
            // Sends as many bytes as it should, but the wrong ones.
            Damage,
        };

        Kind kind = Refuse;
        // It hits the next so many requests whose path holds this text.
        std::string path = {};
        int times = INT_MAX;
        int status = 503;
        double seconds = 0;
        std::string text = "Refused";
    };

    // A reply with its whole body as a fault has left it, and how it would travel.
    struct Delivery {
        Reply reply;
        // Until its end; never, for a stall.
        double seconds = 0;
        bool trickles = false;
        bool is_cut = false;
    };

    // Raises std::runtime_error when no port is to be had.
    explicit StandInServer(std::function<Reply(const Request&)> answer, Reach reach = Reach::Sockets);
    ~StandInServer();

    int Port() const;
    // "http://127.0.0.1:port/"; in process, a name of its own.
    std::string Address() const;
    // Answers inside this call, without a socket.
    Delivery Deliver(const Request& request);

    // Of several faults that fit a request, the oldest hits it.
    void Fail(Fault fault);
    // Forgets all faults.
    void Recover();
    // The paths that were asked for since the last call, in order of arrival.
    std::vector<std::string> TakeRequests();

private:
    class Listener;

    std::unique_ptr<Listener> m_listener;
    std::string m_address;
};
