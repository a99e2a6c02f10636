// Sounds and music from short descriptions:
//
//     piece tempo=96 echo=0.25 parts=[verse chorus verse end]
//     voice overtones=[1 0.4 0.1] decay=0.5 beats=0.5
//         verse end
//             C5 E5 G5:2 - C4+E4+G4:4
//
// All voices begin each part together, and the next part when the last of them is done. A voice plays in turn the notes
// that stand below it, and those below a part's name in that part alone. A note is a letter, perhaps "#" or "b", and an
// octave; "+" joins notes to a chord, "-" is a rest, and ":2" makes any of them twice as long. The settings of both
// kinds of line are the records in sound_synth.cpp.
#pragma once

#include <string_view>
#include <vector>

#include "platform/math/vector.h"

namespace SoundSynth {

inline constexpr int RATE = 44100;

// Frames of left and right, from -1 to 1.
using Track = std::vector<Vec2>;

// Plays a description once, until all has died away. A mistake in it raises a ContentError.
Track Once(std::string_view description);
// The same for endless repeating: what still rings at the end is heard at the start.
Track Looped(std::string_view description);

}  // namespace SoundSynth
