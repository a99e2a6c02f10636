// The steps of the packer: each turns one kind of source file into assets.
//
//     void PackTune(const Source& source, PackOutput& output) {
//         output.Add(source.name, SoundClip::KIND, Render(ParseOutline(source.bytes)));
//     }
//     const PackStep TUNES(".tune", PackTune);
//
// A step that meets a mistake raises an exception; the packer reports it with the file's name and fails.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content/bundle_file.h"

// One file of content.
struct Source {
    std::filesystem::path path;
    // The file's name without its extension.
    std::string name;
    std::string bytes;
    // Whether it goes into the built-in resources and not into a bundle of the patch.
    bool builtin = false;
};

// What a step makes of one source. All of its assets go into the same bundle.
struct PackOutput {
    struct LooseFile {
        std::string file_name;
        std::string bytes;
    };

    void Add(std::string name, std::string_view kind, std::string bytes);
    // Adds an asset that is stored as an outline. It checks the text, and notes each `$asset` in it as needed.
    void AddOutline(std::string name, std::string_view kind, std::string text);

    std::vector<BundleFile::Item> assets;
    // Files that lie beside the bundles as they are.
    std::vector<LooseFile> loose_files;
    // The names of the assets that these refer to. Their bundles become dependencies in the manifest.
    std::vector<std::string> needs;
};

// Names the step for the files of one extension. A step declares itself beside its code.
struct PackStep {
    using Function = void (*)(const Source& source, PackOutput& output);

    PackStep(std::string_view extension, Function pack);
    // The step for an extension, or null.
    static Function For(std::string_view extension);
};
