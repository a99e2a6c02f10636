// What the script can name. Each file of steps enters its own:
//
//     TUTORIAL_ACTION(RunSetDefault) {
//         co_return Overlay().SettingDefault();
//     }
#pragma once

#include <functional>

#include "base/registry.h"
#include "platform/routine/routine.h"

namespace Tutorial {

// It belongs to the manager, and its director ends with it.
using Step = Routine (*)();

// What a tap on the focused copy does before its step ends.
struct ButtonHandler {
    // In place of what the source would do; null leaves the tap to that.
    void (*lead)() = nullptr;
};

Registry<Step>& Actions();
Registry<Step>& Waits();
const Registry<ButtonHandler>& Handlers();

// Waits for a screen. If the game comes to rest without it, the tutorial is abandoned and the player is free.
Routine CoWaitForScreen(std::function<bool()> has_come);

}  // namespace Tutorial

#define TUTORIAL_STEP(registry, name)                                            \
    static Routine name();                                                       \
    static const bool IS_ENTERED_##name = Tutorial::registry().Add(#name, name); \
    static Routine name()
#define TUTORIAL_ACTION(name) TUTORIAL_STEP(Actions, name)
#define TUTORIAL_WAIT(name) TUTORIAL_STEP(Waits, name)
