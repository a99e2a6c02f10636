// How the client keeps memory that it has freed.
#include <malloc.h>

namespace {

// In bytes. Pictures are larger.
constexpr int LARGE_BLOCK = 1 << 20;

// Set before `main`, since the display's threads start early.
[[maybe_unused]] const bool IS_SET_UP = [] {
    // Threads would otherwise keep what they have freed each to itself.
    mallopt(M_ARENA_MAX, 1);
    // A large block goes back to the system at once, and leaves no gap that small ones fill.
    mallopt(M_MMAP_THRESHOLD, LARGE_BLOCK);
    return true;
}();

}  // namespace
