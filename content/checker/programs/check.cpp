// thornwake-check GENERATED SHARE STAMP: reads the packed templates as the client will.
//
// It links the whole client, so that the packer need not. STAMP is the file that the build touches after a good run:
// when neither this program nor the texts have changed since, only the bundles that have are read again.
#include <cstdio>

#include "base/crypto.h"
#include "base/files.h"
#include "base/locale_ruler.h"
#include "base/record_json.h"
#include "content/checker/check_templates.h"
#include "platform/loop/loop.h"

namespace fs = std::filesystem;

int main(int count, char** arguments) {
    if (count != 4) {
        std::fputs("Usage: thornwake-check GENERATED_FOLDER SHARE_FOLDER STAMP_FILE\n", stderr);
        return 2;
    }
    const fs::path generated = arguments[1], share = arguments[2], stamp = arguments[3];
    if (!Loop::Open({.headless = true, .data_folder = stamp.parent_path() / "data", .builtin_folder = {}})) return 1;

    fs::file_time_type newest = fs::last_write_time("/proc/self/exe");
    for (const fs::path& texts : {generated / "dat_locale.bytes", generated / "builtin/dat_locale_imported.bytes"}) {
        const std::string json = Crypto::AESDecrypt256(Files::Read(texts).value()).value();
        Kiln::LocaleRuler::Shared().Load(FromJson<Kiln::LocaleStaticData>(json).value(), Kiln::LANG::eng);
        newest = std::max(newest, fs::last_write_time(texts));
    }
    const bool goes_on = fs::exists(stamp) && fs::last_write_time(stamp) > newest;
    const auto mistakes = CheckTemplates(share, goes_on ? fs::last_write_time(stamp) : fs::file_time_type::min());
    for (const std::string& mistake : mistakes) std::fprintf(stderr, "content/%s\n", mistake.c_str());
    Loop::Close();
    return mistakes.empty() ? 0 : 1;
}
