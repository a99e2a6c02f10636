// Atlases by name and by kind of picture. An atlas stays in memory for as long as a sprite or anybody else holds it,
// so letting go of one never blanks another's picture.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/sprite_type.h"
#include "platform/content/asset.h"
#include "platform/routine/job.h"

class Atlas;

// An atlas, or none: silently for the empty name, and with a log entry for one that can't be loaded.
AssetRef<Atlas> LoadAtlas(std::string_view name);
// The same over frames, unless it is at hand.
Job<AssetRef<Atlas>> LoadAtlasLater(std::string name);
// Frees, in the next frame, the atlases that nobody holds.
void UnLoadUnusedAtlases();

// The atlas of a kind of picture. A name that ends in "_" is the start of numbered atlases.
std::string_view GetAtlasName(GameData::SpriteType type);
// All atlases of a kind.
std::vector<std::string> AtlasNamesOf(GameData::SpriteType type);
