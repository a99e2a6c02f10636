// Sounds that are not in a bundle yet.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "platform/routine/routine.h"
#include "platform/scene/component.h"
#include "platform/sound/sound_clip.h"

// Loads the files of the folder "Sound" in the tools' folder, and can play them in place of the game's own sounds of
// the same names.
class SoundShelf : public Component {
public:
    COMPONENT(SoundShelf, Component);

    // Loads them anew, over some frames. Of two files with one name the first counts.
    void LoadAudioClip();
    // By its file's name without the extension; or none.
    AssetRef<SoundClip> GetSoundFile(const std::string& name) const;
    // Only a sound of the game's follows its target.
    void PlayEfx(const std::string& name, bool b_ignore_timescale) { PlaySound(name, nullptr, b_ignore_timescale); }
    void PlayEfx3DAtTransform(const std::string& name, Node& target, bool b_ignore_timescale) {
        PlaySound(name, &target, b_ignore_timescale);
    }

    bool m_b_is_audio_load_complete = false;
    // On, every sound is the game's own.
    bool m_b_use_imported_sound = true;
    // With their extensions, in the order of loading.
    std::vector<std::string> m_l_loaded_clip_name;

private:
    Routine CoRegisterAudioClip();
    void PlaySound(const std::string& name, Node* target, bool b_ignore_timescale);
    static Routine WaitForEfxEnd(Ref<Node> node, float seconds);

    std::map<std::string, AssetRef<SoundClip>> m_d_loaded_audio_clip;
    RoutineHandle m_registering;
};
