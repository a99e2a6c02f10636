/*
 * Tries XDG_DATA_HOME, then HOME, then the home in the system's user record, and returns the first
 * absolute path, with ".local/share" added to the two homes.
 */
#include "base/user_folder.h"

#include <cstdlib>
#include <stdexcept>
#include <utility>

#include <pwd.h>
#include <unistd.h>

std::filesystem::path UserDataFolder() {
    const passwd* user = getpwuid(getuid());
    const std::pair<const char*, const char*> places[] = {{std::getenv("XDG_DATA_HOME"), ""},
                                                          {std::getenv("HOME"), ".local/share"},
                                                          {user ? user->pw_dir : nullptr, ".local/share"}};
    for (const auto& [place, below] : places) {
        // A missing value becomes an empty path, which is not absolute and so is passed over.
        const std::filesystem::path folder = place ? place : "";
        // A relative one would lead into whatever folder the program was started from.
        if (folder.is_absolute()) return folder / below;
    }
    throw std::runtime_error("There is no home folder to keep data in.");
}
