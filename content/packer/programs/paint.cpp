// thornwake-paint CONTENT LIST FOLDER: draws the pictures that a list describes, each as a PNG file of its name.
#include <cstdio>

#include "base/files.h"
#include "content/packer/painting.h"

int main(int count, char** arguments) {
    if (count != 4) {
        std::fputs("Usage: thornwake-paint CONTENT_FOLDER LIST FOLDER\n", stderr);
        return 2;
    }
    try {
        const std::filesystem::path content = std::filesystem::canonical(arguments[1]), list = arguments[2];
        // The path is set inside the content folder even if the list lies elsewhere:
        // /tmp/icons.txt becomes icons.txt below content. Only the bytes come from the list's real
        // place.
        const Source source{.path = content / list.filename(),
                            .name = list.stem(),
                            .bytes = Files::Read(list).value(),
                            .root = content};
        Studio studio(source);
        for (const OutlineLine& line : ParseOutline(source.bytes)) {
            // A line's first word names its picture, so "hero" gives hero.png. Of two lines with
            // the same first word, the later is written to the same path.
            const std::filesystem::path file = std::filesystem::path(arguments[3]) / (line.words[0].text + ".png");
            // The first picture that can't be written ends the run, and those before it stay in
            // the folder.
            if (const std::error_code why = Files::Write(file, Paint(line, studio).ToPng()))
                throw std::system_error(why);
        }
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
