// Pictures that are drawn from descriptions. A picture is a line with its size, and below it its shapes from back to
// front. Lengths are in pixels from the top left corner:
//
//     badge 64x64
//       circle 32,34 28 #00000060 soft=6
//       box 4,4,56,56 round=12 #5f9e8b #3d7566
//       line 20,33 29,42 45,23 width=6 #eef0ea
//
//     box [x,y,width,height]     the whole picture unless an area is given; round= rounds the corners
//     circle x,y radius          two radii make an ellipse
//     ring x,y radius            width=, and arc=from,to in degrees clockwise from the top
//     polygon x,y x,y x,y ...    round=
//     star x,y outer,inner       tips=, round=
//     line x,y x,y ...           width=
//     draw part [x,y,w,h]        a drawing or a glyph, with `name=meaning` for its names; see studio.h
//
// A shape is white unless colours are given, as #rrggbb or by name. Several make a gradient from its top down, or along
// `angle=` (90 runs to the right), or with `radial` from its middle outward. `outline=` keeps only a band inside its
// edge, `soft=` blurs the edge over a width, and `cut` takes the shape out of what is there.
//
// A drawing that fills the picture can stand on the picture's own line:
//
//     skill_thumb_191 128x128 tile glyph=🔥 tint=rose
#pragma once

#include "content/packer/studio.h"

// Draws a picture whose size is the second word of its line. Raises a ContentError.
Image Paint(const OutlineLine& picture, Studio& studio);
