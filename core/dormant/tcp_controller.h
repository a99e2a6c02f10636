// A client for one raw TCP connection.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "base/field_table.h"
#include "core/dormant/tcp_socket.h"
#include "platform/scene/object.h"

namespace Kiln {

// Connects to an IPv4 server, sends bytes and hands over whatever arrives, without any framing. What the network does
// is told through the callbacks at the start of a frame; they may close, reopen or destroy the controller.
class TcpController : public Object {
public:
    static constexpr size_t BUFFER_SIZE = 1024;
    static constexpr int CONNECT_TIMED_OUT = 10060;

    struct Failure {
        // The system's error number, or CONNECT_TIMED_OUT.
        int code;
        std::string message;
    };

    TcpController();

    // Begins to connect, after closing what was open. A wrong address goes to the error callback inside the call.
    void Open(std::string_view ipAndport);
    void Open(const std::string& ip, int port);
    bool isConnected() const { return m_b_connect; }
    // Sends all the bytes, after those of earlier calls.
    void Send(Bytes sendData);
    // Closes the connection and tells so inside the call. Of what is still unsent, as much goes out as
    // the system takes at once.
    void Close();

    // For the loop: serves all controllers.
    static void PollAll();

    std::function<void()> m_on_connect_callback;
    // At most BUFFER_SIZE bytes at a time.
    std::function<void(const Bytes&)> m_on_recv_callback;
    // Once for each Send, when its last byte has gone out.
    std::function<void()> m_on_send_callback;
    std::function<void()> m_on_close_callback;
    // A failure ends the connection, so the close callback follows.
    std::function<void(const Failure&)> m_on_error_callback;

private:
    // Each does one thing, calls back as its last act, and tells whether there may be more to do.
    bool Poll();
    bool PollConnect();
    bool PollSend();
    bool PollReceive();

    void Flush();
    void Fail(const Failure& failure);
    void Drop();

    std::optional<TcpSocket> m_socket;
    bool m_b_connect = false;
    double m_connect_deadline = 0;
    std::deque<Bytes> m_unsent;
    // How much of the first of them has gone out.
    size_t m_sent = 0;
};

}  // namespace Kiln
