#include "content/packer/pack_step.h"

#include <algorithm>

#include "base/files.h"
#include "base/registry.h"
#include "base/text.h"

namespace fs = std::filesystem;

namespace {

Registry<PackStep::Function>& Steps() {
    static Registry<PackStep::Function> steps;
    return steps;
}

// A path inside the content, as it reads in every checkout.
std::string Portable(const fs::path& path, const fs::path& root) {
    const fs::path relative = path.lexically_relative(root);
    return relative.empty() || *relative.begin() == ".." ? path : relative;
}

void AddNeeds(const std::vector<Word>& words, std::vector<PackOutput::Need>& needs) {
    std::string atlas;
    for (const Word& word : words) {
        AddNeeds(word.items, needs);
        if (word.key == "sprite" && !atlas.empty()) needs.push_back({atlas, word.text, word.line});
        if (word.form != Word::Form::AssetName) continue;
        const size_t colon = word.text.find(':');
        const std::string sprite = colon == std::string::npos ? "" : word.text.substr(colon + 1);
        needs.push_back({word.text.substr(0, colon), sprite, word.line});
        if (word.text.starts_with("atl_")) atlas = needs.back().asset;
    }
}

}  // namespace

std::optional<std::string> StepInput::Look(const fs::path& root) const {
    if (!is_list) return Files::Read(root / path);
    std::vector<std::string> names;
    for (const fs::path& file : FilesBelow(root / path)) {
        if (file.native().ends_with(ending)) names.push_back(file.lexically_relative(root / path));
    }
    return Text::Join(names, "\n");
}

std::string Source::Read(const fs::path& file) const {
    std::optional<std::string> found = inputs.insert({false, Portable(file, root), ""}).first->Look(root);
    if (!found) throw ContentError(Text::Fill("the file {0} can't be read", file.string()));
    return std::move(*found);
}

std::vector<fs::path> Source::List(const fs::path& folder, std::string_view ending) const {
    const std::string names = *inputs.insert({true, Portable(folder, root), std::string(ending)}).first->Look(root);
    std::vector<fs::path> files;
    for (const std::string_view file : Text::Split(names, '\n')) {
        if (!file.empty()) files.push_back(folder / file);
    }
    return files;
}

std::vector<fs::path> FilesBelow(const fs::path& folder) {
    std::vector<fs::path> files;
    if (!fs::is_directory(folder)) return files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.')) files.push_back(entry);
    }
    std::ranges::sort(files);
    return files;
}

void InFile(const fs::path& file, const std::function<void()>& work) {
    try {
        work();
    } catch (const std::exception& mistake) {
        throw ContentError(Text::Fill("{0}: {1}", file.string(), mistake.what()));
    }
}

void PackOutput::Add(std::string name, std::string_view kind, std::string bytes) {
    assets.push_back({std::move(name), std::string(kind), std::move(bytes)});
}

void PackOutput::AddBundle(std::string name, std::string_view kind, std::string bytes) {
    AddToBundle(name, name, kind, std::move(bytes));
}

void PackOutput::AddToBundle(std::string bundle, std::string name, std::string_view kind, std::string bytes) {
    bundles[name] = std::move(bundle);
    Add(std::move(name), kind, std::move(bytes));
}

void PackOutput::AddOutline(std::string name, std::string_view kind, std::string text) {
    NoteNeeds(ParseOutline(text));
    Add(std::move(name), kind, std::move(text));
}

void PackOutput::NoteNeeds(const std::vector<OutlineLine>& lines) {
    for (const OutlineLine& line : lines) {
        AddNeeds(line.words, needs);
        NoteNeeds(line.children);
    }
}

PackStep::PackStep(std::string_view extension, Function pack) {
    Steps().Add(extension, pack);
}

PackStep::Function PackStep::For(std::string_view extension) {
    const Function* found = Steps().Find(extension);
    return found ? *found : nullptr;
}
