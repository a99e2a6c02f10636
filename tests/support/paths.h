// Where tests and benchmarks find their files.
#pragma once

#include <filesystem>

// The root of the checkout.
std::filesystem::path SourceDir();
// The folder of this build, such as build/debug.
std::filesystem::path BuildDir();
