#include "platform/sound/sound_source.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/scene/node.h"
#include "platform/sound/sound_listener.h"
#include "platform/sound/speakers.h"

REGISTER_COMPONENT(SoundSource);

namespace {

// How much of a sound that stands right beside the listener is taken from the far ear.
constexpr float WIDEST_PAN = 0.7f;
constexpr float HIGHEST_PITCH = 16;

std::vector<SoundSource*> live_sources;

const PhaseHook ADVANCE(Phase::Sound, SoundSource::AdvanceAll);

// From -1 for "to the left of the listener" to 1. What is very near stays in the middle.
float SideOf(const Node& node) {
    const Ref<SoundListener> listener = SoundListener::Current();
    if (!listener) return 0;
    const Node& ear = listener->GetNode();
    const Vec3 offset = node.WorldPosition() - ear.WorldPosition();
    return Dot(offset, ear.WorldRotation() * Vec3(1, 0, 0)) / std::max(offset.Length(), 1.0f);
}

}  // namespace

void SoundSource::Play(float delay_seconds) {
    Stop();
    if (!IsLive() || !clip) return;
    clip->LoadData();
    m_playing = clip.Get();
    m_seconds = -std::max(0.0f, delay_seconds);
    m_started_in_frame = Clock::Frame();
}

void SoundSource::Stop() {
    if (m_voice) Speakers::GetMixer()->Stop(*m_voice);
    m_voice.reset();
    m_playing = nullptr;
    m_seconds = 0;
}

Vec2 SoundSource::Gain() const {
    if (mute) return {};
    const float pan = spatial ? SideOf(GetNode()) * WIDEST_PAN : 0;
    return Vec2(std::min(1 - pan, 1.0f), std::min(1 + pan, 1.0f)) * std::clamp(volume, 0.0f, 1.0f);
}

void SoundSource::AdvanceAll() {
    for (SoundSource* source : live_sources) source->Advance();
}

void SoundSource::OnEnable() {
    live_sources.push_back(this);
    if (play_on_enable) Play();
}

void SoundSource::OnDisable() {
    std::erase(live_sources, this);
    Stop();
}

void SoundSource::Advance() {
    if (!IsPlaying() || clip->State() == SoundClip::DataState::Failed) {
        if (m_playing.Id() != ObjectId()) Stop();
        return;
    }
    if (!clip->Data()) return;
    BeHeard();

    // The time that a frame covers lies before it, so a sound that began in this one has had none of it.
    if (m_started_in_frame != Clock::Frame()) m_seconds += Clock::RealDelta() * Controls().pitch;
    if (m_seconds < clip->Length()) return;
    if (loop && clip->Length() > 0) {
        m_seconds = std::fmod(m_seconds, clip->Length());
    } else {
        // The voice is left to play out, since the device lags a little behind.
        m_playing = nullptr;
    }
}

void SoundSource::BeHeard() {
    Mixer* mixer = Speakers::GetMixer();
    if (!mixer) return;
    if (m_voice) return mixer->Steer(*m_voice, Controls());
    m_voice = mixer->Start(clip->Data(), m_seconds, Controls());
}

VoiceControls SoundSource::Controls() const {
    return {Gain(), std::clamp(pitch, 0.0f, HIGHEST_PITCH), loop};
}
