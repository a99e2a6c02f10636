// A sub-record that may be absent.
#pragma once

#include <utility>

// Owns one value or none. It copies deeply like a value, but keeps the value on the heap: an absent one costs a
// pointer, a present one stays at its address while the holder moves, and a record may hold its own type. The messages
// have hundreds of these, which a smart pointer inside would make slow to compile.
template <class T>
class Optional {
public:
    using value_type = T;

    Optional() = default;
    Optional(const T& value) : m_value(new T(value)) {}
    Optional(T&& value) : m_value(new T(std::move(value))) {}
    Optional(const Optional& other) : m_value(other ? new T(*other) : nullptr) {}
    Optional(Optional&& other) noexcept : m_value(std::exchange(other.m_value, nullptr)) {}
    Optional& operator=(Optional other) noexcept {
        std::swap(m_value, other.m_value);
        return *this;
    }
    ~Optional() { delete m_value; }

    explicit operator bool() const { return m_value != nullptr; }
    T* get() { return m_value; }
    const T* get() const { return m_value; }
    T& operator*() { return *m_value; }
    const T& operator*() const { return *m_value; }
    T* operator->() { return m_value; }
    const T* operator->() const { return m_value; }

    // Holds a fresh value from now on.
    T& emplace() {
        reset();
        return *(m_value = new T());
    }
    // Holds nothing from now on.
    void reset() { delete std::exchange(m_value, nullptr); }

private:
    T* m_value = nullptr;
};
