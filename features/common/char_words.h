// The names of the classes and the rarities.
#pragma once

#include <string>

#include "data/enums.h"

// Each is empty for a value that has no name.
std::string GetClassName(GameData::ClassType class_type);
std::string GetRarityName(GameData::Rarity rarity);
