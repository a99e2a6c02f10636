// The formulas of the eases.
#include "platform/tween/ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float PI = std::numbers::pi_v<float>;
// Takes a motion a tenth of its way backward before it sets off.
constexpr float RUN_UP = 1.70158f;

// Doubles ten times, shifted so that it sets out from 0.
float Exponential(float time) {
    return (std::exp2(10 * time) - 1) / 1023;
}

// A ball that is dropped and bounces three times, each time half as long. The fall is the unit of its time.
float Bounce(float time) {
    float clock = time * 2.75f;
    if (clock < 1) return clock * clock;
    clock -= 1;
    float hop = 1;
    for (; clock > hop && hop > 0.25f; hop /= 2) clock -= hop;
    return 1 - clock * (hop - clock);
}

}  // namespace

float Eased(Ease ease, float time) {
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    const float left = 1 - time;
    switch (ease) {
        case Ease::Linear: return time;
        case Ease::SineOut: return std::sin(time * PI / 2);
        case Ease::SineInOut: return (1 - std::cos(time * PI)) / 2;
        case Ease::QuadIn: return time * time;
        case Ease::QuadOut: return 1 - left * left;
        case Ease::QuadInOut: return time < 0.5f ? 2 * time * time : 1 - 2 * left * left;
        case Ease::QuartIn: return time * time * time * time;
        case Ease::QuartOut: return 1 - left * left * left * left;
        case Ease::ExpoIn: return Exponential(time);
        case Ease::ExpoOut: return 1 - Exponential(left);
        case Ease::CircIn: return 1 - std::sqrt(1 - time * time);
        case Ease::BackIn: return time * time * (time - RUN_UP * left);
        case Ease::BackOut: return 1 - Eased(Ease::BackIn, left);
        case Ease::BounceIn: return 1 - Bounce(left);
        case Ease::BounceOut: return Bounce(time);
    }
    return time;
}
