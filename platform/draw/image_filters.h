// What a graphics card's programs would do to a picture, done once in main memory. The looks of materials use these.
#pragma once

#include "platform/draw/image.h"
#include "platform/draw/look.h"

namespace ImageFilters {

// The grey of the same brightness.
Pixel Grey(Pixel pixel);

// The picture as a finish shows it.
Image Apply(const Image& image, Finish finish);

// The picture at another size.
Image Resize(const Image& image, int width, int height);

}  // namespace ImageFilters
