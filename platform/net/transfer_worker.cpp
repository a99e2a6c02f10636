/*
 * Drives libcurl's multi interface on a thread of its own. Add, Drop and ClearCookies wrap their
 * work in functions that the worker runs at the start of its next round, so the exchanges and curl
 * handles need no lock. A round then moves bytes, ends what has finished, opens what is due and
 * sleeps. Ends wait in m_ended until the game thread takes them.
 */
#include "platform/net/transfer_worker.h"

#include <set>

namespace {

// How long the worker sleeps when nothing happens: with transfers to watch for silence, and without.
constexpr int WATCH_MILLISECONDS = 50;
constexpr int IDLE_MILLISECONDS = 60'000;

}  // namespace

TransferWorker::TransferWorker() {
    [[maybe_unused]] static const CURLcode ONCE = curl_global_init(CURL_GLOBAL_DEFAULT);
    m_multi = curl_multi_init();
    m_cookies = curl_share_init();
    curl_share_setopt(m_cookies, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
    m_thread = std::thread(&TransferWorker::Work, this);
}

TransferWorker::~TransferWorker() {
    // An order clears the flag, so only the worker touches it while it runs. After the join this
    // thread may use the worker's data, and it detaches the exchanges before it frees the curl
    // handles they use.
    Order([this] { m_is_working = false; });
    m_thread.join();
    while (!m_exchanges.empty()) Remove(m_exchanges.begin()->first);
    curl_multi_cleanup(m_multi);
    curl_share_cleanup(m_cookies);
}

void TransferWorker::Add(uint64_t number, std::shared_ptr<Transfer> transfer) {
    Order([this, number, transfer] {
        const Exchange& exchange = m_exchanges.try_emplace(number, transfer).first->second;
        if (!exchange.Refusal().empty()) End(number, {.error = exchange.Refusal()});
    });
}

void TransferWorker::Drop(uint64_t number) {
    Order([this, number] { Remove(number); });
}

void TransferWorker::ClearCookies() {
    Order([this] {
        CURL* handle = curl_easy_init();
        curl_easy_setopt(handle, CURLOPT_SHARE, m_cookies);
        curl_easy_setopt(handle, CURLOPT_COOKIELIST, "ALL");
        curl_easy_cleanup(handle);
    });
}

std::vector<std::pair<uint64_t, TransferEnd>> TransferWorker::TakeEnded() {
    const std::lock_guard lock(m_mutex);
    return std::exchange(m_ended, {});
}

void TransferWorker::Order(std::function<void()> order) {
    const std::lock_guard lock(m_mutex);
    m_orders.push_back(std::move(order));
    // A wakeup that comes before the worker polls makes its next poll return at once, so no order
    // sits out the sleep.
    curl_multi_wakeup(m_multi);
}

void TransferWorker::Work() {
    for (FollowOrders(); m_is_working; FollowOrders()) {
        int running = 0;
        curl_multi_perform(m_multi, &running);
        EndFinished();
        OpenDue();
        curl_multi_poll(m_multi, nullptr, 0, m_exchanges.empty() ? IDLE_MILLISECONDS : WATCH_MILLISECONDS, nullptr);
    }
}

void TransferWorker::FollowOrders() {
    std::unique_lock lock(m_mutex);
    const std::vector<std::function<void()>> orders = std::exchange(m_orders, {});
    // Orders run unlocked because some call End, which locks the same mutex.
    lock.unlock();
    for (const auto& order : orders) order();
}

// The queues are ours and not curl's, whose time-outs would count the time spent in them.
void TransferWorker::OpenDue() {
    std::set<std::string_view> busy_queues;
    for (auto& [number, exchange] : m_exchanges) {
        // Exchanges already open enter their queue here too, which keeps it busy. With numbers 4
        // and 7 in one queue, 4 inserts the name and 7 fails to, until 4 has left the map.
        const bool is_due = exchange.Queue().empty() || busy_queues.insert(exchange.Queue()).second;
        if (!is_due || exchange.Handle()) continue;
        exchange.Open(m_cookies);
        curl_multi_add_handle(m_multi, exchange.Handle());
    }
}

void TransferWorker::EndFinished() {
    // All messages are read before any handle is removed, since removing one makes its message
    // invalid.
    std::map<CURL*, CURLcode> results;
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(m_multi, &left)) {
        results[message->easy_handle] = message->data.result;
    }
    for (auto next = m_exchanges.begin(); next != m_exchanges.end();) {
        auto& [number, exchange] = *next++;
        if (const auto result = results.find(exchange.Handle()); result != results.end()) {
            End(number, exchange.End(result->second));
        } else if (exchange.HasFallenSilent()) {
            End(number, exchange.End(CURLE_OPERATION_TIMEDOUT));
        }
    }
}

void TransferWorker::End(uint64_t number, TransferEnd end) {
    Remove(number);
    const std::lock_guard lock(m_mutex);
    m_ended.emplace_back(number, std::move(end));
}

void TransferWorker::Remove(uint64_t number) {
    // The extracted node keeps the exchange alive until its handle is detached. An unknown number,
    // such as that of a transfer that ended before its drop was followed, changes nothing.
    const auto entry = m_exchanges.extract(number);
    if (entry && entry.mapped().Handle()) curl_multi_remove_handle(m_multi, entry.mapped().Handle());
}
