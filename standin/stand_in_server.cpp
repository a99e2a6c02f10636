/*
 * Answers requests through a function given by the owner, and can spoil the replies on purpose. A
 * request is first noted and matched with a fault, then answered, and the reply becomes an Outflow
 * that the fault may alter. Serve sends that outflow over a socket with real pauses, while Deliver
 * returns the result at once and only reckons the time. Both work on the same lists of faults and
 * requests, which the mutex guards because the server's threads and the owner's meet there.
 */
#include "standin/stand_in_server.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <fstream>
#include <mutex>
#include <optional>
#include <sstream>
#include <thread>
#include <utility>

#include <httplib.h>

#include "base/text.h"

namespace {

constexpr const char* LOOPBACK = "127.0.0.1";
// A body of 600 KiB leaves in three pieces, so that a large file is never held in memory whole.
constexpr size_t PIECE_SIZE = 256 * 1024;
constexpr size_t TRICKLE_PIECES = 20;
// In seconds, more than eleven days. It is finite so that a deadline can be reckoned from it
// without overflow.
constexpr double FOR_EVER = 1e6;

// The body of one reply on its way out, and what a fault does to it.
struct Outflow {
    std::unique_ptr<std::istream> bytes;
    // `announced` is the length that the client is told, `sent` how much of it really comes.
    // `sent` is never the greater, and when it is smaller the connection breaks off.
    size_t announced = 0;
    size_t sent = 0;
    size_t piece_size = PIECE_SIZE;
    double pause = 0;
    bool is_damaged = false;
};

// A file is measured and opened here but read only as it is sent. Should it become shorter
// meanwhile, ReadPiece fails and the reply breaks off.
Outflow OutflowOf(const StandInServer::Reply& reply) {
    if (reply.file.empty()) {
        return {std::make_unique<std::istringstream>(reply.body), reply.body.size(), reply.body.size()};
    }
    const size_t size = std::filesystem::file_size(reply.file);
    return {std::make_unique<std::ifstream>(reply.file, std::ios::binary), size, size};
}

void Spoil(Outflow& outflow, const StandInServer::Fault& fault) {
    using enum StandInServer::Fault::Kind;
    // Of 1001 bytes, Cut sends 500 and announces 1001, while EndEarly sends 500 and announces 500.
    // The halving must come first, as the next line copies its result.
    if (fault.kind == Cut || fault.kind == EndEarly) outflow.sent /= 2;
    if (fault.kind == EndEarly) outflow.announced = outflow.sent;
    // A body that is empty must still be seen to break off.
    if (fault.kind == Cut || fault.kind == Drop) outflow.announced = std::max<size_t>(outflow.announced, 1);
    if (fault.kind == Drop) outflow.sent = 0;
    if (fault.kind == Damage) outflow.is_damaged = true;
    if (fault.kind == Trickle) {
        // 1000 bytes over 10 seconds go in 20 pieces of at most 51 bytes, with half a second
        // before each. The added 1 keeps the piece from being empty when the body has fewer than
        // 20 bytes.
        outflow.piece_size = outflow.sent / TRICKLE_PIECES + 1;
        outflow.pause = fault.seconds / TRICKLE_PIECES;
    }
}

double SecondsBeforeReply(const StandInServer::Fault& fault) {
    using enum StandInServer::Fault::Kind;
    return fault.kind == Stall ? FOR_EVER : fault.kind == Delay ? fault.seconds : 0;
}

// False when the bytes have run out.
bool ReadPiece(Outflow& outflow, std::string& piece) {
    // A read that comes up short counts as failed, so the caller must size the piece to no more
    // than what is left.
    if (!outflow.bytes->read(piece.data(), std::ssize(piece))) return false;
    // Turning over all bits changes every byte, for example 0x50 to 0xAF, and keeps the length.
    if (outflow.is_damaged) std::ranges::transform(piece, piece.begin(), std::bit_not<char>());
    return true;
}

}  // namespace

// Holds the state for both ways of answering. In process, Listen is never called, so there is no
// port and no thread.
class StandInServer::Listener {
public:
    explicit Listener(std::function<Reply(const Request&)> answer) : m_answer(std::move(answer)) {}

    void Listen() {
        m_server.Get(".*", std::bind_front(&Listener::Serve, this));
        m_server.Post(".*", httplib::Server::Handler(std::bind_front(&Listener::Serve, this)));
        // An idle connection would hold up the end of the server.
        m_server.set_keep_alive_max_count(1);
        // Lets the small pieces of a trickle go out at once instead of being gathered.
        m_server.set_tcp_nodelay(true);
        // The library's own options would let another process have the same port.
        m_server.set_socket_options([](int) {});
        // Binding happens on the caller's thread, so that the port is known, or the exception
        // raised, before the constructor returns.
        port = m_server.bind_to_any_port(LOOPBACK);
        if (port < 0) throw std::runtime_error("There is no free port on the loopback address");
        // Listening blocks until the server is stopped, hence the thread. The wait below makes
        // sure that a later stop finds the server running.
        m_thread = std::thread([this] { m_server.listen_after_bind(); });
        while (!m_server.is_running()) std::this_thread::yield();
    }

    ~Listener() {
        {
            // The flag is set under the lock so that no pause can miss it between looking and
            // falling asleep. Pauses must be woken before the join, or a stalled reply would hold
            // it up for days.
            const std::lock_guard lock(mutex);
            m_is_ending = true;
        }
        m_ending.notify_all();
        m_server.stop();
        if (m_thread.joinable()) m_thread.join();
    }

