// The client's command line.
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/device/device.h"

// What the client was asked to do.
struct Options {
    static constexpr std::string_view USAGE =
        "Usage: {0} [OPTION]...\n"
        "  --headless         run without a window and without sound\n"
        "  --frames N         quit after N frames; headless, not before the player is asked something\n"
        "  --screenshot FILE  write the last frame to FILE as a PNG picture; needs no display\n"
        "  --data DIR         keep the player's files in DIR\n"
        "  --scene NAME       open a developer's scene in place of the game: tools, or a test scene\n"
        "  --help             show this text\n";

    // Reads the arguments after the program's name. Raises std::invalid_argument for one that is wrong.
    static Options Parse(std::span<const std::string_view> arguments);

    // A picture can be had where no window can. Nobody could end a headless run by hand, so it lasts one frame.
    void FitScreenshotTo(bool has_display);

    DeviceSetup device;
    // 0 runs until the quit.
    int frames = 0;
    std::string screenshot;
    // Empty for the game.
    std::string scene;
    // Empty for those that the boot scene names.
    std::string bootstrap_address;
    std::string site_address;
    bool help = false;
};
