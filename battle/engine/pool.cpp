// The pool's blocks and its list of objects that nobody holds.
#include "battle/engine/pool.h"

#include <algorithm>
#include <bit>

#include <sanitizer/asan_interface.h>

namespace BattleEngine {
namespace {

constexpr size_t SMALLEST_BLOCK = 64;

int SizeClass(size_t size) {
    return static_cast<int>(std::bit_width(std::max(size, SMALLEST_BLOCK) - 1));
}

}  // namespace

Pool::~Pool() {
    Sweep();
    for (const std::vector<void*>& blocks : m_spare_blocks) {
        for (void* block : blocks) ::operator delete(block);
    }
}

void Pool::Sweep() {
    // An object that ends lets go of those it held, which join the list in turn.
    while (Pooled* object = m_first_loose) {
        m_first_loose = object->m_next_loose;
        object->m_is_loose = false;
        if (object->m_holders > 0) continue;

        void* block = dynamic_cast<void*>(object);
        const size_t size = object->m_size;
        object->~Pooled();
        do_deallocate(block, size, alignof(Pooled));
        --m_live_count;
    }
}

void Pool::Adopt(Pooled& object, size_t size) {
    object.m_pool = this;
    object.m_size = static_cast<int>(size);
    ++m_live_count;
    MarkLoose(object);
}

void Pool::MarkLoose(Pooled& object) {
    if (object.m_is_loose) return;
    object.m_is_loose = true;
    object.m_next_loose = std::exchange(m_first_loose, &object);
}

void* Pool::do_allocate(size_t size, size_t) {
    const int size_class = SizeClass(size);
    std::vector<void*>& spare = m_spare_blocks[size_class];
    if (spare.empty()) return ::operator new(size_t{1} << size_class);

    void* block = spare.back();
    spare.pop_back();
    ASAN_UNPOISON_MEMORY_REGION(block, size);
    return block;
}

void Pool::do_deallocate(void* block, size_t size, size_t) {
    // Lets the address sanitizer catch a pointer that was kept beyond its step without a Kept.
    ASAN_POISON_MEMORY_REGION(block, size);
    m_spare_blocks[SizeClass(size)].push_back(block);
}

}  // namespace BattleEngine
