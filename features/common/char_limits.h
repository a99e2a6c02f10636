// What some characters never get.
#pragma once

#include "data/enums.h"

struct CharInfo;

// Whether it is mere material.
bool IsMaterial(const CharInfo& character);
// Whether it has an artifact of its own. No material does.
bool CarriesArtifact(const CharInfo& character, GameData::ArtifactType type);

// Whether something is out of its reach for that reason. If so, the player is told.
bool RefusesMaterial(const CharInfo& character);
bool RefusesArtifact(const CharInfo& character, GameData::ArtifactType type);
