// Characters, for the steps that paint other things around them.
#pragma once

#include "content/packer/pack_step.h"
#include "platform/draw/image.h"

// Paints a line as it stands in a .portraits file, whose role is one character's name. Raises a ContentError.
Image PaintPortrait(const OutlineLine& sprite, const Source& source);
