/*
 * Drives the application frame by frame: Open readies the clock, the device and the modules, Step
 * runs one frame phase by phase, and Close tears everything down. Modules enter through PhaseHook,
 * and other threads hand in work through Post. Application events go through Raise, where Admit
 * drops repeats before the handlers run. Quit only sets a flag; the next Step turns it into the
 * event, after which Run stops.
 */
#include "platform/loop/loop.h"

#include <array>
#include <atomic>
#include <chrono>
#include <mutex>
#include <thread>
#include <vector>

#include "platform/content/bundle.h"
#include "platform/device/prefs.h"
#include "platform/loop/clock.h"
#include "platform/routine/scheduler.h"
#include "platform/scene/guarded.h"
#include "platform/scene/scene.h"

namespace {

using Calls = std::vector<std::function<void()>>;

struct State {
    std::array<HandlerList<>, static_cast<size_t>(AppEvent::Quit) + 1> handlers;
    int frames_per_second = 45;
    bool paused = false;
    bool has_quit = false;
} state;

// Atomic, so that a signal handler may ask for the quit.
std::atomic<bool> quit_wanted;
std::mutex posted_mutex;
Calls posted;

// The table is a local static, so it exists even when a hook in another file registers during
// static initialisation, whose order between files is not fixed.
std::vector<void (*)()>& HooksOf(Phase phase) {
    static std::array<std::vector<void (*)()>, static_cast<size_t>(Phase::Close) + 1> hooks;
    return hooks[static_cast<size_t>(phase)];
}

// False when one of them has failed.
bool RunHooks(Phase phase) {
    bool fine = true;
    // Guarded stands left of the &&, so the remaining hooks still run after one has failed.
    for (const auto hook : HooksOf(phase)) fine = Guarded(hook) && fine;
    return fine;
}

Calls TakePosted() {
    const std::lock_guard lock(posted_mutex);
    // The list is swapped out so that its calls run without the lock. A call may therefore Post
    // again, and that one waits for the next frame.
    return std::exchange(posted, {});
}

// Notes an event, and tells whether it may be announced.
bool Admit(AppEvent event) {
    if (event == AppEvent::Pause) return !std::exchange(state.paused, true);
    if (event == AppEvent::Resume) return std::exchange(state.paused, false);
    if (event == AppEvent::Quit) return !std::exchange(state.has_quit, true);
    return true;
}

// Destroy handlers may make new nodes.
void DestroyAllNodes() {
    do {
        Scene::UnloadAll();
        Object::FreeDiscarded();
    } while (Scene::IsAnyLoaded());
}

}  // namespace

PhaseHook::PhaseHook(Phase phase, void (*call)()) {
    HooksOf(phase).push_back(call);
}

namespace Loop {

bool Open(const DeviceSetup& setup) {
    Clock::Reset();
    if (!Guarded([&] { Device::Open(setup); })) return false;
    Prefs::Load();
    return RunHooks(Phase::Open);
}

void Close() {
    DestroyAllNodes();
    Scheduler::StopAll();
    Bundle::CloseAll();
    Asset::ReleaseAll();
    Object::FreeDiscarded();
    RunHooks(Phase::Close);
    Prefs::Save();
    // Calls that are still waiting are dropped unrun, or they would reach the first frame after
    // another Open.
    TakePosted();
    state = {};
    quit_wanted = false;
}

void Step(double real_seconds) {
    Clock::Advance(real_seconds);

    for (const auto& call : TakePosted()) Guarded(call);
    RunHooks(Phase::Answers);
    RunHooks(Phase::Events);
    // The request is cleared as it is read, and the rest of this frame is left out.
    if (quit_wanted.exchange(false)) return Raise(AppEvent::Quit);

    while (Clock::TakeFixedStep()) Component::CallAll(FrameCall::Fixed);
    RunHooks(Phase::Touches);
    Component::CallAll(FrameCall::PerFrame);
    RunHooks(Phase::Tweens);
    Scheduler::ResumeDue();
    RunHooks(Phase::Animation);
    RunHooks(Phase::Timelines);
    RunHooks(Phase::CameraRig);
    Component::CallAll(FrameCall::Late);
    RunHooks(Phase::Layout);
    RunHooks(Phase::Sound);
    RunHooks(Phase::Draw);
    Scheduler::ResumeAtEndOfFrame();
    Object::FreeDiscarded();
    Prefs::Save();
}

void Run(int frame_limit) {
    using Timer = std::chrono::steady_clock;
    Timer::time_point last = Timer::now();
    Timer::time_point due = last;
    while (!HasQuit() && (frame_limit <= 0 || Clock::Frame() < frame_limit)) {
        // A late frame moves the beat; the frames that were missed are not made up.
        due = std::max(due + Timer::duration(std::chrono::seconds(1)) / state.frames_per_second, Timer::now());
        std::this_thread::sleep_until(due);
        const Timer::time_point now = Timer::now();
        Step(std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
    // After a stop by the frame limit this announces the quit; if it has already come, Admit drops
    // this one.
    Raise(AppEvent::Quit);
}

int TargetFrameRate() {
    return state.frames_per_second;
}

void SetTargetFrameRate(int frames_per_second) {
    // Run divides by the rate, so zero and below are ignored.
    if (frames_per_second > 0) state.frames_per_second = frames_per_second;
}

void Post(std::function<void()> call) {
    const std::lock_guard lock(posted_mutex);
    posted.push_back(std::move(call));
}

HandlerList<>& On(AppEvent event) {
    return state.handlers[static_cast<size_t>(event)];
}

void Raise(AppEvent event) {
    if (!Admit(event)) return;
    On(event).Run();
    Prefs::Save();
}

void Quit() {
    quit_wanted = true;
}

bool HasQuit() {
    return state.has_quit;
}

}  // namespace Loop