    Delivery Deliver(const Request& request) {
        const std::optional<Fault> fault = Admit(request.path);
        const Reply reply = ReplyTo(request, fault);
        Outflow outflow = OutflowOf(reply);
        if (fault) Spoil(outflow, *fault);
        // Time is added up instead of waited for: a delay of 3 seconds gives 3, a trickle over 10
        // seconds gives 20 times 0.5.
        Delivery delivery{.reply = {reply.status, std::string(outflow.sent, '\0'), {}, reply.headers},
                          .seconds = (fault ? SecondsBeforeReply(*fault) : 0) + outflow.pause * TRICKLE_PIECES,
                          .trickles = outflow.pause > 0};
        delivery.is_cut = !ReadPiece(outflow, delivery.reply.body) || outflow.sent < outflow.announced;
        return delivery;
    }

    int port = 0;
    // Guards the two lists.
    std::mutex mutex;
    std::vector<Fault> faults;
    std::vector<std::string> requests;

private:
    void Serve(const httplib::Request& asked, httplib::Response& response) {
        const Request request{
            asked.method, asked.path.substr(1), {asked.headers.begin(), asked.headers.end()}, asked.body};
        const std::optional<Fault> fault = Admit(request.path);
        // Pauses before the answer is sought, so a delayed reply shows the state of things after
        // the delay.
        if (fault) Pause(SecondsBeforeReply(*fault));
        const Reply reply = ReplyTo(request, fault);

        response.status = reply.status;
        response.headers.insert(reply.headers.begin(), reply.headers.end());
        const auto outflow = std::make_shared<Outflow>(OutflowOf(reply));
        if (fault) Spoil(*outflow, *fault);
        // An empty body needs no provider. Drop and Cut announce at least 1 byte and so go on, to
        // break off in SendPiece.
        if (outflow->announced == 0) return;
        const std::string type = response.get_header_value("Content-Type");
        // The provider's call below adds this header itself, and it would otherwise be there
        // twice.
        response.headers.erase("Content-Type");
        response.set_content_provider(outflow->announced, type.empty() ? "application/octet-stream" : type,
                                      [this, outflow](size_t offset, size_t, httplib::DataSink& sink) {
                                          // The library asks for the pieces after Serve has
                                          // returned, so the outflow is shared with this function
                                          // to stay alive.
                                          return SendPiece(*outflow, offset, sink);
                                      });
    }

    // For Drop, Refuse and Stall the owner's function is never called, so such a request has no
    // effect there.
    Reply ReplyTo(const Request& request, const std::optional<Fault>& fault) const {
        if (fault && fault->kind == Fault::Drop) return {};
        const bool is_refused = fault && (fault->kind == Fault::Refuse || fault->kind == Fault::Stall);
        return is_refused ? Reply{fault->status, fault->text} : m_answer(request);
    }

    // Notes a request and gives the fault that hits it.
    std::optional<Fault> Admit(const std::string& path) {
        const std::lock_guard lock(mutex);
        requests.push_back(path);
        for (Fault& fault : faults) {
            // A fault with an empty path fits every request. One that is used up stays in the list
            // but is passed over.
            if (fault.times == 0 || path.find(fault.path) == std::string::npos) continue;
            --fault.times;
            return fault;
        }
        return std::nullopt;
    }

    // False hangs up.
    bool SendPiece(Outflow& outflow, size_t offset, httplib::DataSink& sink) {
        // After a Cut of 1000 bytes the library still asks for more at 500, and this refusal ends
        // the connection.
        if (offset >= outflow.sent) return false;
        if (outflow.pause > 0) Pause(outflow.pause);
        std::string piece(std::min(outflow.piece_size, outflow.sent - offset), '\0');
        return ReadPiece(outflow, piece) && sink.write(piece.data(), piece.size());
    }

    // The mutex is free during the wait, so other requests go on. Only the server's end cuts a
    // pause short.
    void Pause(double seconds) {
        std::unique_lock lock(mutex);
        m_ending.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return m_is_ending; });
    }

    // Called without the mutex, and from several threads at once.
    std::function<Reply(const Request&)> m_answer;
    httplib::Server m_server;
    std::thread m_thread;
    std::condition_variable m_ending;
    bool m_is_ending = false;
};

StandInServer::StandInServer(std::function<Reply(const Request&)> answer, Reach reach)
    : m_listener(std::make_unique<Listener>(std::move(answer))) {
    static std::atomic<int> servers_in_process = 0;
    if (reach == Reach::InProcess) {
        // The ending "invalid" is reserved and never resolves, so a request that strays to the
        // network can't reach anything. The counter keeps the names in one process apart.
        m_address = Text::Fill("http://standin-{0}.invalid/", ++servers_in_process);
    } else {
        m_listener->Listen();
        m_address = Text::Fill("http://{0}:{1}/", LOOPBACK, Port());
    }
}

// Defined here because Listener must be a complete type where it is destroyed.
StandInServer::~StandInServer() = default;

// 0 for a server that is reached in process.
int StandInServer::Port() const {
    return m_listener->port;
}

std::string StandInServer::Address() const {
    return m_address;
}

StandInServer::Delivery StandInServer::Deliver(const Request& request) {
    return m_listener->Deliver(request);
}

void StandInServer::Fail(Fault fault) {
    const std::lock_guard lock(m_listener->mutex);
    m_listener->faults.push_back(std::move(fault));
}

// Requests that a fault has hit already keep it, and a pause under way goes on.
void StandInServer::Recover() {
    const std::lock_guard lock(m_listener->mutex);
    m_listener->faults.clear();
}

// Taking and emptying under one lock means that no path is lost or told twice.
std::vector<std::string> StandInServer::TakeRequests() {
    const std::lock_guard lock(m_listener->mutex);
    return std::exchange(m_listener->requests, {});
}
