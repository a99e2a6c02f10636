// Writes the moves of a character as clips for the nodes of its figure.
#pragma once

#include <string>

#include "content/packer/cast_member.h"

// Below the face's bone stands a node for each face, or else this one, which shows a cell of the face sheet.
constexpr std::string_view FACE_SHEET_NODE = "faces";
// The rig's first faces. For the others the first stands in.
constexpr int FACES_ON_SHEET = 4;

// A place or a size of a drawing in the world's units, as templates and clips write it.
std::string InWorld(Vec2 units);
// The text of a clip.
std::string WriteClip(const CastMember& character, const Move& move);
