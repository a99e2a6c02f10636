/*
 * Finds the manager of a class in the scenes and remembers it, with one state for each class. The
 * states list themselves, so that ResetAll can reach them when the platform layer closes.
 */
#include "core/single_ton.h"

#include <vector>

#include "base/log.h"
#include "platform/loop/loop.h"

namespace Kiln {
namespace {

std::vector<SingleTonState*> all_states;

const PhaseHook RESET(Phase::Close, SingleTonState::ResetAll);

}  // namespace

SingleTonState::SingleTonState() {
    all_states.push_back(this);
}

void SingleTonState::ResetAll() {
    for (SingleTonState* state : all_states) {
        state->m_inst = nullptr;
        state->applicationIsQuitting = false;
    }
}

Component* SingleTonState::Find(TypeTag kind) {
    if (applicationIsQuitting) return nullptr;
    if (m_inst.Id() != ObjectId()) return m_inst;

    std::vector<Ref<Component>> found = Scene::GetAll<Component>();
    std::erase_if(found, [kind](const Ref<Component>& component) { return !component->Is(kind); });
    // Nothing is stored here, so the next call searches again and can find a manager that came
    // later.
    if (found.empty()) return nullptr;
    m_inst = found.front();
    if (found.size() > 1) {
        // The first one is kept, and later calls return it above without getting here.
        Log::Error(
            "[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopenning the "
            "scene might fix it.");
    }
    return m_inst;
}

}  // namespace Kiln
