#include "platform/scene/object.h"

#include <algorithm>
#include <vector>

#include "platform/routine/routine.h"

namespace {

uint32_t slot_count = 1;
// Slot 0 stands for none, and so ends the chain of free slots.
uint32_t first_free_slot = 0;

// Never destroyed, like the slots: handles in static variables may outlive everything else.
std::vector<std::unique_ptr<Object>>& Discarded() {
    static auto& objects = *new std::vector<std::unique_ptr<Object>>;
    return objects;
}

}  // namespace

constinit Object::Slot Object::s_empty_slot;
constinit Object::Slot* Object::s_slots = &s_empty_slot;

Object::Object() {
    if (first_free_slot == 0) GrowSlots();
    Slot& slot = s_slots[first_free_slot];
    slot.object = this;
    m_id = {first_free_slot, slot.generation};
    first_free_slot = slot.next_free;
}

Object::~Object() {
    MarkGone();
}

void Object::FreeDiscarded() {
    // Handlers and destructors may discard more.
    while (!Discarded().empty()) {
        for (size_t i = 0; i < Discarded().size(); ++i) Discarded()[i]->OnDiscarded();
        std::exchange(Discarded(), {});
    }
}

void Object::MarkGone() {
    if (IsGone()) return;
    Slot& slot = s_slots[m_id.slot];
    slot = {nullptr, slot.generation + 1, first_free_slot};
    first_free_slot = m_id.slot;
    StopRoutines(*this);
}

void Object::Discard(std::unique_ptr<Object> object) {
    Discarded().push_back(std::move(object));
}

void Object::GrowSlots() {
    const uint32_t count = std::max(slot_count * 2, 1024u);
    Slot* slots = new Slot[count];
    std::copy_n(s_slots, slot_count, slots);
    for (uint32_t i = slot_count; i + 1 < count; ++i) slots[i].next_free = i + 1;
    if (s_slots != &s_empty_slot) delete[] s_slots;
    s_slots = slots;
    first_free_slot = std::exchange(slot_count, count);
}
