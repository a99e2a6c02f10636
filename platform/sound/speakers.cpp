#include "platform/sound/speakers.h"

#include <memory>

#include <SDL.h>

#include "base/log.h"
#include "platform/loop/loop.h"
#include "platform/sound/mixer.h"

namespace Speakers {
namespace {

// About 20 ms: one frame of the game.
constexpr Uint16 BUFFER_FRAMES = 1024;

// An attempt to open the device, whether it worked or not.
class Output {
public:
    Output() : m_has_audio(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        SDL_AudioSpec form{};
        form.freq = Mixer::RATE;
        form.format = AUDIO_F32SYS;
        form.channels = 2;
        form.samples = BUFFER_FRAMES;
        form.userdata = &m_mixer;
        form.callback = [](void* mixer, Uint8* buffer, int size) {
            static_cast<Mixer*>(mixer)->Mix({reinterpret_cast<float*>(buffer), size / sizeof(float)});
        };
        if (m_has_audio) m_device = SDL_OpenAudioDevice(nullptr, false, &form, nullptr, 0);
        if (m_device) {
            SDL_PauseAudioDevice(m_device, false);
        } else {
            Log::Warning("There is no sound: {0}", SDL_GetError());
        }
    }
    ~Output() {
        if (m_device) SDL_CloseAudioDevice(m_device);
        if (m_has_audio) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    Mixer* GetMixer() { return m_device ? &m_mixer : nullptr; }

private:
    Mixer m_mixer;
    bool m_has_audio;
    SDL_AudioDeviceID m_device = 0;
};

std::unique_ptr<Output> output;

const PhaseHook SWEEP(Phase::Sound, [] {
    if (output && output->GetMixer()) output->GetMixer()->Sweep();
});
const PhaseHook CLOSE(Phase::Close, [] { output.reset(); });

}  // namespace

Mixer* GetMixer() {
    if (Device::IsHeadless()) return nullptr;
    if (!output) output = std::make_unique<Output>();
    return output->GetMixer();
}

}  // namespace Speakers
