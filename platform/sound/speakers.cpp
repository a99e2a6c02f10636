#include "platform/sound/speakers.h"

#include <memory>

#include <SDL.h>

#include "base/log.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/sound/mixer.h"

namespace Speakers {
namespace {

// About 20 ms: one frame of the game.
constexpr Uint16 BUFFER_FRAMES = 1024;

// Between two looks for a device that has gone.
constexpr double SECONDS_BETWEEN_LOOKS = 5;

// Feeds the mixer to the system's device. One that has gone still takes what is mixed, so the voices keep their time
// until another is there.
class Output {
public:
    Output() : m_has_audio(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        if (m_has_audio) OpenDevice();
        if (!m_device) Log::Warning("There is no sound: {0}", SDL_GetError());
    }
    ~Output() {
        if (m_device) SDL_CloseAudioDevice(m_device);
        if (m_has_audio) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    Mixer* GetMixer() { return m_device ? &m_mixer : nullptr; }

    void LookForDevice() {
        const bool is_gone = !m_device || SDL_GetAudioDeviceStatus(m_device) == SDL_AUDIO_STOPPED;
        if (!m_has_audio || !is_gone || Clock::RealTime() < m_next_look) return;
        m_next_look = Clock::RealTime() + SECONDS_BETWEEN_LOOKS;
        if (SDL_GetNumAudioDevices(false) > 0) OpenDevice();
    }

private:
    void OpenDevice() {
        SDL_AudioSpec form{};
        form.freq = Mixer::RATE;
        form.format = AUDIO_F32SYS;
        form.channels = 2;
        form.samples = BUFFER_FRAMES;
        form.userdata = &m_mixer;
        form.callback = [](void* mixer, Uint8* buffer, int size) {
            static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<float*>(buffer), size / sizeof(float)});
        };
        const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, false, &form, nullptr, 0);
        if (!device) return;
        if (m_device) SDL_CloseAudioDevice(m_device);
        m_device = device;
        SDL_PauseAudioDevice(m_device, false);
    }

    Mixer m_mixer;
    bool m_has_audio;
    SDL_AudioDeviceID m_device = 0;
    double m_next_look = 0;
};

std::unique_ptr<Output> output;

const PhaseHook TEND(Phase::Sound, [] {
    if (!output) return;
    output->LookForDevice();
    if (output->GetMixer()) output->GetMixer()->Sweep();
});
const PhaseHook CLOSE(Phase::Close, [] { output.reset(); });

}  // namespace

Mixer* GetMixer() {
    if (Device::IsHeadless()) return nullptr;
    if (!output) output = std::make_unique<Output>();
    return output->GetMixer();
}

}  // namespace Speakers
