// The base of the managers that stand in the boot scene.
//
//     class PatchMgr : public SingleTon<PatchMgr> {
//     public:
//         COMPONENT(PatchMgr, SingleTon);
#pragma once

#include "platform/scene/scene.h"

namespace Kiln {

// What is known of the managers of one class, whichever that is.
class SingleTonState {
public:
    SingleTonState();

    // Makes every class of manager findable again. Closing the platform layer does so, for the next test.
    static void ResetAll();

    // The manager, looked for in the scenes until there is one.
    Component* Find(TypeTag kind);
    void NoteDestroyed() { applicationIsQuitting = true; }

private:
    Ref<Component> m_inst;
    bool applicationIsQuitting = false;
};

// Managers are found, never made. Once one of a class was destroyed, that class has none for the rest of the process,
// so that nothing starts anew while the application is taken down.
template <class T>
class SingleTon : public Component {
public:
    // The scene's manager of this class, or none.
    static Ref<T> inst() { return static_cast<T*>(State().Find(TagOf<T>())); }

protected:
    // Templates hold components too, but those never wake.
    ~SingleTon() override {
        if (HasWoken()) State().NoteDestroyed();
    }

private:
    static SingleTonState& State() {
        static SingleTonState state;
        return state;
    }
};

}  // namespace Kiln
