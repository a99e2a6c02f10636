// The clocks of the frame. They stand still within a frame; all times are in seconds.
#pragma once

#include <cstdint>

namespace Clock {

// The game time between two fixed steps.
constexpr float FIXED_STEP = 0.02f;

// The game time that this frame covers. It follows the time scale.
float Delta();
// The real time that this frame covers.
float RealDelta();
// Inside a fixed step: the real time since the step before.
float FixedRealDelta();
// The number of this frame, from 1.
int64_t Frame();
double GameTime();
double RealTime();

float TimeScale();
// The new scale counts from the next frame. At 0 game time stands still.
void SetTimeScale(float scale);

// Game time stands still for as long as one of these lives, whatever the scale, which may change meanwhile. That too
// counts from the next frame.
class Halt {
public:
    Halt();
    ~Halt();
    Halt(const Halt&) = delete;
    Halt& operator=(const Halt&) = delete;
};

// For the loop: back to zero; on to the next frame; on to the next fixed step, if one is due.
void Reset();
void Advance(double real_seconds);
bool TakeFixedStep();

}  // namespace Clock
