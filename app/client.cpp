#include "app/client.h"

#include <csignal>

#include "base/log.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/draw/display.h"
#include "platform/loop/loop.h"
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

bool LoadBootScene() {
    const AssetRef<Template> boot = Builtin::Load(BOOT_SCENE).As<Template>();
    if (boot)
        Scene::Load(boot->Root());
    else
        Log::Error("There is no boot scene in {0}.", Device::BuiltinFolder());
    return static_cast<bool>(boot);
}

bool Play(const Options& options) {
    if (!options.screenshot.empty()) Display::WantPixels();
    if (!LoadBootScene()) return false;
    Loop::Run(options.frames);
    return options.screenshot.empty() || Display::SaveScreenshot(options.screenshot);
}

}  // namespace

bool RunClient(const Options& options) {
    QuitOnSignals();
    const bool played = Loop::Open(options.device) && Play(options);
    Loop::Close();
    return played;
}
