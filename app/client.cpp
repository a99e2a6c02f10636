#include "app/client.h"

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <stdexcept>
#include <vector>

#include "app/start_up.h"
#include "base/log.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/draw/display.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/routine/wait.h"
#include "platform/scene/scene.h"

namespace {

constexpr std::string_view BOOT_SCENE = "scenes/boot";

// Being told to stop is a quit like any other, which saves. A second signal ends the process at once.
void QuitOnSignals() {
    for (const int number : {SIGINT, SIGTERM}) {
        std::signal(number, [](int caught) {
            std::signal(caught, SIG_DFL);
            Loop::Quit();
        });
    }
}

// A server on this machine is in reach also where there is no network.
void UsePatchServer(StartUp& start_up, const std::string& address) {
    start_up.patch_address = address;
    if (address.starts_with("http://127.0.0.1:")) Device::OverrideNetworkReachable(true);
}

bool HasFailed(const StartUp* start_up) {
    return start_up && !start_up->IsUnderWay() && !start_up->IsReady();
}

// Without a window the frames are no measure of the start-up, and nobody could read of its failure.
Routine QuitWhenDone(int frames, Ref<StartUp> start_up) {
    co_await Wait::NextFrame();
    if (start_up && Device::IsHeadless()) {
        co_await Wait::Until([&] { return !start_up->IsUnderWay(); });
        if (HasFailed(start_up)) co_return Loop::Quit();
    }
    if (frames <= 0) co_return;
    co_await Wait::Until([&] { return Clock::Frame() >= frames; });
    Loop::Quit();
}

bool Play(const Options& options, SceneLoader load_scene) {
    if (!options.screenshot.empty()) Display::WantPixels();
    if (!load_scene()) return false;
    const Ref<StartUp> start_up = Scene::Get<StartUp>();
    if (start_up) UsePatchServer(*start_up, options.patch_address);

    Object run;
    Start(run, QuitWhenDone(options.frames, start_up));
    Loop::Run();
    return (options.screenshot.empty() || Display::SaveScreenshot(options.screenshot)) && !HasFailed(start_up);
}

}  // namespace

bool LoadBootScene() {
    const AssetRef<Template> boot = Builtin::Load(BOOT_SCENE).As<Template>();
    if (boot) {
        Scene::Load(boot->Root());
    } else {
        Log::Error("There is no boot scene in {0}.", Device::BuiltinFolder());
    }
    return static_cast<bool>(boot);
}

bool RunClient(const Options& options, SceneLoader load_scene) {
    QuitOnSignals();
    const bool played = Loop::Open(options.device) && Play(options, load_scene);
    Loop::Close();
    return played;
}

int ClientMain(int count, char** arguments, SceneLoader load_scene) {
    const std::string usage = Text::Fill(Options::USAGE, std::filesystem::path(arguments[0]).filename().string());
    Options options;
    try {
        options = Options::Parse(std::vector<std::string_view>(arguments + 1, arguments + count));
    } catch (const std::invalid_argument& mistake) {
        std::cerr << mistake.what() << '\n' << usage;
        return 2;
    }
    if (options.help) {
        std::cout << usage;
        return 0;
    }
    if (const char* address = std::getenv("THORNWAKE_PATCH_ADDRESS")) options.patch_address = address;
    options.FitScreenshotTo(Display::IsAvailable());
    return RunClient(options, load_scene) ? 0 : 1;
}
