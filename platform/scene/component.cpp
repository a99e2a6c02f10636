#include "platform/scene/component.h"

#include <algorithm>
#include <vector>

#include "base/registry.h"
#include "platform/routine/routine.h"
#include "platform/scene/guarded.h"
#include "platform/scene/node.h"

namespace {

Registry<const ComponentClass*>& Classes() {
    static Registry<const ComponentClass*> classes;
    return classes;
}

}  // namespace

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const ComponentClass* const* found = Classes().Find(name);
    return found ? *found : nullptr;
}

bool ComponentClass::Register(const ComponentClass& (*describe)()) {
    return Classes().Add(describe().name, &describe());
}

// The live components that get one kind of call, in order of creation. They may come and go while it is walked.
class Component::CallList {
public:
    static CallList& Unstarted() {
        static CallList list;
        return list;
    }
    static CallList& For(FrameCall call) {
        static CallList lists[3];
        return lists[static_cast<int>(call)];
    }

    bool IsEmpty() const { return m_members.empty(); }

    void Set(Component& component, bool member) {
        const auto place = std::ranges::lower_bound(m_members, component.m_serial, {}, &Member::serial);
        if (member == (place != m_members.end() && place->component == &component)) return;
        if (member) {
            m_members.insert(place, {component.m_serial, &component});
        } else {
            m_members.erase(place);
        }
        m_changed = true;
    }

    // Those that are younger than all at the start wait for the next walk, so that a walk always ends.
    template <class Visit>
    void ForEach(Visit visit) {
        const uint64_t youngest = IsEmpty() ? 0 : m_members.back().serial;
        for (auto next = m_members.begin(); next != m_members.end() && next->serial <= youngest;) {
            const Member member = *next++;
            m_changed = false;
            visit(*member.component);
            if (m_changed) next = std::ranges::upper_bound(m_members, member.serial, {}, &Member::serial);
        }
    }

    void RemoveStarted() {
        std::erase_if(m_members, [](const Member& member) { return member.component->m_started; });
    }

private:
    struct Member {
        uint64_t serial;
        Component* component;
    };

    std::vector<Member> m_members;
    bool m_changed = false;
};

void Component::SetEnabled(bool enabled) {
    if (m_enabled == enabled) return;
    m_enabled = enabled;
    if (!m_node) return;
    OnEnabledFlagChanged();
    Settle();
}

void Component::Destroy() {
    if (m_dying) return;
    m_dying = true;
    Settle();
    // The disable handler may have destroyed the whole node.
    if (IsGone()) return;
    std::erase(m_node->m_components, this);
    Bury();
}

bool Component::TakesRoutines() const {
    return !m_dying && m_node && m_node->IsActive();
}

void Component::CallAll(FrameCall call) {
    static constexpr void (Component::* HOOKS[])() = {&Component::OnFixedStep, &Component::OnFrame,
                                                      &Component::OnLateFrame};
    while (!CallList::Unstarted().IsEmpty()) {
        CallList::Unstarted().ForEach([](Component& component) { component.RunStart(); });
        CallList::Unstarted().RemoveStarted();
    }
    const auto hook = HOOKS[static_cast<int>(call)];
    CallList::For(call).ForEach([hook](Component& component) { Guarded([&] { (component.*hook)(); }); });
}

void Component::Wake() {
    if (m_woken || m_dying || !m_node->IsActive()) return;
    m_woken = true;
    Guarded([this] { OnWake(); });
}

// Brings the component in line with its flags and its node as they are now, whatever has changed them.
void Component::Settle() {
    if (!TakesRoutines()) StopRoutines(*this);
    Wake();
    const bool live = m_enabled && !m_dying && m_node->IsActive();
    if (live == m_live) return;
    m_live = live;
    Enlist();
    Guarded([&] { live ? OnEnable() : OnDisable(); });
}

void Component::RunStart() {
    m_started = true;
    Guarded([this] { OnStart(); });
    Enlist();
}

void Component::Enlist() {
    const ComponentClass& own_class = GetClass();
    const bool must_start = own_class.has_start && !m_started;
    // One that has just started leaves this list with all others, which is cheaper.
    if (must_start || (own_class.has_start && !m_live)) CallList::Unstarted().Set(*this, m_live);
    for (const FrameCall call : {FrameCall::Fixed, FrameCall::PerFrame, FrameCall::Late}) {
        if (own_class.has_call[static_cast<int>(call)]) CallList::For(call).Set(*this, m_live && !must_start);
    }
}

void Component::Bury() {
    m_dying = true;
    MarkGone();
    Discard(std::unique_ptr<Object>(this));
}

void Component::OnDiscarded() {
    if (m_woken) Guarded([this] { OnDestroy(); });
}
