/*
 * Keeps the sounds of the tools' "Sound" folder by name and plays them in place of the game's own.
 * LoadAudioClip fills the shelf in a routine, one file after another, so PlaySound may meet a
 * shelf that is only partly full; a name that isn't there goes to SoundMgr.
 */
#include "tools/hub/sound_shelf.h"

#include "base/files.h"
#include "base/log.h"
#include "core/sound_mgr.h"
#include "platform/loop/clock.h"
#include "tools/tool_scenes.h"

REGISTER_COMPONENT(SoundShelf);

namespace fs = std::filesystem;
using Kiln::SoundMgr;

void SoundShelf::LoadAudioClip() {
    // Ends a load that is still running, or two would fill the same shelf.
    m_registering.Stop();
    m_registering = Start(*this, CoRegisterAudioClip());
}

AssetRef<SoundClip> SoundShelf::GetSoundFile(const std::string& name) const {
    const auto found = m_d_loaded_audio_clip.find(name);
    return found == m_d_loaded_audio_clip.end() ? nullptr : found->second;
}

Routine SoundShelf::CoRegisterAudioClip() {
    // Becomes true only at the end. A folder that is unreadable or empty leaves it false, and the
    // earlier clips stay, as they are cleared further down.
    m_b_is_audio_load_complete = false;
    const fs::path folder = ToolScenes::Folder() / "Sound";
    std::error_code why;
    std::optional<std::vector<fs::path>> files = Files::List(folder, &why);
    if (!files) co_return Log::Error("{0} can't be read: {1}", folder.string(), why.message());
    std::erase_if(*files, [](const fs::path& file) { return !fs::is_regular_file(file); });
    if (files->empty()) co_return Log::Info("There is NO Sound File, Path : {0}", folder.string());

    m_d_loaded_audio_clip.clear();
    m_l_loaded_clip_name.clear();
    for (const fs::path& file : *files) {
        // The key has no extension, so of hit.ogg and hit.wav the first that loads is kept. A file
        // that fails doesn't block the next of its name.
        if (m_d_loaded_audio_clip.contains(file.stem())) continue;
        const LoadedSound loaded = co_await SoundClip::LoadFileLater("file://" + file.string());
        if (!loaded.clip) {
            Log::Error("{0} is no sound: {1}", file.string(), loaded.error);
            continue;
        }
        m_d_loaded_audio_clip[file.stem()] = loaded.clip;
        m_l_loaded_clip_name.push_back(file.filename());
    }
    m_b_is_audio_load_complete = true;
}

void SoundShelf::PlaySound(const std::string& name, Node* target, bool b_ignore_timescale) {
    SoundMgr& sounds = *SoundMgr::inst();
    // With m_b_use_imported_sound set the shelf is passed over and SoundMgr plays the name.
    const AssetRef<SoundClip> clip = m_b_use_imported_sound ? nullptr : GetSoundFile(name);
    if (!clip && target) return sounds.PlayEfx3DAtTransform(name, target, b_ignore_timescale);
    if (!clip) return sounds.PlayEfx(name, b_ignore_timescale);

    // A clip from the shelf gets a new node of its own, and the target isn't used.
    const Ref<SoundSource> source = Node::Create(name)->Add<SoundSource>();
    source->clip = clip;
    source->volume = sounds.efxVolume();
    source->pitch = b_ignore_timescale ? 1 : Clock::TimeScale();
    source->Play();
    // At time scale 2, a clip of 3 seconds that ignores the scale keeps pitch 1 and gets a wait of
    // 6. Otherwise its pitch is 2 and the wait is 3.
    Start(*this, WaitForEfxEnd(&source->GetNode(), clip->Length() * (b_ignore_timescale ? Clock::TimeScale() : 1)));
}

Routine SoundShelf::WaitForEfxEnd(Ref<Node> node, float seconds) {
    co_await Wait::Seconds(seconds);
    // The node may have been destroyed during the wait.
    if (node) node->Destroy();
}
