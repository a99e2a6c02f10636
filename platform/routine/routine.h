// Routines: flows that span frames, written as coroutines.
//
//     Routine Door::Open(float seconds) {
//         co_await Wait::Seconds(seconds);
//         co_await Swing();
//     }
//     m_opening = Start(*this, Open(0.5f));
//
// Take by value whatever may end before the routine. A capturing lambda may be no coroutine, since it ends first.
#pragma once

#include <coroutine>
#include <cstdint>
#include <utility>

#include "platform/scene/object.h"

// A flow that has not begun. Start runs it on its own; another routine can await it to run it inside itself, and goes
// on when it has ended or failed.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    struct promise_type {
        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception();

        RoutineRun* run = nullptr;
        // The routine that runs this one inside itself.
        Frame outer;
    };

    Routine(Routine&& other) noexcept : m_frame(std::exchange(other.m_frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_frame, other.m_frame);
        return *this;
    }
    ~Routine() {
        if (m_frame) m_frame.destroy();
    }

    bool await_ready() const { return false; }
    bool await_suspend(Frame outer);
    void await_resume() const {}

private:
    friend struct RoutineRun;

    explicit Routine(Frame frame) : m_frame(frame) {}

    Frame m_frame;
};

// A started routine; the default counts as ended. Another routine can await it, but is never resumed if this one is
// stopped meanwhile.
class RoutineHandle {
public:
    bool IsRunning() const;
    // Ends it for good. A routine that stops itself runs on to its next wait.
    void Stop() const;
    // Whether it is the same routine, running or not.
    bool operator==(const RoutineHandle&) const = default;

    bool await_ready() const { return false; }
    bool await_suspend(Routine::Frame waiter) const;
    void await_resume() const {}

private:
    friend struct RoutineRun;

    RoutineRun* m_run = nullptr;
    uint64_t m_serial = 0;
};

// Runs a routine up to its first wait. It ends with its owner, or when the owner's node becomes inactive.
RoutineHandle Start(Object& owner, Routine routine);
// Stops all routines of an owner.
void StopRoutines(Object& owner);
