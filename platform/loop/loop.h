// The frame loop, and how the modules of the layer take their place in it.
#pragma once

#include <functional>

#include "platform/device/device.h"
#include "platform/scene/handler_list.h"

// The moments at which the loop calls other modules. Loop::Step shows where they stand in a frame.
enum class Phase {
    // Once, before the first node is made.
    Open,
    // The window's events.
    Events,
    // Finished transfers and native answers.
    Answers,
    Touches,
    Tweens,
    Animation,
    Timelines,
    CameraRig,
    Layout,
    Sound,
    Draw,
    // Once, when all nodes and assets have been freed. A module forgets everything here, so that it can open again.
    Close,
};

// Has a function called in a phase for as long as the program runs. A module declares its hooks beside its code:
//     const PhaseHook STEP(Phase::Tweens, StepTweens);
// The hooks of one phase run in no certain order.
struct PhaseHook {
    PhaseHook(Phase phase, void (*call)());
};

// What happens to the application as a whole.
enum class AppEvent { Pause, Resume, FocusGained, FocusLost, Quit };

namespace Loop {

// Starts the layer with an empty scene and all clocks at zero. False when a module could not open, which is logged.
bool Open(const DeviceSetup& setup);
// Destroys everything and saves the preferences. The layer may then be opened again.
void Close();

// Runs one frame that took so many seconds of real time. Tests step the clock by hand with it.
void Step(double real_seconds);
// Runs frames at the target rate until the application quits, or until a count of frames above 0 is reached.
void Run(int frame_limit = 0);
int TargetFrameRate();
void SetTargetFrameRate(int frames_per_second);

// Has a call made at the start of the next frame. This is the one function that other threads may use.
void Post(std::function<void()> call);

// The handlers of an application event.
HandlerList<>& On(AppEvent event);
// Announces an event at once. Pause and resume strictly alternate, and the quit comes once; others are dropped.
void Raise(AppEvent event);
// Asks for the quit, which comes at the start of the next frame.
void Quit();
bool HasQuit();

}  // namespace Loop
