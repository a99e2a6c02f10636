// Stream sockets that never make the frame wait.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <system_error>

// One TCP connection to an IPv4 server. Every call returns at once, so its owner asks again each frame. A failure is
// raised as std::system_error. Dropping the socket shuts it down in both directions.
class TcpSocket {
public:
    // Begins to connect to a dotted address.
    TcpSocket(const std::string& ip, int port);
    TcpSocket(const TcpSocket&) = delete;
    TcpSocket& operator=(const TcpSocket&) = delete;
    ~TcpSocket();

    // Whether the server has accepted by now.
    bool FinishConnecting();
    // Sends what the system takes now, and tells how much that was.
    size_t Send(std::span<const uint8_t> bytes);
    // Fills the start of a buffer and tells the count: 0 when the server has closed, none when nothing has arrived.
    std::optional<size_t> Receive(std::span<uint8_t> buffer);

private:
    int m_socket = -1;
};
