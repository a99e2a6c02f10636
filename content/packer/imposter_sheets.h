// Draws a character's moves frame by frame, for the form in which it costs least to show.
#pragma once

#include <string>

#include "content/packer/cast_member.h"

// Adds the asset "imp_" + name with its sheets, and gives the line of the node that shows them.
std::string AddImposter(const std::string& name, const CastMember& character, Studio& studio, PackOutput& output);
