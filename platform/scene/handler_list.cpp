/*
 * Stores handlers in a linked list that the list object shares with its runs. Append adds at the
 * end and RunAll calls in that order. Removal marks entries and then sweeps, but the sweep does
 * nothing until the outermost run has ended. An entry also counts as over once its owner's id
 * finds no object, so owners needn't sign off.
 */
#include "platform/scene/handler_list.h"

#include <algorithm>
#include <list>
#include <optional>

#include "platform/scene/copy_map.h"
#include "platform/scene/guarded.h"

struct AnyHandlerList::Entry {
    bool IsOver() const { return removed || (owner && !Object::WithId(*owner)); }
    // Null matches nothing, so entries without an owner are not removed through it.
    bool BelongsTo(const Object* object) const { return object && owner == object->Id(); }

    HandlerId id;
    std::optional<ObjectId> owner;
    MethodKey method;
    bool once;
    Call call;
    bool removed = false;
};

// While a run is under way entries are only marked, so that a handler outlives its own removal.
struct AnyHandlerList::Entries {
    template <class Test>
    void RemoveIf(Test test) {
        for (Entry& entry : list) entry.removed = entry.removed || test(entry);
        Sweep();
    }
    void Sweep() {
        // Runs nest, and erasing inside one could destroy the callable that is executing or the
        // entry that an outer run stands on.
        if (runs == 0) list.remove_if([](const Entry& entry) { return entry.IsOver(); });
    }

    std::list<Entry> list;
    int runs = 0;
};

AnyHandlerList& AnyHandlerList::operator=(const AnyHandlerList& other) {
    if (this == &other) return *this;
    Clear();
    // The copy has its own entries and no runs, but the handler ids stay the same in both.
    m_entries = other.m_entries ? std::make_shared<Entries>(other.m_entries->list) : nullptr;
    return *this;
}

AnyHandlerList& AnyHandlerList::operator=(AnyHandlerList&& other) {
    if (this == &other) return *this;
    // A run under way holds the old entries by itself; marking them makes it skip the rest.
    Clear();
    m_entries = std::move(other.m_entries);
    return *this;
}

bool AnyHandlerList::IsEmpty() const {
    return !m_entries || std::ranges::all_of(m_entries->list, &Entry::IsOver);
}

bool AnyHandlerList::IsRunning() const {
    return m_entries && m_entries->runs > 0;
}

void AnyHandlerList::Remove(HandlerId id) {
    if (m_entries) m_entries->RemoveIf([&](const Entry& entry) { return entry.id == id; });
}

void AnyHandlerList::Remove(const Object* owner) {
    if (m_entries) m_entries->RemoveIf([&](const Entry& entry) { return entry.BelongsTo(owner); });
}

void AnyHandlerList::RemoveMethod(const Object* owner, MethodKey method) {
    if (m_entries) {
        m_entries->RemoveIf([&](const Entry& entry) { return entry.BelongsTo(owner) && entry.method == method; });
    }
}

void AnyHandlerList::Clear() {
    if (m_entries) m_entries->RemoveIf([](const Entry&) { return true; });
}

void AnyHandlerList::FollowCopies(const CopyMap& copies) {
    if (!m_entries) return;
    // Any other callable has captured what it works on, and so stays with the owner that it had.
    for (Entry& entry : m_entries->list) {
        if (entry.owner && entry.method != MethodKey()) entry.owner = copies.Follow(*entry.owner);
    }
}

HandlerId AnyHandlerList::Append(const Object* owner, MethodKey method, bool once, Call call) {
    static uint64_t last_id = 0;
    // A member function without an owner would have no object to be called on.
    if (!owner && method != MethodKey()) return HandlerId::None;
    if (!m_entries) m_entries = std::make_shared<Entries>();
    // One counter serves all lists and starts at 1, since 0 is None.
    const HandlerId id{++last_id};
    m_entries->list.push_back({id, owner ? std::optional(owner->Id()) : std::nullopt, method, once, std::move(call)});
    return id;
}

void AnyHandlerList::RunAll(const void* arguments) const {
    if (!m_entries) return;
    const std::shared_ptr<Entries> entries = m_entries;
    ++entries->runs;
    auto entry = entries->list.begin();
    // The count is fixed at the start: with three entries and one added by a handler, the fourth
    // is not reached.
    for (size_t left = entries->list.size(); left > 0; --left, ++entry) {
        if (entry->IsOver()) continue;
        // Marked before the call, so that a nested run can't call a once-only handler again.
        entry->removed = entry->once;
        Guarded([&] { entry->call(entry->owner ? Object::WithId(*entry->owner) : nullptr, arguments); });
    }
    --entries->runs;
    entries->Sweep();
}
