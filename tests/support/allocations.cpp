#include "tests/support/allocations.h"

#include <cstdlib>
#include <new>

namespace {

thread_local size_t allocations = 0;

}  // namespace

size_t AllocationCount() {
    return allocations;
}

#ifdef THORNWAKE_SANITIZE

// The sanitizer keeps its own operator new, with its checks, and calls this for every allocation.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t) {
    ++allocations;
}

#else

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size > 0 ? size : 1)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept {
    std::free(memory);
}

void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

#endif
