// Work that is done beside the game thread.
#pragma once

#include <functional>
#include <future>

#include "platform/device/device.h"
#include "platform/loop/loop.h"
#include "platform/routine/job.h"
#include "platform/scene/guarded.h"

// Has a function run on a thread of its own. The loop waits for its end when it closes.
void StartBeside(std::function<void()> work);

// A job whose answer is what a function gives on another thread, so it must share nothing with the game. If that raises
// an error, it is logged and the answer is an empty one. The answer comes at the start of a frame, once it is there;
// when headless always of the next frame, which waits for it, so that a run can be repeated.
template <class Work>
auto Beside(Work work) {
    using Answer = decltype(work());
    const Job<Answer> job;
    const auto task = std::make_shared<std::packaged_task<Answer()>>(std::move(work));
    const auto finish = [job, answer = task->get_future().share()] {
        if (!Guarded([&] { job.Finish(answer.get()); })) job.Finish();
    };
    const bool is_awaited = Device::IsHeadless();
    if (is_awaited) Loop::Post(finish);
    StartBeside([=] {
        (*task)();
        if (!is_awaited) Loop::Post(finish);
    });
    return job;
}
