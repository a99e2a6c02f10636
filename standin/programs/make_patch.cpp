// thornwake-make-patch BUNDLES PATCH VERSION
//
// Makes the folder PATCH anew from the files in BUNDLES: one archive for each kind of asset, so that a changed sound
// doesn't have the tables fetched again, and one for the rest, such as the manifest. Beside them lie the two
// files that the test scenes fetch.

#include <map>

#include "base/files.h"
#include "base/log.h"
#include "standin/patch_folder.h"

namespace {

constexpr std::string_view TEST_BUNDLE = "char_wren.bndl";

void AddTestFiles(const std::filesystem::path& bundles, const std::filesystem::path& patch) {
    const std::string empty_zip = "PK\5\6" + std::string(18, '\0');
    if (const std::error_code error = Files::Write(patch / "testPatch.zip", empty_zip)) {
        throw std::system_error(error, patch);
    }
    std::filesystem::copy_file(bundles / TEST_BUNDLE, patch / TEST_BUNDLE,
                               std::filesystem::copy_options::overwrite_existing);
}

std::string ArchiveOf(const std::string& file_name) {
    const size_t end_of_kind = file_name.find('_');
    return (end_of_kind == std::string::npos ? "manifest" : file_name.substr(0, end_of_kind)) + ".tar";
}

void MakePatch(const std::filesystem::path& bundles, const std::filesystem::path& patch, const std::string& version) {
    std::map<std::string, std::vector<TarEntry>> archives;
    std::error_code why;
    const auto files = Files::List(bundles, &why);
    if (!files) throw std::system_error(why, bundles);
    for (const std::filesystem::path& file : *files) {
        std::optional<std::string> bytes = Files::Read(file, &why);
        if (!bytes) throw std::system_error(why, file);
        archives[ArchiveOf(file.filename())].push_back({file.filename(), std::move(*bytes)});
    }

    PatchFolder folder(patch, version);
    for (const auto& old : std::filesystem::directory_iterator(patch)) {
        if (old.path().extension() == ".tar") std::filesystem::remove(old);
    }
    for (const auto& [name, entries] : archives) folder.Put(name, MakeTar(entries));
    AddTestFiles(bundles, patch);
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 4) {
        Log::Error("Usage: thornwake-make-patch BUNDLES PATCH VERSION");
        return 2;
    }
    try {
        MakePatch(arguments[1], arguments[2], arguments[3]);
    } catch (const std::exception& error) {
        Log::Exception(error);
        return 1;
    }
}
