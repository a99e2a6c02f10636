// Records that several lists and screens hold at once.
#pragma once

#include <memory>
#include <utility>

// A shared pointer that can be a stored field. Its record stays at one address however the lists are sorted, and a
// screen that still holds one after the player has lost it reads its last values.
template <class T>
struct Shared : std::shared_ptr<T> {
    using value_type = T;

    Shared() = default;
    Shared(std::nullptr_t) {}
    // Shares a new record.
    explicit Shared(T record) : std::shared_ptr<T>(std::make_shared<T>(std::move(record))) {}

    T& emplace() { return *(*this = Shared(T())); }
};
