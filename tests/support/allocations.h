// Counting heap allocations, for code that promises to make none.
#pragma once

#include <cstddef>

// How many times this thread has allocated since it started. Take it before and after.
size_t AllocationCount();
