#include "app/client.h"

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <stdexcept>
#include <vector>

#include "app/boot_strap.h"
#include "base/folder_claim.h"
#include "base/log.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/start_status.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/draw/display.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/routine/wait.h"
#include "platform/scene/scene.h"

namespace {

constexpr std::string_view BOOT_SCENE = "scenes/boot";

// Being told to stop is a quit like any other, which saves. A second signal ends the process at once. A file that may
// grow no further and a reader that has gone show when they are written to.
void HandleSignals() {
    for (const int number : {SIGXFSZ, SIGPIPE}) std::signal(number, SIG_IGN);
    for (const int number : {SIGINT, SIGTERM, SIGHUP}) {
        std::signal(number, [](int caught) {
            std::signal(caught, SIG_DFL);
            Loop::Quit();
        });
    }
}

// A server on this machine is in reach also where there is no network.
void ChooseServers(const Options& options) {
    const Ref<PlatformMgr> platform = PlatformMgr::inst();
    if (!platform) return;
    if (!options.site_address.empty()) platform->site_url = options.site_address;
    if (!options.bootstrap_address.empty()) platform->rel_hello_url = options.bootstrap_address;
    if (platform->rel_hello_url.starts_with("http://127.0.0.1:")) Device::OverrideNetworkReachable(true);
}

// Without a window the frames are no measure of the start, and nobody could read of its failure.
Routine QuitWhenDone(int frames) {
    co_await Wait::NextFrame();
    const bool is_unwatched = PlatformMgr::inst() && Device::IsHeadless();
    if (is_unwatched) co_await StartStatus::WaitUntilAsked();
    const auto is_done = [&] {
        return (is_unwatched && StartStatus::HasFailed()) || (frames > 0 && Clock::Frame() >= frames);
    };
    co_await Wait::Until(is_done);
    Loop::Quit();
}

// Of two clients the one that ends last would undo what the other has kept.
bool IsAlone(const FolderClaim& claim) {
    if (!claim.IsGranted()) Log::Error("The game is running already with the data in {0}", Device::DataFolder());
    return claim.IsGranted();
}

bool Play(const Options& options, SceneLoader load_scene) {
    if (!options.screenshot.empty()) Display::WantPixels();
    if (!load_scene()) return false;
    ChooseServers(options);
    ChooseToolScene(options.scene);

    Object run;
    Start(run, QuitWhenDone(options.frames));
    Loop::Run();
    return (options.screenshot.empty() || Display::SaveScreenshot(options.screenshot)) && !StartStatus::HasFailed();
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

void ChooseToolScene(const std::string& name) {
    if (const Ref<BootStrap> boot = Scene::Get<BootStrap>()) boot->tool_scene = name;
}

bool RunClient(const Options& options, SceneLoader load_scene) {
    HandleSignals();
    const bool is_open = Loop::Open(options.device);
    const FolderClaim claim(Device::DataFolder());
    const bool played = is_open && IsAlone(claim) && Play(options, load_scene);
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
    if (const char* address = std::getenv("THORNWAKE_BOOTSTRAP_ADDRESS")) options.bootstrap_address = address;
    if (const char* address = std::getenv("THORNWAKE_SITE_ADDRESS")) options.site_address = address;
    options.FitScreenshotTo(Display::IsAvailable());
    return RunClient(options, load_scene) ? 0 : 1;
}
