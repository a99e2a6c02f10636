// What a graphics card's programs would do to a picture, done once in main memory. The looks of materials use these.
#pragma once

#include "platform/draw/image.h"
#include "platform/draw/look.h"

namespace ImageFilters {

// The grey of the same brightness.
Pixel Grey(Pixel pixel);

// A blur along the rows, and one along the columns. The radius is in pixels.
Image BlurAcross(const Image& image, float radius);
Image BlurDown(const Image& image, float radius);

// The picture as a finish shows it. The holes of a dissolving one only grow as its strength does.
Image Apply(const Image& image, Finish finish);

// The picture at another size.
Image Resize(const Image& image, int width, int height);

}  // namespace ImageFilters
