// Where the statuses, skills and descriptors of a battle come from, and how they are kept.
#pragma once

#include <array>
#include <cstddef>
#include <memory_resource>
#include <new>
#include <utility>
#include <vector>

namespace BattleEngine {

class Pool;

// The base of everything that a pool makes. It counts who holds it.
class Pooled {
public:
    Pooled(const Pooled&) = delete;
    Pooled& operator=(const Pooled&) = delete;

protected:
    Pooled() = default;
    virtual ~Pooled() = default;

    Pool& OwnPool() const { return *m_pool; }

private:
    friend class Pool;
    template <class T>
    friend class Kept;

    void Hold() { ++m_holders; }
    void LetGo();

    Pool* m_pool = nullptr;
    Pooled* m_next_loose = nullptr;
    int m_holders = 0;
    int m_size = 0;
    bool m_is_loose = false;
};

// Makes objects in memory that it uses again and again, so that a warm battle allocates nothing. An object that no Kept
// holds goes back at the next Sweep, which the caster runs between steps. Within one step, plain pointers and
// references therefore stay good whatever is removed from whichever list.
class Pool final : public std::pmr::memory_resource {
public:
    Pool() = default;
    Pool(const Pool&) = delete;
    Pool& operator=(const Pool&) = delete;
    ~Pool() override;

    // A new object that nobody holds yet.
    template <class T, class... Arguments>
    T& Make(Arguments&&... arguments) {
        T* object = new (do_allocate(sizeof(T), alignof(T))) T(std::forward<Arguments>(arguments)...);
        Adopt(*object, sizeof(T));
        return *object;
    }

    // Takes back every object that nobody holds.
    void Sweep();

    // How many objects have been made and not taken back.
    int LiveCount() const { return m_live_count; }

private:
    friend class Pooled;

    void Adopt(Pooled& object, size_t size);
    void MarkLoose(Pooled& object);

    void* do_allocate(size_t size, size_t alignment) override;
    void do_deallocate(void* block, size_t size, size_t alignment) override;
    bool do_is_equal(const std::pmr::memory_resource& other) const noexcept override { return this == &other; }

    // Unused blocks, by the power of two of their size.
    std::array<std::vector<void*>, 64> m_spare_blocks;
    Pooled* m_first_loose = nullptr;
    int m_live_count = 0;
};

// A growing list whose memory comes from a pool.
template <class T>
using PoolList = std::pmr::vector<T>;

// Keeps a pooled object beyond the current step; otherwise it reads like a pointer. Every Kept has to be gone before
// the caster that made its object is.
template <class T>
class Kept {
public:
    Kept() = default;
    Kept(T* object) : m_object(object) {
        if (m_object) m_object->Hold();
    }
    Kept(const Kept& other) : Kept(other.m_object) {}
    Kept(Kept&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
    Kept& operator=(Kept other) noexcept {
        std::swap(m_object, other.m_object);
        return *this;
    }
    ~Kept() {
        if (m_object) m_object->LetGo();
    }

    operator T*() const { return m_object; }
    T* operator->() const { return m_object; }

private:
    T* m_object = nullptr;
};

inline void Pooled::LetGo() {
    if (--m_holders == 0) m_pool->MarkLoose(*this);
}

}  // namespace BattleEngine
