#include "content/packer/pack_step.h"

#include "base/registry.h"
#include "platform/content/outline.h"

namespace {

Registry<PackStep::Function>& Steps() {
    static Registry<PackStep::Function> steps;
    return steps;
}

void NoteNeeds(const std::vector<Word>& words, std::vector<std::string>& needs) {
    for (const Word& word : words) {
        if (word.form == Word::Form::AssetName) needs.push_back(word.text.substr(0, word.text.find(':')));
        NoteNeeds(word.items, needs);
    }
}

void NoteNeeds(const std::vector<OutlineLine>& lines, std::vector<std::string>& needs) {
    for (const OutlineLine& line : lines) {
        NoteNeeds(line.words, needs);
        NoteNeeds(line.children, needs);
    }
}

}  // namespace

void PackOutput::Add(std::string name, std::string_view kind, std::string bytes) {
    assets.push_back({std::move(name), std::string(kind), std::move(bytes)});
}

void PackOutput::AddOutline(std::string name, std::string_view kind, std::string text) {
    NoteNeeds(ParseOutline(text), needs);
    Add(std::move(name), kind, std::move(text));
}

PackStep::PackStep(std::string_view extension, Function pack) {
    Steps().Add(extension, pack);
}

PackStep::Function PackStep::For(std::string_view extension) {
    const Function* found = Steps().Find(extension);
    return found ? *found : nullptr;
}
