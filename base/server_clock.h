// The server's time, on which all game rules run.
#pragma once

#include <cstdint>
#include <functional>

#include "base/date_time.h"

// Every lobby reply tells the server's time. Between two replies the device's clock only measures what has elapsed.
namespace ServerClock {

// Takes the server's Unix seconds as the time of this moment.
void SetBase(int64_t server_seconds);

// Unix seconds now: the base plus the elapsed seconds, halves rounded to even. Without a base, the device's time.
int64_t UnixSeconds();

// Forgets the base and reads `clock` from now on, or the device's when none is given. For tests.
void Reset(std::function<DateTime()> clock = nullptr);

}  // namespace ServerClock
