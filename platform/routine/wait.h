// What routines wait for. A wait holds no progress, so one may be kept and shared.
#pragma once

#include <functional>

#include "platform/routine/routine.h"

namespace Wait {

// A wait for a moment.
struct Time {
    enum class Kind { NextFrame, EndOfFrame, GameSeconds, RealSeconds };

    bool operator==(const Time&) const = default;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Frame waiter) const;
    void await_resume() const {}

    Kind kind = Kind::NextFrame;
    float seconds = 0;
};

constexpr Time NextFrame() {
    return {};
}

// After the cameras have drawn.
constexpr Time EndOfFrame() {
    return {Time::Kind::EndOfFrame};
}

// Game time, counted frame by frame. Zero or less means the next frame.
constexpr Time Seconds(float seconds) {
    return {Time::Kind::GameSeconds, seconds};
}

constexpr Time RealSeconds(float seconds) {
    return {Time::Kind::RealSeconds, seconds};
}

// A wait for something that can be asked. It is asked at once and then once per frame.
class Condition {
public:
    virtual bool Holds() = 0;

    bool await_ready() const { return false; }
    bool await_suspend(Routine::Frame waiter);
    void await_resume() const {}

protected:
    ~Condition() = default;
};

// Waits until a function gives true: `co_await Wait::Until([&] { return m_loaded; })`.
template <class Test>
class Until final : public Condition {
public:
    explicit Until(Test test) : m_test(std::move(test)) {}
    bool Holds() override { return static_cast<bool>(m_test()); }

private:
    Test m_test;
};

}  // namespace Wait

// Makes a call after seconds of game time, also while the owner's node is inactive. It ends only with the owner.
RoutineHandle CallAfter(const Object& owner, float seconds, std::function<void()> call);
