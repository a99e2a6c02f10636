// What the steps have made before, shared by all checkouts and builds of one user.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

#include "content/packer/pack_step.h"

// Keeps a step's output under a digest of the packer's own code, the source, and all else that the step read. Several
// processes may use one folder at once. It may be emptied at any time; what is damaged counts as missing.
class PackCache {
public:
    // `code` is any text that changes when the steps do.
    PackCache(std::filesystem::path folder, const std::string& code);

    std::optional<PackOutput> Find(const Source& source) const;
    // Takes the source after its step has run, when it knows its inputs.
    void Keep(const Source& source, const PackOutput& output) const;
    // Removes the oldest entries when all are more than two gigabytes. It looks once an hour at most.
    void Sweep() const;

private:
    std::string KeyOf(const Source& source) const;
    std::string KeyOf(const Source& source, const std::set<StepInput>& inputs) const;

    std::filesystem::path m_folder;
    std::string m_code;
    // Many sources read the same palette, styles and parts.
    mutable std::map<StepInput, std::string> m_digests;
};
