// Adds up what is heard. SDL's own mixer can't change a pitch, so this one is ours.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <mutex>
#include <span>

#include "platform/math/vector.h"

struct Samples;

// Names one playing of a clip. Once that has ended, the name means nothing.
enum class VoiceId : uint64_t { None };

// How a voice sounds for now.
struct VoiceControls {
    // Left and right.
    Vec2 gain;
    float pitch = 1;
    bool loop = false;
};

// A fixed number of voices that the game thread starts and steers while the sound device's thread mixes them. It only
// makes them heard: whether a sound counts as playing is its source's matter.
class Mixer {
public:
    static constexpr int RATE = 48000;

    // Starts a voice at a time of its clip; a negative one is a delay. With all voices busy it gives none.
    VoiceId Start(std::shared_ptr<const Samples> samples, double seconds, const VoiceControls& controls);
    void Steer(VoiceId id, const VoiceControls& controls);
    // Fades a voice out within the next mix, so that it doesn't click.
    void Stop(VoiceId id);
    // Lets go of the data of ended voices, which the device's thread has no time to free.
    void Sweep();

    // Fills a buffer with the next frames, left and right in turn.
    void Mix(std::span<float> output);

private:
    struct Voice {
        void AddTo(std::span<float> output);

        VoiceId id = VoiceId::None;
        std::shared_ptr<const Samples> samples;
        // In frames of the clip.
        double position = 0;
        VoiceControls controls;
        // The gain at the end of the last mix. The next one slides from there.
        Vec2 heard_gain;
        bool is_stopping = false;
    };

    Voice* Find(VoiceId id);

    std::mutex m_mutex;
    std::array<Voice, 64> m_voices;
    uint64_t m_started = 0;
};
