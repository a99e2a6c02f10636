// The part of checking templates that needs the client's own classes.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Reads the packed templates below the folder `share` with the components that this program has, and looks up their
// text keys in the shared text table. Gives each mistake as "file:line: what", where a file counts from the content's
// folder. Bundles that are older than `since` are passed over.
std::vector<std::string> CheckTemplates(const std::filesystem::path& share, std::filesystem::file_time_type since);
