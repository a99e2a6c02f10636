// Stand-in servers that the client reaches without a socket.
#pragma once

#include <optional>
#include <string_view>

#include "platform/net/local_server.h"
#include "standin/stand_in_server.h"

// For as long as it lives, the client's transfers to that server's address are answered in this process, with the
// server's faults played out on the frames' clock.
class InProcess : public LocalServer {
public:
    // `before` hears the path of each request before the server does.
    explicit InProcess(StandInServer& server, std::function<void(const std::string&)> before = {});
};

// The fault that a few words name, for one request to a path; none if they name none.
//
//     drop      hangs up unheard          cut       answers, but the reply breaks off
//     stall     never answers             damage    answers with the wrong bytes
//     delay 3   answers after 3 seconds   502       that status; "992 Some text" with that body
std::optional<StandInServer::Fault> FaultNamed(std::string_view path, std::string_view how);
