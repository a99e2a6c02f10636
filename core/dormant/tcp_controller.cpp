/*
 * Drives each connection from the POLL hook through three states: no socket, connecting,
 * connected. PollAll repeats Poll on a controller while it returns true, up to the limit. Send
 * only queues; PollSend writes the queue out. Close and Fail both reset everything through Drop
 * before they call back. Since a callback may destroy the controller, no member is touched after
 * one.
 */
#include "core/dormant/tcp_controller.h"

#include <utility>
#include <vector>

#include "base/log.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/guarded.h"
#include "platform/scene/ref.h"

namespace Kiln {
namespace {

constexpr double CONNECT_SECONDS = 3;
// A server that never stops talking must not hold up the frame.
constexpr int MOST_POLLS_PER_FRAME = 1024;

// Entries of destroyed controllers turn null, and PollAll removes them.
std::vector<Ref<TcpController>> controllers;

const PhaseHook POLL(Phase::Answers, TcpController::PollAll);

// Takes a copy, since the callback may replace itself or destroy its controller.
template <class... Parameters, class... Arguments>
void Tell(std::function<void(Parameters...)> callback, const Arguments&... arguments) {
    if (callback) Guarded([&] { callback(arguments...); });
}

}  // namespace

TcpController::TcpController() {
    controllers.push_back(this);
}

void TcpController::Open(std::string_view ipAndport) {
    const std::vector<std::string_view> parts = Text::Split(ipAndport, ':');
    const std::optional<int> port = parts.size() == 2 ? Text::Parse<int>(parts[1]) : std::nullopt;
    // A missing or unreadable port becomes -1, which the socket refuses, so it reaches the error
    // callback like a wrong address.
    Open(std::string(parts[0]), port.value_or(-1));
}

void TcpController::Open(const std::string& ip, int port) {
    const Ref<TcpController> self = this;
    Close();
    // The close callback may have destroyed this controller.
    if (!self) return;
    try {
        m_socket.emplace(ip, port);
        m_connect_deadline = Clock::RealTime() + CONNECT_SECONDS;
    } catch (const std::system_error& error) {
        // A constructor that throws leaves m_socket empty, so here the close callback does not
        // follow the error.
        Fail({error.code().value(), error.what()});
    }
}

void TcpController::Send(Bytes sendData) {
    if (!m_socket) return;
    if (!m_b_connect) return Log::Error("Not Connected");
    m_unsent.push_back(std::move(sendData));
}

void TcpController::Close() {
    if (!m_socket) return;
    Flush();
    Drop();
    Tell(m_on_close_callback);
}

void TcpController::PollAll() {
    std::erase(controllers, nullptr);
    // Walks a copy, because a callback may create a controller and so change the list.
    for (const Ref<TcpController>& controller : std::vector(controllers)) {
        for (int polls = 0; polls < MOST_POLLS_PER_FRAME; ++polls) {
            if (!controller || !controller->Poll()) break;
        }
    }
}

bool TcpController::Poll() {
    if (!m_socket) return false;
    try {
        // PollSend returns true after its callback, so PollReceive is not entered on a controller
        // that may be gone.
        return m_b_connect ? PollSend() || PollReceive() : PollConnect();
    } catch (const std::system_error& error) {
        Fail({error.code().value(), error.what()});
        return false;
    }
}

bool TcpController::PollConnect() {
    if (!m_socket->FinishConnecting()) {
        if (Clock::RealTime() >= m_connect_deadline) Fail({CONNECT_TIMED_OUT, "Connection timed out"});
        return false;
    }
    m_b_connect = true;
    Log::Info("TCP Connect Complete");
    Tell(m_on_connect_callback);
    return true;
}

bool TcpController::PollSend() {
    if (m_unsent.empty()) return false;
    m_sent += m_socket->Send(std::span(m_unsent.front()).subspan(m_sent));
    // Of 1000 bytes with 600 gone, 400 are offered. If the system takes 250, m_sent becomes 850
    // and the next frame goes on there.
    if (m_sent < m_unsent.front().size()) return false;
    m_unsent.pop_front();
    m_sent = 0;
    Tell(m_on_send_callback);
    return true;
}

bool TcpController::PollReceive() {
    uint8_t buffer[BUFFER_SIZE];
    const std::optional<size_t> count = m_socket->Receive(buffer);
    if (!count) return false;
    if (*count == 0) {
        Close();
        return false;
    }
    Tell(m_on_recv_callback, Bytes(buffer, buffer + *count));
    return true;
}

void TcpController::Flush() {
    try {
        for (const Bytes& bytes : m_unsent) {
            // The offset belongs to the first entry alone, so it is zeroed as it is read.
            const std::span<const uint8_t> rest = std::span(bytes).subspan(std::exchange(m_sent, 0));
            // After a partial send the later entries must not follow, or the stream would have a
            // gap.
            if (m_socket->Send(rest) < rest.size()) return;
        }
    } catch (const std::system_error&) {
        // The server has gone first, and the close goes on all the same.
    }
}

// The socket is dropped first, so that the error callback may open the next one.
void TcpController::Fail(const Failure& failure) {
    // Copied now, since the error callback may destroy the controller or replace its callbacks.
    const std::function<void()> on_close = m_socket ? m_on_close_callback : nullptr;
    Drop();
    Log::Error("TCP error {0}: {1}", failure.code, failure.message);
    Tell(m_on_error_callback, failure);
    Tell(on_close);
}

void TcpController::Drop() {
    m_b_connect = false;
    m_socket.reset();
    m_unsent.clear();
    m_sent = 0;
}

}  // namespace Kiln
