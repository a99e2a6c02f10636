// For work that turns out to need no time.
#pragma once

#include "platform/routine/job.h"

// A job that has its answer already.
template <class Answer = std::monostate>
Job<Answer> FinishedJob(Answer answer = {}) {
    const Job<Answer> job;
    job.Finish(std::move(answer));
    return job;
}
