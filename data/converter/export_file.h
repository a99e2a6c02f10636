// The designers' export as a file: one JSON object with "Meta" and "Sheets".
#pragma once

#include <filesystem>
#include <string>

#include "data/sheet.h"

namespace GameData {

// The export in a text, each cell marked with its place. Raises an ExportError when the text has another shape.
Export ParseExport(std::string text);

// The same for a file, which is stored as plain text.
Export ReadExport(const std::filesystem::path& path);

}  // namespace GameData
