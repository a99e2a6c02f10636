// Pictures of pages.
#pragma once

#include <string_view>

#include "platform/draw/image.h"

// The picture in the bytes of a PNG or JPEG file. Empty for damaged ones, other kinds, and pictures too large for a
// page.
Image ReadPagePicture(std::string_view bytes);
