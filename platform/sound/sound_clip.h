// Sounds as assets.
#pragma once

#include <memory>
#include <string>

#include "platform/content/asset.h"
#include "platform/routine/job.h"

class SoundClip;
struct Samples;

// What comes of loading a loose sound file: a clip, or the reason why not.
struct LoadedSound {
    AssetRef<SoundClip> clip;
    std::string error;
};

// A sound that sources can play. It knows its length from the start, but its data is only decoded when that is asked
// for, or when it is first played; and then beside the game, since a piece of music takes longer than a frame.
class SoundClip : public Asset {
public:
    ASSET(SoundClip, Asset, "sound");

    enum class DataState { Unloaded, Loading, Loaded, Failed };

    // Loads a WAV or Ogg Vorbis file by its address, "file://" and a path. The clip is named after the file.
    static LoadedSound LoadFile(const std::string& address);
    static Job<LoadedSound> LoadFileLater(std::string address);

    // In seconds, at pitch 1.
    float Length() const { return m_length; }

    DataState State() const { return m_state; }
    // Has the data decoded. Damage gives none and one log entry.
    void LoadData();
    // None until it is loaded.
    const std::shared_ptr<const Samples>& Data() const { return m_data; }

private:
    void Read(std::string bytes, const Links& links) override;

    // Of a clip from a loose file.
    std::string m_path;
    // Until it is decoded.
    std::string m_stored;
    float m_length = 0;
    DataState m_state = DataState::Unloaded;
    // Shared with the mixer, whose thread may still be reading when the clip goes.
    std::shared_ptr<const Samples> m_data;
};
