// The raw TCP client, against sockets that the test works by hand.
#include "core/dormant/tcp_controller.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include "tests/support/platform_test.h"

namespace {

using Kiln::TcpController;
using testing::ElementsAre;

// Binds a listener on the loopback address and records the client's callbacks as words, with
// errors as their codes, so that a test can compare the whole order of events.
class RawTcp : public PlatformTest {
protected:
    RawTcp() {
        // Port 0 lets the system choose a free one, which getsockname then reads back; test runs
        // side by side don't collide.
        sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof place;
        EXPECT_EQ(bind(listener, reinterpret_cast<sockaddr*>(&place), size), 0);
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        port = ntohs(place.sin_port);

        tcp->m_on_connect_callback = [this] { events.push_back("connect"); };
        tcp->m_on_send_callback = [this] { events.push_back("send"); };
        tcp->m_on_close_callback = [this] { events.push_back("close"); };
        tcp->m_on_error_callback = [this](const auto& failure) { events.push_back(std::to_string(failure.code)); };
    }
    ~RawTcp() override { close(listener); }

    // Connects and gives the server's end.
    int Connect() {
        // Listening begins only here. Until then the port is bound but refuses connections, which
        // the test of refusals relies on.
        listen(listener, 0);
        tcp->Open("127.0.0.1:" + std::to_string(port));
        // The system completes the handshake for a listening socket by itself, so the client is
        // connected before accept is called.
        StepUntil([&] { return tcp->isConnected(); });
        return accept(listener, nullptr, nullptr);
    }

    int listener = socket(AF_INET, SOCK_STREAM, 0);
    int port = 0;
    std::unique_ptr<TcpController> tcp = std::make_unique<TcpController>();
    std::vector<std::string> events;
};

TEST_F(RawTcp, SendsEverythingInOrderAndReceivesInChunks) {
    const int server = Connect();
    // More than the system takes at once.
    Bytes sent(8 << 20, 1);
    tcp->Send(sent);
    // This must queue behind the large send, which is still waiting for room; written at once, its
    // two bytes would land in the middle.
    tcp->Send({2, 3});
    sent.insert(sent.end(), {2, 3});
    Bytes arrived;
    StepUntil([&] {
        for (uint8_t piece[65536];;) {
            // Reading must not block, since the client sends the rest only while the loop steps.
            // With nothing to read, the answer is whether all 8388610 bytes are here.
            const ssize_t count = recv(server, piece, sizeof piece, MSG_DONTWAIT);
            if (count <= 0) return arrived.size() >= sent.size();
            arrived.insert(arrived.end(), piece, piece + count);
        }
    });
    EXPECT_TRUE(arrived == sent);

    std::vector<size_t> chunks;
    tcp->m_on_recv_callback = [&](const Bytes& bytes) { chunks.push_back(bytes.size()); };
    send(server, sent.data(), 3000, 0);
    close(server);
    StepUntil([&] { return !tcp->isConnected(); });
    // The client reads up to 1024 bytes at a time: 3000 = 1024 + 1024 + 952. The last chunk
    // arrives although the server has already closed.
    EXPECT_THAT(chunks, ElementsAre(1024, 1024, 952));
    // "send" comes once for each Send, however many pieces the system took it in.
    EXPECT_THAT(events, ElementsAre("connect", "send", "send", "close"));
}

TEST_F(RawTcp, AFarewellJustBeforeTheCloseStillArrives) {
    const int server = Connect();
    tcp->Send({1, 2});
    tcp->Send({3});
    tcp->Close();
    Bytes arrived(3);
    // No step lies between Close and this read, so Close itself must have handed both messages to
    // the system. MSG_WAITALL waits until all three bytes are in.
    EXPECT_EQ(recv(server, arrived.data(), arrived.size(), MSG_WAITALL), 3);
    EXPECT_THAT(arrived, ElementsAre(1, 2, 3));
    close(server);
}

TEST_F(RawTcp, ReportsWrongAddressesAndRefusals) {
    // A missing port, a port above 65535 and a host name are each refused within Open, without a
    // step. The exchange empties the events for the next address.
    for (const char* address : {"127.0.0.1", "127.0.0.1:70000", "localhost:80"}) {
        tcp->Open(address);
        EXPECT_THAT(std::exchange(events, {}), ElementsAre(std::to_string(EINVAL))) << address;
    }
    tcp->Open("127.0.0.1", port);
    StepUntil([&] { return !events.empty(); });
    EXPECT_EQ(events.front(), std::to_string(ECONNREFUSED));
    // Three wrong addresses and one refusal, each logged once.
    EXPECT_EQ(TakeErrors().size(), 4u);
}

TEST_F(RawTcp, GivesUpAfterThreeSeconds) {
    // With its one waiting place taken, the server answers no more.
    listen(listener, 0);
    // This connection is never accepted and so keeps the only place taken while the controller
    // tries.
    TcpSocket first("127.0.0.1", port);
    StepUntil([&] { return first.FinishConnecting(); });

    tcp->Open("127.0.0.1", port);
    // Sending before the connection stands is logged and brings no event, so the list is still
    // empty at 2.9 seconds.
    tcp->Send({1});
    EXPECT_THAT(TakeErrors(), ElementsAre("Not Connected"));
    StepSeconds(2.9);
    EXPECT_THAT(events, ElementsAre());
    // Now 3.1 seconds have passed, beyond the limit of three: the error comes first, then the
    // close, and both make a single entry in the log.
    StepSeconds(0.2);
    EXPECT_THAT(events, ElementsAre("10060", "close"));
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(RawTcp, ACallbackMayDestroyTheController) {
    const int server = Connect();
    // This destroys the controller and with it the very callback that is running. The 3000 bytes
    // fill three chunks, so it happens while more is waiting, and nothing of the controller may be
    // touched afterwards.
    tcp->m_on_recv_callback = [this](const Bytes&) { tcp.reset(); };
    send(server, Bytes(3000).data(), 3000, 0);
    StepUntil([&] { return !tcp; });
    close(server);
}

}  // namespace
