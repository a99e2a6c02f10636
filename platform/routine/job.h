// Work whose answer may come later: a load, a request, a native call.
#pragma once

#include <memory>
#include <optional>
#include <variant>

#include "platform/routine/wait.h"
#include "platform/scene/handler_list.h"

// One answer, shared by all copies of the job. Whoever does the work calls Finish, on failure too. Others await the
// job in a routine, which gives the answer, or leave a handler.
template <class Answer = std::monostate>
class Job {
public:
    bool IsDone() const { return m_state->answer.has_value(); }
    // Only for a job that is done.
    const Answer& Result() const { return m_state->answer.value(); }

    // Runs a handler with the answer: inside this call if it is there already.
    template <class Owner, class Handler>
    void Then(Owner* owner, Handler handler) const {
        const Job job = *this;
        job.m_state->handlers.AddOnce(owner, std::move(handler));
        if (job.IsDone()) job.m_state->handlers.Run(job.Result());
    }
    template <class Handler>
    void Then(Handler handler) const {
        Then<Object>(nullptr, std::move(handler));
    }

    // Gives the answer. A second one is dropped.
    void Finish(Answer answer = {}) const {
        if (IsDone()) return;
        const Job job = *this;
        job.m_state->answer = std::move(answer);
        job.m_state->handlers.Run(job.Result());
    }

    auto operator co_await() const {
        struct Awaiter final : Wait::Condition {
            explicit Awaiter(Job job) : job(std::move(job)) {}
            bool Holds() override { return job.IsDone(); }
            Answer await_resume() const { return job.Result(); }

            Job job;
        };
        return Awaiter(*this);
    }

private:
    struct State {
        std::optional<Answer> answer;
        HandlerList<const Answer&> handlers;
    };

    std::shared_ptr<State> m_state = std::make_shared<State>();
};

// Finishes a job when it goes. A routine that does the work of one keeps this, since it may be stopped before its end.
class JobEnd {
public:
    explicit JobEnd(Job<> job) : m_job(std::move(job)) {}
    JobEnd(const JobEnd&) = delete;
    JobEnd& operator=(const JobEnd&) = delete;
    ~JobEnd() { m_job.Finish(); }

private:
    Job<> m_job;
};
