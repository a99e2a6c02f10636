/*
 * Makes a new folder with mkdtemp, which overwrites the X's in the name, and ignores errors when
 * removing it.
 */
#include "tests/support/temp_dir.h"

#include <cstdlib>
#include <stdexcept>

TempDir::TempDir() {
    std::string name = std::filesystem::temp_directory_path() / "thornwake-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("Can't make the folder " + name);
    m_path = name;
}

TempDir::~TempDir() {
    std::error_code ignored;
    std::filesystem::remove_all(m_path, ignored);
}
