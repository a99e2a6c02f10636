// thornwake-pack CONTENT GENERATED SHARE: packs the sample world and the converted data for the client.
#include <cstdio>
#include <cstdlib>

#include "base/files.h"
#include "base/text.h"
#include "content/packer/packer.h"

namespace fs = std::filesystem;

namespace {

// The first variable that is set wins: with XDG_CACHE_HOME=/tmp/c the folder is
// /tmp/c/thornwake/packed, and HOME is not looked at. The share folder serves only where neither
// is set.
fs::path CacheFolder(const fs::path& share) {
    if (const char* caches = std::getenv("XDG_CACHE_HOME")) return fs::path(caches) / "thornwake/packed";
    if (const char* home = std::getenv("HOME")) return fs::path(home) / ".cache/thornwake/packed";
    return share / "cache";
}

// The packer's sources, and those of the platform's modules that they include: these know the stored forms.
std::string CodeOfSteps(const fs::path& content) {
    constexpr std::string_view INCLUDE = "#include \"platform/";
    std::string code;
    // A set, so that a header which several sources include counts once, and in an order that
    // stays the same from run to run.
    std::set<fs::path> modules;
    for (const fs::path& file : FilesBelow(content / "packer")) {
        const std::string text = Files::Read(file).value();
        code += text;
        for (const std::string_view line : Text::Split(text, '\n')) {
            // Cutting at the quotes leaves the path as piece 1, such as platform/math/rect.h,
            // which is looked up beside the content folder.
            if (line.starts_with(INCLUDE)) modules.insert(content.parent_path() / Text::Split(line, '"')[1]);
        }
    }
    // A copy, because replace_extension changes the path in place. The header has to be read
    // before that, and a module without a .cpp adds nothing.
    for (fs::path module : modules) {
        code += Files::Read(module).value_or("");
        code += Files::Read(module.replace_extension(".cpp")).value_or("");
    }
    return code;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 4) {
        std::fputs("Usage: thornwake-pack CONTENT_FOLDER GENERATED_FOLDER SHARE_FOLDER\n", stderr);
        return 2;
    }
    try {
        // The canonical path ends in no slash, which CodeOfSteps needs: the parent of "content/"
        // would be "content" itself.
        const fs::path content = fs::canonical(arguments[1]), generated = arguments[2], share = arguments[3];
        Packer packer(content, PackCache(CacheFolder(share), CodeOfSteps(content)));
        packer.Add(content);
        packer.Add(fs::absolute(generated));
        packer.Write(share);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
