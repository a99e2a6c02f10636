// Work that is put off to the start of the next frame.
#pragma once

#include "platform/loop/loop.h"
#include "platform/routine/job.h"
#include "platform/scene/guarded.h"

// A job whose answer is what a function gives then. If that raises an error, it is logged and the answer is an empty
// one.
template <class Work>
auto Later(Work work) {
    const Job<decltype(work())> job;
    Loop::Post([job, work] {
        if (!Guarded([&] { job.Finish(work()); })) job.Finish();
    });
    return job;
}
