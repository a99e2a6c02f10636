// thornwake-pack CONTENT GENERATED SHARE: packs the sample world and the converted data for the client.
#include <cstdio>

#include "content/packer/packer.h"

int main(int count, char** arguments) {
    if (count != 4) {
        std::fputs("Usage: thornwake-pack CONTENT_FOLDER GENERATED_FOLDER SHARE_FOLDER\n", stderr);
        return 2;
    }
    const std::filesystem::path content = arguments[1], generated = arguments[2], share = arguments[3];
    try {
        Packer packer;
        packer.AddBuiltin(content / "builtin");
        packer.AddBuiltin(generated / "builtin");
        packer.AddBundled(content / "bundles");
        packer.AddBundled(generated);
        packer.Write(share);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "thornwake-pack: %s\n", error.what());
        return 1;
    }
}
