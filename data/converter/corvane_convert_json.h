// The game's side of the converter: the two hooks that Kiln::ConvertJson calls by name.
#pragma once

#include <string>

#include "data/converter/convert_json.h"

namespace CorvaneConvertJson {

// Runs the transforms of one kind of conversion, in their order.
void PreDefineFunction(Kiln::ConvertJson::DataType type, GameData::Export& data);

// Builds the tables from a transformed export and writes their asset, with "dat_story.bytes" and "dat_manual.bytes"
// beside it.
void LoadGameDataFunction(const Kiln::ConvertJson::Output& output, const GameData::Export& data);

}  // namespace CorvaneConvertJson
