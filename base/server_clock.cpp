#include "base/server_clock.h"

#include <optional>

#include "base/numbers.h"

namespace ServerClock {
namespace {

struct Base {
    int64_t server_seconds;
    DateTime device_time;
};

std::optional<Base> base;
std::function<DateTime()> device_clock;

DateTime DeviceTime() {
    return device_clock ? device_clock() : DateTime::UtcNow();
}

}  // namespace

void SetBase(int64_t server_seconds) {
    base = Base{server_seconds, DeviceTime()};
}

int64_t UnixSeconds() {
    if (!base) return (DeviceTime() - DateTime::UnixEpoch()).ticks / TimeSpan::TICKS_PER_SECOND;
    return base->server_seconds + RoundHalfEven<int64_t>((DeviceTime() - base->device_time).TotalSeconds());
}

void Reset(std::function<DateTime()> clock) {
    base.reset();
    device_clock = std::move(clock);
}

}  // namespace ServerClock
