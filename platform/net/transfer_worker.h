// The thread that moves bytes.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/net/exchange.h"

// Carries out all transfers side by side. The game thread leaves it orders, which it follows in the order given, and
// fetches what has ended; these two lists are all that the threads share.
class TransferWorker {
public:
    TransferWorker();
    // Gives up what is under way.
    ~TransferWorker();

    void Add(uint64_t number, std::shared_ptr<Transfer> transfer);
    void Drop(uint64_t number);
    void ClearCookies();
    // What has ended since the last call, by number, in the order of ending.
    std::vector<std::pair<uint64_t, TransferEnd>> TakeEnded();

private:
    void Order(std::function<void()> order);

    // These run on the worker's thread.
    void Work();
    void FollowOrders();
    void OpenDue();
    void EndFinished();
    void End(uint64_t number, TransferEnd end);
    void Remove(uint64_t number);

    std::mutex m_mutex;
    std::vector<std::function<void()>> m_orders;
    std::vector<std::pair<uint64_t, TransferEnd>> m_ended;

    CURLM* m_multi = nullptr;
    CURLSH* m_cookies = nullptr;
    // Open and waiting ones, oldest first.
    std::map<uint64_t, Exchange> m_exchanges;
    bool m_is_working = true;
    std::thread m_thread;
};
