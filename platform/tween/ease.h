// The curves along which tweens and clips move.
#pragma once

#include "base/enum.h"

// "In" names what happens at the start of a motion, "out" what happens at its end.
ENUM(Ease, Linear, SineOut, SineInOut, QuadIn, QuadOut, QuadInOut, QuartIn, QuartOut, ExpoIn, ExpoOut, CircIn, BackIn,
     BackOut, BounceIn, BounceOut);

// The ease of every tween built in code that names none.
constexpr Ease DEFAULT_EASE = Ease::QuadOut;

// The share of the way that is done at a share of the time. Up to 0 it is exactly 0, and from 1 on exactly 1.
float Eased(Ease ease, float time);
