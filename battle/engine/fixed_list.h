// A short list that lives where it is declared, so that the rules can take snapshots without allocating.
#pragma once

#include <algorithm>
#include <cassert>
#include <initializer_list>
#include <stdexcept>
#include <type_traits>

namespace BattleEngine {

// A list of at most CAPACITY plain values. It is passed and returned by value. Counts and indexes are ints, as the
// rules calculate with them.
template <class T, int CAPACITY>
class FixedList {
    static_assert(std::is_trivially_copyable_v<T>);

public:
    using value_type = T;
    using const_iterator = const T*;

    FixedList() {}
    FixedList(std::initializer_list<T> items) {
        for (const T& item : items) push_back(item);
    }

    int size() const { return m_size; }
    bool empty() const { return m_size == 0; }
    T* begin() { return m_items; }
    T* end() { return m_items + m_size; }
    const T* begin() const { return m_items; }
    const T* end() const { return m_items + m_size; }
    T& operator[](int index) { return m_items[Checked(index)]; }
    const T& operator[](int index) const { return m_items[Checked(index)]; }
    const T& front() const { return (*this)[0]; }
    const T& back() const { return (*this)[m_size - 1]; }
    void clear() { m_size = 0; }

    T& push_back(const T& item) {
        if (m_size == CAPACITY) throw std::length_error("A battle list is full");
        return m_items[m_size++] = item;
    }

    // The place of the first item that equals this one, or -1.
    int IndexOf(const T& item) const {
        const T* found = std::find(begin(), end(), item);
        return found == end() ? -1 : static_cast<int>(found - begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    // Takes out every item that equals this one.
    void Remove(T item) { m_size = static_cast<int>(std::remove(begin(), end(), item) - begin()); }

    // The items that pass the test, in order.
    template <class Test>
    FixedList Where(Test test) const {
        FixedList passed;
        for (const T& item : *this) {
            if (test(item)) passed.m_items[passed.m_size++] = item;
        }
        return passed;
    }

private:
    int Checked(int index) const {
        assert(index >= 0 && index < m_size);
        return index;
    }

    int m_size = 0;
    union {
        T m_items[CAPACITY];  // In a union, so that the unused places are never initialised.
    };
};

}  // namespace BattleEngine
