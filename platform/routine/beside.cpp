#include "platform/routine/beside.h"

#include <vector>

namespace {

std::vector<std::future<void>> running;

// The end of a future that is dropped is waited for.
const PhaseHook CLOSE(Phase::Close, [] { running.clear(); });

bool HasEnded(const std::future<void>& work) {
    return work.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

}  // namespace

void StartBeside(std::function<void()> work) {
    std::erase_if(running, HasEnded);
    running.push_back(std::async(std::launch::async, std::move(work)));
}
