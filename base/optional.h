// A sub-record that may be absent.
#pragma once

#include <memory>
#include <utility>

// Owns one value or none. It copies deeply like a value, but keeps the value on the heap: an absent one costs a
// pointer, a present one stays at its address while the holder moves, and a record may hold its own type.
template <class T>
class Optional {
public:
    using value_type = T;

    Optional() = default;
    Optional(const T& value) : m_value(std::make_unique<T>(value)) {}
    Optional(T&& value) : m_value(std::make_unique<T>(std::move(value))) {}
    Optional(const Optional& other) : m_value(other ? std::make_unique<T>(*other) : nullptr) {}
    Optional(Optional&&) noexcept = default;
    Optional& operator=(const Optional& other) { return *this = Optional(other); }
    Optional& operator=(Optional&&) noexcept = default;

    explicit operator bool() const { return m_value != nullptr; }
    T* get() { return m_value.get(); }
    const T* get() const { return m_value.get(); }
    T& operator*() { return *m_value; }
    const T& operator*() const { return *m_value; }
    T* operator->() { return get(); }
    const T* operator->() const { return get(); }

    // Holds a fresh value from now on.
    T& emplace() { return *(m_value = std::make_unique<T>()); }
    // Holds nothing from now on.
    void reset() { m_value.reset(); }

private:
    std::unique_ptr<T> m_value;
};
