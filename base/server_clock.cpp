#include "base/server_clock.h"

#include <ctime>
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

TimeSpan SinceBoot() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return TimeSpan::FromSeconds(static_cast<double>(now.tv_sec) + now.tv_nsec / 1e9);
}

// The device's clock as it stood at the first look. Setting it later moves nothing, and sleep counts.
DateTime DeviceTime() {
    if (device_clock) return device_clock();
    static const DateTime BOOT = DateTime::UtcNow() - SinceBoot();
    return BOOT + SinceBoot();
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
