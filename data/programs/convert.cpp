// thornwake-convert: turns the designers' export into a data asset.
#include <iostream>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "data/converter/convert_json.h"

namespace {

using Kiln::ConvertJson;
using DataType = ConvertJson::DataType;

constexpr int EXIT_CONVERTED = 0;
constexpr int EXIT_FAILED = 1;
constexpr int EXIT_MISUSED = 2;

constexpr std::string_view USAGE = R"(Usage: thornwake-convert [OPTION...] EXPORT ASSET

Writes the game tables of EXPORT to ASSET, and dat_story.bytes and dat_manual.bytes beside it.

  --templates DIR  where the wdgt_char_story_ID templates lie; stories show only those figures
  --locale         write the texts of the LOC_ sheets instead
  --imported       write the built-in texts of the sheet LOC_IMPORTED instead
  --slang          write the forbidden words of the SLANG_ sheets instead
  --tutorial       EXPORT is the tutorials' script, as plain JSON; write it enciphered

Exit code: 0 when all is written, 1 when the conversion fails, 2 for wrong arguments.
)";

// The defaults describe a plain call without options: the game tables, and no folder of templates.
struct Request {
    DataType type = DataType::GAME;
    bool is_tutorial_script = false;
    std::filesystem::path export_file;
    ConvertJson::Output output;
};

// Names only the options that choose a data type. --templates and --tutorial set other parts of
// the request, so ReadArguments handles them itself.
std::optional<DataType> KindOfOption(std::string_view option) {
    if (option == "--locale") return DataType::LOCALE;
    if (option == "--imported") return DataType::IMPORTED;
    if (option == "--slang") return DataType::SLANG;
    return std::nullopt;
}

// Options and files may come in any order, but of the two files the export comes first. Nothing is
// returned for wrong arguments, and main then prints the usage.
std::optional<Request> ReadArguments(std::span<char*> arguments) {
    Request request;
    std::vector<std::string_view> files;
    // Starts at 1 because the first argument is the program's name.
    for (size_t i = 1; i < arguments.size(); ++i) {
        const std::string_view argument = arguments[i];
        const std::optional<DataType> kind = KindOfOption(argument);
        // Only one data type may be chosen. After --locale the type is no longer GAME, so a
        // following --slang falls through to the test for a dash and is refused.
        if (kind && request.type == DataType::GAME) {
            request.type = *kind;
        } else if (argument == "--tutorial") {
            request.is_tutorial_script = true;
        } else if (argument == "--templates" && i + 1 < arguments.size()) {
            // The step of `i` takes the folder along, so that it is not counted as a file. As the
            // last argument, --templates has no folder and is refused below.
            request.output.templates = arguments[++i];
        } else if (argument.starts_with('-')) {
            return std::nullopt;
        } else {
            files.push_back(argument);
        }
    }
    if (files.size() != 2) return std::nullopt;
    request.export_file = files[0];
    request.output.asset = files[1];
    return request;
}

int Run(const Request& request) {
    try {
        // The tutorial script takes its own path, where the data type and the templates play no
        // part.
        if (request.is_tutorial_script) {
            ConvertJson::ConvertTutorialScript(request.export_file, request.output.asset);
        } else {
            ConvertJson().ConvertFile(request.type, request.export_file, request.output);
        }
        return EXIT_CONVERTED;
    } catch (const GameData::ExportError& error) {
        // An export error knows where in the export it arose, so it has a handler of its own ahead
        // of the general one, which could print only the message.
        const std::string place = error.Origin().ToString();
        // Reads "file: place: message", or "file: message" when the place is unknown.
        std::cerr << request.export_file.string() << ": " << place << (place.empty() ? "" : ": ") << error.what()
                  << '\n';
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
    }
    // Both handlers end here, after their message.
    return EXIT_FAILED;
}

}  // namespace

int main(int argc, char** argv) {
    // Help is given only when it is the sole argument. Next to others, --help counts as an unknown
    // option and leads to exit code 2.
    if (argc == 2 && std::string_view(argv[1]) == "--help") {
        std::cout << USAGE;
        return EXIT_CONVERTED;
    }
    const std::optional<Request> request = ReadArguments({argv, static_cast<size_t>(argc)});
    if (!request) {
        std::cerr << USAGE;
        return EXIT_MISUSED;
    }
    // From here on the exit code tells only whether the conversion succeeded.
    return Run(*request);
}
