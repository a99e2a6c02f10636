// Where a user's programs keep their data.
#pragma once

#include <filesystem>

// Raises std::runtime_error when neither the environment nor the system knows of a home.
std::filesystem::path UserDataFolder();
