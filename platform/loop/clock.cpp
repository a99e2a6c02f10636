#include "platform/loop/clock.h"

#include <algorithm>

namespace Clock {
namespace {

constexpr double STEP_SECONDS = 0.02;
static_assert(static_cast<float>(STEP_SECONDS) == FIXED_STEP);
// Rounding must not push a step that is just due into the next frame.
constexpr double STEP_TOLERANCE = 1e-7;
// Of a longer frame game time takes only this much. The process was stopped, and its steps are not made up.
constexpr double LONGEST_FRAME = 5;

struct State {
    int64_t frame = 0;
    double game_time = 0;
    double real_time = 0;
    double delta = 0;
    double real_delta = 0;
    float scale = 1;
    float scale_of_frame = 1;
    // Game time that no fixed step has covered yet.
    double unstepped = 0;
    double real_time_of_step = 0;
    double fixed_real_delta = 0;
} state;

// Not a part of the state: those who hold one outlive a reset.
int halts = 0;

}  // namespace

float Delta() {
    return static_cast<float>(state.delta);
}

float RealDelta() {
    return static_cast<float>(state.real_delta);
}

float FixedRealDelta() {
    return static_cast<float>(state.fixed_real_delta);
}

int64_t Frame() {
    return state.frame;
}

double GameTime() {
    return state.game_time;
}

double RealTime() {
    return state.real_time;
}

float TimeScale() {
    return state.scale;
}

void SetTimeScale(float scale) {
    state.scale = scale > 0 ? scale : 0;
}

Halt::Halt() {
    ++halts;
}

Halt::~Halt() {
    --halts;
}

void Reset() {
    state = {};
}

void Advance(double real_seconds) {
    ++state.frame;
    state.scale_of_frame = halts > 0 ? 0 : state.scale;
    state.real_delta = real_seconds;
    state.delta = std::min(real_seconds, LONGEST_FRAME) * state.scale_of_frame;
    state.real_time += state.real_delta;
    state.game_time += state.delta;
    state.unstepped += state.delta;
}

bool TakeFixedStep() {
    if (state.scale_of_frame == 0 || state.unstepped < STEP_SECONDS - STEP_TOLERANCE) return false;
    state.unstepped -= STEP_SECONDS;
    // The step's moment is counted back from now, so the first step after a stop carries the whole gap.
    const double moment = state.real_time - state.unstepped / state.scale_of_frame;
    state.fixed_real_delta = moment - state.real_time_of_step;
    state.real_time_of_step = moment;
    return true;
}

}  // namespace Clock
