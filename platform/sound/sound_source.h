// Playing a clip from a node.
#pragma once

#include <cstdint>
#include <optional>

#include "platform/scene/component.h"
#include "platform/sound/mixer.h"
#include "platform/sound/sound_clip.h"

// Plays one clip at a time for as long as it is enabled on an active node. Its fields may be written at any moment.
// It keeps its own time, on the frame's real clock, so it behaves the same with and without a sound device.
class SoundSource : public Component {
public:
    COMPONENT(SoundSource, Component);

    // Starts the clip from its beginning. The delay passes at the pitch, as the clip does.
    void Play(float delay_seconds = 0);
    void Stop();
    // True from Play on, during the delay and at pitch 0 too.
    bool IsPlaying() const { return m_playing && m_playing.Id() == clip.Id(); }
    // How far into the clip it is; negative during the delay.
    double Seconds() const { return m_seconds; }
    // What the listener hears of it on the left and on the right, from 0 to 1.
    Vec2 Gain() const;

    // For the loop: moves all playing sources on by one frame.
    static void AdvanceAll();

    // Another clip, or none, ends what is playing.
    AssetRef<SoundClip> FIELD(clip);
    bool FIELD(loop);
    bool FIELD(mute);
    float FIELD_DEFAULT(volume, 1);
    // The speed, and with it the height of the sound. At 0 it stands still.
    float FIELD_DEFAULT(pitch, 1);
    // It starts by itself whenever it is enabled.
    bool FIELD(play_on_enable);
    // It is heard from the side on which its node stands. Music and the interface leave this off.
    bool FIELD(spatial);

private:
    void OnEnable() override;
    void OnDisable() override;

    void Advance();
    void BeHeard();
    VoiceControls Controls() const;

    Ref<SoundClip> m_playing;
    double m_seconds = 0;
    int64_t m_started_in_frame = 0;
    // Empty until the clip's data is there, for which the sound waits.
    std::optional<VoiceId> m_voice;
};
