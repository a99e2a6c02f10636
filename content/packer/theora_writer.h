// Encodes videos.
#pragma once

#include <functional>
#include <string>

#include "platform/draw/image.h"

// The Ogg Theora file of so many frames, which a function paints in turn. Both sides are even. Raises a ContentError.
std::string EncodeVideo(int width, int height, int rate, int frames, const std::function<Image(int frame)>& paint);
