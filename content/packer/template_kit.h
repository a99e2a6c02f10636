// Turns templates as they are written (content/README.md) into the plain form that the client reads (template.h).
#pragma once

#include <string>
#include <vector>

#include "content/packer/pack_step.h"

// The one plain root line that a source stands for, with the styles of all files *.style and the palette's colours.
// Each word keeps the number of its line in the source. Raises a ContentError.
OutlineLine ExpandTemplate(const Source& source);

// The text of an expanded template. It opens with a comment that names the source, and each node has one line, which
// ends in a comment with the line that it came from: so a mistake that shows later can be traced back.
std::string WriteTemplate(const Source& source, const OutlineLine& root);
