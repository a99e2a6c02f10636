// Lists of handlers: how every module tells that something has happened.
#pragma once

#include <array>
#include <bit>
#include <functional>
#include <memory>
#include <tuple>
#include <type_traits>

#include "platform/scene/object.h"

class CopyMap;

// Names one entry of a list, to remove it by.
enum class HandlerId : uint64_t { None };

// What all handler lists do, whatever their arguments.
class AnyHandlerList {
public:
    AnyHandlerList() = default;
    AnyHandlerList(const AnyHandlerList& other) { *this = other; }
    AnyHandlerList(AnyHandlerList&&) = default;
    AnyHandlerList& operator=(const AnyHandlerList& other);
    AnyHandlerList& operator=(AnyHandlerList&& other);
    ~AnyHandlerList() { Clear(); }

    // Whether a run would call nobody.
    bool IsEmpty() const;
    // Whether a run is under way.
    bool IsRunning() const;
    void Remove(HandlerId id);
    // Removes all handlers of one owner.
    void Remove(const Object* owner);
    void Clear();
    // Hands member functions whose owner was copied over to the copy.
    void FollowCopies(const CopyMap& copies);

protected:
    // The bits of a member function pointer; zero for other handlers.
    using MethodKey = std::array<uintptr_t, 2>;
    using Call = std::function<void(Object* owner, const void* arguments)>;

    HandlerId Append(const Object* owner, MethodKey method, bool once, Call call);
    void RemoveMethod(const Object* owner, MethodKey method);
    void RunAll(const void* arguments) const;

private:
    struct Entry;
    struct Entries;

    // Shared with the runs under way, so that a handler may destroy the list.
    std::shared_ptr<Entries> m_entries;
};

// Handlers run in the order of adding, and may add, remove and clear meanwhile: a removed one is skipped, an added one
// waits for the next run. One whose owner is gone is skipped, and an error in one is logged and ends only that one.
// A handler is a member function of its owner or any callable; it takes all of the arguments or none.
template <class... Arguments>
class HandlerList : public AnyHandlerList {
public:
    // Adds a handler that ends with its owner.
    template <class Owner, class Handler>
    HandlerId Add(Owner* owner, Handler handler) {
        return Bind(owner, std::move(handler), false);
    }
    // Adds a handler that nobody owns.
    template <class Handler>
    HandlerId Add(Handler handler) {
        return Bind<Object>(nullptr, std::move(handler), false);
    }
    // Adds a handler that is removed just before it first runs.
    template <class Owner, class Handler>
    HandlerId AddOnce(Owner* owner, Handler handler) {
        return Bind(owner, std::move(handler), true);
    }
    template <class Handler>
    HandlerId AddOnce(Handler handler) {
        return Bind<Object>(nullptr, std::move(handler), true);
    }

    using AnyHandlerList::Remove;
    // Removes a member function of one owner.
    template <class Method, class Owner>
    void Remove(const Object* owner, Method Owner::* method) {
        RemoveMethod(owner, std::bit_cast<MethodKey>(method));
    }

    void Run(Arguments... arguments) const {
        const Packed packed(arguments...);
        RunAll(&packed);
    }

private:
    using Packed = std::tuple<Arguments&...>;

    template <class Handler, class... Owner>
    static void Invoke(Handler& handler, const void* packed, Owner... owner) {
        if constexpr (std::is_invocable_v<Handler&, Owner..., Arguments&...>) {
            std::apply([&](auto&... all) { std::invoke(handler, owner..., all...); },
                       *static_cast<const Packed*>(packed));
        } else {
            std::invoke(handler, owner...);
        }
    }

    template <class Owner, class Handler>
    HandlerId Bind(Owner* owner, Handler handler, bool once) {
        if constexpr (std::is_member_function_pointer_v<Handler>) {
            return Append(owner, std::bit_cast<MethodKey>(handler), once, [handler](Object* self, const void* packed) {
                Invoke(handler, packed, static_cast<Owner*>(self));
            });
        } else {
            return Append(owner, {}, once, [handler = std::move(handler)](Object*, const void* packed) mutable {
                Invoke(handler, packed);
            });
        }
    }
};
