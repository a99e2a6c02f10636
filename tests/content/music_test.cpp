// Music from descriptions.
#include <algorithm>
#include <span>
#include <string>

#include <gtest/gtest.h>

#include "content/packer/sound_synth.h"
#include "platform/content/outline.h"

namespace {

// A mark for each second of a piece: "#" where its middle sounds.
std::string Heard(std::string_view description) {
    const SoundSynth::Track track = SoundSynth::Looped(description);
    std::string marks;
    // Looks at 100 frames from the middle of each second, since a single frame of a sounding wave
    // may happen to be zero. The track has to reach that far into its last second, as subspan
    // checks nothing.
    for (size_t second = 0; second < track.size(); second += SoundSynth::RATE) {
        const auto middle = std::span(track).subspan(second + SoundSynth::RATE / 2, 100);
        marks += std::ranges::any_of(middle, [](Vec2 frame) { return frame.x != 0; }) ? '#' : '.';
    }
    return marks;
}

TEST(Music, VoicesBeginEachPartTogether) {
    // At tempo 60 a beat lasts a second. The verse gives ".#", the chorus ".#." as its second
    // voice stops early, and the verse ".#" again.
    EXPECT_EQ(Heard("piece tempo=60 parts=[verse chorus verse]\n"
                    "voice\n"
                    "  verse\n"
                    "    - A4\n"
                    "  chorus\n"
                    "    -:3\n"
                    "voice\n"
                    "  chorus\n"
                    "    - C4"),
              ".#.#..#");
    EXPECT_THROW(Heard("piece parts=[verse]\nvoice\n  verze\n    A4"), ContentError);
}

}  // namespace
