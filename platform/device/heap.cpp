// How the client keeps memory that it has freed.
#include <malloc.h>

namespace {

// In bytes. Backdrops and atlases are larger.
constexpr int LARGE_BLOCK = 4 << 20;
// So much may lie free at the heap's end, which spares it shrinking and growing all the time.
constexpr int SPARE_ROOM = 8 * LARGE_BLOCK;

// Set before `main`, since the display's threads start early.
[[maybe_unused]] const bool IS_SET_UP = [] {
    // Threads would otherwise keep what they have freed each to itself.
    mallopt(M_ARENA_MAX, 1);
    // A large block goes back to the system at once, and leaves no gap that small ones fill.
    mallopt(M_MMAP_THRESHOLD, LARGE_BLOCK);
    mallopt(M_TRIM_THRESHOLD, SPARE_ROOM);
    return true;
}();

}  // namespace
