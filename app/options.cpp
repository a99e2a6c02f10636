/*
 * Turns the command line into an Options record. Parse walks the arguments once, and the two
 * helpers check the values that have rules of their own. Whatever is wrong ends as
 * std::invalid_argument, whose text is meant for the player. FitScreenshotTo is a second step for
 * after Parse, when it is known whether there is a display.
 */
#include "app/options.h"

#include <stdexcept>

#include "base/text.h"
#include "tools/tool_scenes.h"

namespace {

int ParseFrames(std::string_view text) {
    // Text that is no number becomes 0, so the one check below refuses "abc", "0" and "-5" alike.
    const int frames = Text::Parse<int>(text).value_or(0);
    if (frames <= 0) throw std::invalid_argument("--frames needs a number above 0.");
    return frames;
}

std::string_view ParseScene(std::string_view name) {
    if (ToolScenes::All().Find(name)) return name;
    std::string complaint = Text::Fill("There is no scene {0}. These are:", name);
    for (const auto& [known, scene] : ToolScenes::All()) complaint += "\n  " + known;
    throw std::invalid_argument(complaint);
}

}  // namespace

Options Options::Parse(std::span<const std::string_view> arguments) {
    Options options;
    for (auto next = arguments.begin(); next != arguments.end();) {
        const std::string_view name = *next++;
        // Takes the argument after the name and steps past it, so the loop goes on with the next
        // name. An empty value counts as missing, since an empty field means that the option was
        // not given.
        const auto value = [&] {
            if (next == arguments.end() || next->empty()) {
                throw std::invalid_argument(Text::Fill("{0} needs a value.", name));
            }
            return *next++;
        };
        if (name == "--headless") {
            options.device.headless = true;
        } else if (name == "--frames") {
            options.frames = ParseFrames(value());
        } else if (name == "--screenshot") {
            options.screenshot = value();
        } else if (name == "--data") {
            options.device.data_folder = value();
        } else if (name == "--scene") {
            options.scene = ParseScene(value());
        } else if (name == "--help") {
            options.help = true;
        } else {
            throw std::invalid_argument(Text::Fill("There is no option {0}.", name));
        }
    }
    return options;
}

void Options::FitScreenshotTo(bool has_display) {
    if (screenshot.empty()) return;
    // This has to come before the next line, which looks at headless. Without a display and
    // without --frames the run becomes headless and lasts 1 frame; a count that was given stays.
    if (!has_display) device.headless = true;
    if (device.headless && frames == 0) frames = 1;
}
