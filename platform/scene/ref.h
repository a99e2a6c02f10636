// Checked handles.
#pragma once

#include <concepts>
#include <cstddef>

#include "platform/scene/object.h"

// Raises the error of using a handle that reads as none.
[[noreturn]] void FailOnNone();

// A handle to an object that may be destroyed elsewhere, and reads as none from then on. It is used like a pointer and
// turns into one. Going through none does nothing for a node; for anything else it raises an error, which ends the
// handler or routine in hand.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : m_id(object ? object->Id() : ObjectId()) {}
    template <std::derived_from<T> Derived>
    Ref(Derived& object) : m_id(object.Id()) {}
    template <class Derived>
        requires std::convertible_to<Derived*, T*>
    Ref(Ref<Derived> other) : m_id(other.Id()) {}

    // For the layer itself, which knows that the id is a T's.
    static Ref FromId(ObjectId id) {
        Ref ref;
        ref.m_id = id;
        return ref;
    }

    ObjectId Id() const { return m_id; }
    // The object, or null. The pointer is good for this call, not for keeping.
    T* Get() const { return static_cast<T*>(Object::WithId(m_id)); }
    // The same object as a derived kind, or none.
    template <class Derived>
    Ref<Derived> As() const {
        return dynamic_cast<Derived*>(Get());
    }

    operator T*() const { return Get(); }
    explicit operator bool() const { return Object::WithId(m_id) != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* object = Get()) return *object;
        if constexpr (requires { T::None(); }) {
            return T::None();
        } else {
            FailOnNone();
        }
    }

    // Handles to one object stay equal when it is gone, so that lists can drop them.
    template <class Other>
    bool operator==(const Ref<Other>& other) const {
        return m_id == other.Id();
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    ObjectId m_id;
};
