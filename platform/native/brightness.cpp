/*
 * Remembers a brightness held between 0 and 1, which returns to 1 when the layer closes.
 */
#include "platform/native/brightness.h"

#include <algorithm>

#include "platform/loop/loop.h"

namespace Brightness {
namespace {

float level = 1;

const PhaseHook CLOSE(Phase::Close, [] { level = 1; });

}  // namespace

float Get() {
    return level;
}

void Set(float brightness) {
    level = std::clamp(brightness, 0.0f, 1.0f);
}

}  // namespace Brightness
