// The steps of the packer: each turns one kind of source file into assets.
//
//     void PackTune(const Source& source, PackOutput& output) {
//         output.Add(source.name, SoundClip::KIND, Render(ParseOutline(source.bytes)));
//     }
//     const PackStep TUNES(".tune", PackTune);
//
// A step that meets a mistake raises an exception; the packer reports it with the file's name and fails. What a
// step makes is kept, so it must follow from the source and from what the step reads through the source.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/content/bundle_file.h"
#include "platform/content/outline.h"

// Something that a step has looked at: a file, or the list of the files with an ending below a folder.
struct StepInput {
    // What it holds now, where `root` is the content's folder. None for a file that can't be read.
    std::optional<std::string> Look(const std::filesystem::path& root) const;

    auto operator<=>(const StepInput&) const = default;

    bool is_list = false;
    std::string path;
    std::string ending;
};

// One file of content.
struct Source {
    // The bytes of another file. A path counts from the content's folder, unless it is absolute. Raises a ContentError.
    std::string Read(const std::filesystem::path& file) const;
    // The paths of the files with an ending below a folder, sorted, for Read.
    std::vector<std::filesystem::path> List(const std::filesystem::path& folder, std::string_view ending = "") const;

    std::filesystem::path path;
    // The file's name without its extension.
    std::string name;
    std::string bytes;
    // Whether it goes into the built-in resources and not into a bundle of the patch.
    bool builtin = false;
    // The content's folder.
    std::filesystem::path root = {};
    // What Read and List were asked for.
    mutable std::set<StepInput> inputs = {};
};

// The files below a folder, sorted, so that the same content always gives the same bytes.
std::vector<std::filesystem::path> FilesBelow(const std::filesystem::path& folder);
// Does some work on a file. A mistake in it is raised again as a ContentError that opens with the file's name.
void InFile(const std::filesystem::path& file, const std::function<void()>& work);

// What a step makes of one source. Its assets go into the source's bundle.
struct PackOutput {
    struct LooseFile {
        std::string file_name;
        std::string bytes;
    };

    // An asset that these refer to, perhaps with one of its sprites.
    struct Need {
        std::string asset;
        std::string sprite = {};
        int line = 0;
    };

    void Add(std::string name, std::string_view kind, std::string bytes);
    // Each adds an asset to another bundle: that of its own name, or a named one. It may need nothing outside that.
    void AddBundle(std::string name, std::string_view kind, std::string bytes);
    void AddToBundle(std::string bundle, std::string name, std::string_view kind, std::string bytes);
    // Adds an asset that is stored as an outline. It checks the text, and notes each `$asset` in it as needed.
    void AddOutline(std::string name, std::string_view kind, std::string text);
    // Notes each `$asset` and `$atlas:sprite` in the lines as needed.
    void NoteNeeds(const std::vector<OutlineLine>& lines);

    std::vector<BundleFile::Item> assets;
    // The bundles of those that don't go into the source's, by their names.
    std::map<std::string, std::string> bundles;
    // Files that lie beside the bundles as they are.
    std::vector<LooseFile> loose_files;
    // Each must exist. Their bundles become dependencies in the manifest.
    std::vector<Need> needs;
};

// Names the step for the files of one extension. A step declares itself beside its code.
struct PackStep {
    using Function = void (*)(const Source& source, PackOutput& output);

    PackStep(std::string_view extension, Function pack);
    // The step for an extension, or null.
    static Function For(std::string_view extension);
};
