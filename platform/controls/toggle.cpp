// Who is told of a toggle's changes, and in which order.
#include "platform/controls/toggle.h"

#include <algorithm>

#include "platform/input/input.h"
#include "platform/loop/loop.h"

REGISTER_COMPONENT(Toggle);

namespace {

// Still names the toggle when a handler has destroyed it.
Ref<Toggle> current;
// All that are on, so that a group is found without a walk through the scene. Some may be gone.
std::vector<Ref<Toggle>> switched_on;

const PhaseHook FORGET(Phase::Close, [] { switched_on.clear(); });

void NoteValue(Toggle& toggle) {
    std::erase_if(switched_on, [&](Ref<Toggle> other) { return !other || other.Get() == &toggle; });
    if (toggle.IsOn()) switched_on.push_back(toggle);
}

// The nearest node above one whose own flag is off, or null.
const Node* HiddenAbove(const Node& node) {
    const Node* above = node.Parent();
    while (above && above->IsActiveSelf()) above = above->Parent();
    return above;
}

}  // namespace

Ref<Toggle> Toggle::Current() {
    return current;
}

void Toggle::OnCreate() {
    if (m_on) NoteValue(*this);
    SwitchTiedNodes();
}

// One that is enabled waits until all that come alive with it have woken, and may have bound their handlers.
void Toggle::OnWake() {
    if (!IsEnabled()) OnEnable();
}

void Toggle::OnEnable() {
    if (std::exchange(starts_on, false)) Set(true);
}

void Toggle::OnClick() {
    if (!IsEnabled() || Input::IsSideButtonEvent()) return;
    if (!m_on || group == 0 || all_may_be_off) Set(!m_on);
}

void Toggle::Change(bool on, bool notify) {
    if (on == m_on) return;
    if (on) {
        for (const Ref<Toggle> other : OthersThatAreOn()) {
            if (other) other->Set(false);
        }
        // Their handlers may have switched one on again, or this one.
        for (const Ref<Toggle> other : OthersThatAreOn()) {
            if (other) other->SetSilently(false);
        }
    }
    if (IsGone()) return;
    m_on = on;
    NoteValue(*this);
    SwitchTiedNodes();
    if (notify) Notify();
}

std::vector<Ref<Toggle>> Toggle::OthersThatAreOn() const {
    std::vector<Ref<Toggle>> others;
    if (group == 0) return others;
    const Node* hidden = HiddenAbove(GetNode());
    for (Toggle* other : switched_on) {
        if (!other || other == this || other->group != group) continue;
        if (group == SIBLINGS && other->GetNode().Parent() != GetNode().Parent()) continue;
        if (hidden ? other->GetNode().IsWithin(hidden) : other->GetNode().IsActive()) others.push_back(other);
    }
    return others;
}

void Toggle::SwitchTiedNodes() {
    for (size_t index = 0; index < shows.size(); ++index) {
        if (Node* node = shows[index]) node->SetActive(m_on);
    }
    for (size_t index = 0; index < hides.size(); ++index) {
        if (Node* node = hides[index]) node->SetActive(!m_on);
    }
}

void Toggle::Notify() {
    if (current.Id() != ObjectId()) return;
    current = this;
    on_changed.Run(m_on, *this);
    current = nullptr;
}
