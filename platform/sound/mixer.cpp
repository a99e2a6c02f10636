/*
 * Adds the playing voices into one stereo buffer, reading each clip at its own pitch. Starting
 * fills a free voice; steering and stopping only set fields, which the next mix acts on. Mixing
 * moves a voice along and frees it by clearing its id, while its samples stay until a sweep or a
 * new start. One mutex guards all of this.
 */
#include "platform/sound/mixer.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "platform/sound/samples.h"

namespace {

Vec2 FrameAt(const Samples& samples, size_t frame) {
    // With one channel both indices are 0, so mono sounds on both sides.
    const int16_t* values = &samples.values[frame * samples.channels];
    return Vec2(values[0], values[samples.channels - 1]) / 32768;
}

// The sound between two frames.
Vec2 SoundAt(const Samples& samples, double position, bool loop) {
    // Position 2.25 gives frame 2 with a quarter of frame 3. The last frame blends into the first
    // in a loop, otherwise into itself.
    const size_t frame = Truncate<int64_t>(position);
    const size_t next = frame + 1 < samples.FrameCount() ? frame + 1 : loop ? 0 : frame;
    return Lerp(FrameAt(samples, frame), FrameAt(samples, next), static_cast<float>(position - frame));
}

}  // namespace

VoiceId Mixer::Start(std::shared_ptr<const Samples> samples, double seconds, const VoiceControls& controls) {
    const std::lock_guard lock(m_mutex);
    Voice* voice = Find(VoiceId::None);
    if (!voice || samples->values.empty()) return VoiceId::None;
    // Needs the rate before `samples` is moved away below.
    const double position = seconds * samples->rate;
    *voice = {VoiceId{++m_started}, std::move(samples), position, controls, controls.gain};
    return voice->id;
}

void Mixer::Steer(VoiceId id, const VoiceControls& controls) {
    const std::lock_guard lock(m_mutex);
    if (Voice* voice = Find(id)) voice->controls = controls;
}

void Mixer::Stop(VoiceId id) {
    const std::lock_guard lock(m_mutex);
    if (Voice* voice = Find(id)) voice->is_stopping = true;
}

void Mixer::Sweep() {
    const std::lock_guard lock(m_mutex);
    for (Voice& voice : m_voices) {
        if (voice.id == VoiceId::None) voice.samples.reset();
    }
}

void Mixer::Mix(std::span<float> output) {
    std::ranges::fill(output, 0.0f);
    const std::lock_guard lock(m_mutex);
    for (Voice& voice : m_voices) {
        if (voice.id != VoiceId::None) voice.AddTo(output);
    }
    for (float& value : output) value = std::clamp(value, -1.0f, 1.0f);
}

// Searching for None finds a free voice. Steering or stopping None may thus write to one, which
// does no harm, as a start overwrites every field.
Mixer::Voice* Mixer::Find(VoiceId id) {
    const auto voice = std::ranges::find(m_voices, id, &Voice::id);
    return voice == m_voices.end() ? nullptr : &*voice;
}

void Mixer::Voice::AddTo(std::span<float> output) {
    const double length = static_cast<double>(samples->FrameCount());
    // Clip frames for each output frame: a 44100 Hz clip at pitch 1 moves by 0.91875.
    const double step = double{controls.pitch} * samples->rate / RATE;
    const Vec2 gain = is_stopping || step <= 0 ? Vec2() : controls.gain;

    for (size_t at = 0; at < output.size() && step > 0; at += 2, position += step) {
        if (position >= length && !controls.loop) break;
        if (position >= length) position = std::fmod(position, length);
        // A delay passes in silence: from -22050 at a step of 0.91875 it lasts 24000 output
        // frames, half a second.
        if (position < 0) continue;
        const float share = static_cast<float>(at) / static_cast<float>(output.size());
        const Vec2 sound = SoundAt(*samples, position, controls.loop) * Lerp(heard_gain, gain, share);
        output[at] += sound.x;
        output[at + 1] += sound.y;
    }
    heard_gain = gain;
    // A stopping voice can end after this one mix, since its gain has just slid to zero.
    if (is_stopping || (position >= length && !controls.loop)) id = VoiceId::None;
}
