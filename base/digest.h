// Digests, which tell a damaged file from a whole one.
#pragma once

#include <filesystem>
#include <string>

// The MD5 of a file's bytes in small hexadecimal digits; empty when it can't be read. Against malice it is no help.
std::string Md5Of(const std::filesystem::path& path);
