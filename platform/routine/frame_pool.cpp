// The memory of routines. Frames come in a few sizes and are kept for the next routine, never given back.
#include <array>
#include <memory>
#include <vector>

#include <sanitizer/asan_interface.h>

#include "platform/routine/routine.h"

namespace {

constexpr size_t GRAIN = 64;
constexpr size_t LARGEST_POOLED = 16 * 1024;
constexpr size_t BLOCK_SIZE = 64 * 1024;

// The frames of one size. Free ones are poisoned, so that the sanitizer sees through the pool.
class Shelf {
public:
    void* Take(size_t size) {
        if (m_free.empty()) Stock(size);
        void* frame = m_free.back();
        m_free.pop_back();
        ASAN_UNPOISON_MEMORY_REGION(frame, size);
        return frame;
    }

    void Put(void* frame, [[maybe_unused]] size_t size) {
        ASAN_POISON_MEMORY_REGION(frame, size);
        m_free.push_back(frame);
    }

private:
    void Stock(size_t size) {
        std::byte* block = m_blocks.emplace_back(std::make_unique_for_overwrite<std::byte[]>(BLOCK_SIZE)).get();
        for (size_t count = BLOCK_SIZE / size; count > 0; --count) Put(block + (count - 1) * size, size);
    }

    std::vector<std::unique_ptr<std::byte[]>> m_blocks;
    std::vector<void*> m_free;
};

size_t Rounded(size_t size) {
    return (size + GRAIN - 1) / GRAIN * GRAIN;
}

Shelf& ShelfFor(size_t size) {
    // Never destroyed: a static owner may stop its routines after everything else has gone.
    static auto& shelves = *new std::array<Shelf, LARGEST_POOLED / GRAIN + 1>;
    return shelves[Rounded(size) / GRAIN];
}

}  // namespace

void* Routine::promise_type::operator new(size_t size) {
    return size > LARGEST_POOLED ? ::operator new(size) : ShelfFor(size).Take(Rounded(size));
}

void Routine::promise_type::operator delete(void* memory, size_t size) {
    size > LARGEST_POOLED ? ::operator delete(memory) : ShelfFor(size).Put(memory, Rounded(size));
}
