// The root of everything that can go away while others still know of it.
#pragma once

#include <cstdint>
#include <memory>

struct RoutineRun;

// Names a class at run time. The class need only be declared, so headers can refer to one another.
using TypeTag = const void*;
template <class T>
inline constexpr char TYPE_TAG = 0;
template <class T>
constexpr TypeTag TagOf() {
    return &TYPE_TAG<T>;
}

// Stands for one object for ever; no other gets the same id. The default stands for none.
struct ObjectId {
    uint32_t slot = 0;
    uint32_t generation = 0;

    bool operator==(const ObjectId&) const = default;
};

// Something that a Ref can point to, and that can own handlers and routines: a node, a component, an asset, or a plain
// object of the client that derives from this class or holds one. When it is gone, all of those notice.
class Object {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // The object of an id, or null when it is gone.
    static Object* WithId(ObjectId id) {
        const Slot& slot = s_slots[id.slot];
        return slot.generation == id.generation ? slot.object : nullptr;
    }

    ObjectId Id() const { return m_id; }
    // Whether it was destroyed, and only its memory waits for the end of the frame.
    bool IsGone() const { return WithId(m_id) == nullptr; }
    // Whether it is of a class, or of one derived from it. Components and assets answer through their macros.
    virtual bool Is(TypeTag) const { return false; }
    // Whether routines may start on it now.
    virtual bool TakesRoutines() const { return !IsGone(); }

    // The last step of a frame: runs the destroy handlers of what is gone, then frees its memory.
    static void FreeDiscarded();

protected:
    // From now on it reads as none, and its routines have ended.
    void MarkGone();
    // Keeps the memory of a gone object to the end of the frame.
    static void Discard(std::unique_ptr<Object> object);
    // Runs at the end of the frame for what was discarded, before any memory is freed.
    virtual void OnDiscarded() {}

private:
    friend struct RoutineRun;

    struct Slot {
        Object* object = nullptr;
        uint32_t generation = 0;
        uint32_t next_free = 0;
    };

    static void GrowSlots();

    static Slot s_empty_slot;
    static Slot* s_slots;
    ObjectId m_id;
    RoutineRun* m_routines = nullptr;
};
