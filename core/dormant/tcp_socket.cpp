/*
 * Wraps one non-blocking system socket, whose descriptor it owns and closes. Sending and receiving
 * either give a count, find that they would have to wait, or throw. The constructor only starts
 * the connection, so FinishConnecting has to return true before data can flow.
 */
#include "core/dormant/tcp_socket.h"

#include <cerrno>

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

[[noreturn]] void Fail(int code, const char* what) {
    throw std::system_error(code, std::generic_category(), what);
}

// The count of a send or receive, or none when it would have had to wait.
std::optional<size_t> CountOf(ssize_t result, const char* what) {
    if (result >= 0) return result;
    if (errno != EAGAIN && errno != EINTR) Fail(errno, what);
    return std::nullopt;
}

}  // namespace

TcpSocket::TcpSocket(const std::string& ip, int port) {
    sockaddr_in server{};
    server.sin_family = AF_INET;
    server.sin_port = htons(static_cast<uint16_t>(port));
    // The range is tested on the full int, because the cast to 16 bits would turn 65537 into port
    // 1.
    if (port < 0 || port > UINT16_MAX || inet_pton(AF_INET, ip.c_str(), &server.sin_addr) != 1) {
        Fail(EINVAL, "Not an IPv4 address and port");
    }
    m_socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (m_socket < 0) Fail(errno, "Can't make a socket");
    // EINPROGRESS is the usual answer of a non-blocking socket and no failure.
    if (connect(m_socket, reinterpret_cast<const sockaddr*>(&server), sizeof server) == 0 || errno == EINPROGRESS) {
        return;
    }

    // Saved first, as close may overwrite errno. The destructor does not run when a constructor
    // throws, hence the close here.
    const int code = errno;
    close(m_socket);
    Fail(code, "Can't connect");
}

TcpSocket::~TcpSocket() {
    shutdown(m_socket, SHUT_RDWR);
    close(m_socket);
}

bool TcpSocket::FinishConnecting() {
    pollfd watch{.fd = m_socket, .events = POLLOUT, .revents = 0};
    if (poll(&watch, 1, 0) <= 0) return false;
    int code = 0;
    socklen_t size = sizeof code;
    // A refused connection also ends the poll, and only SO_ERROR tells it from an accepted one.
    getsockopt(m_socket, SOL_SOCKET, SO_ERROR, &code, &size);
    if (code != 0) Fail(code, "Can't connect");
    return true;
}

size_t TcpSocket::Send(std::span<const uint8_t> bytes) {
    // Without MSG_NOSIGNAL, sending to a closed connection would raise SIGPIPE, which by default
    // ends the process.
    return CountOf(send(m_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL), "Can't send").value_or(0);
}

std::optional<size_t> TcpSocket::Receive(std::span<uint8_t> buffer) {
    return CountOf(recv(m_socket, buffer.data(), buffer.size(), 0), "Can't receive");
}
