// The list by which the designers' tools check an export's assets.
#pragma once

#include <filesystem>

#include "data/sheet.h"

namespace CorvaneConvertJson {

// Writes the list of all effects and projectiles that the export names, below the project's asset folder.
void GenerateAssetListInGameData(const GameData::Export& data, const std::filesystem::path& asset_folder);

}  // namespace CorvaneConvertJson
