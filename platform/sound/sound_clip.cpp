#include "platform/sound/sound_clip.h"

#include "base/files.h"
#include "base/log.h"
#include "platform/content/authored.h"
#include "platform/loop/loop.h"
#include "platform/routine/later.h"
#include "platform/sound/samples.h"

REGISTER_ASSET(SoundClip);

LoadedSound SoundClip::LoadFile(const std::string& address) {
    constexpr std::string_view SCHEME = "file://";
    if (!address.starts_with(SCHEME)) return {nullptr, "Not a file address"};

    const std::filesystem::path path = address.substr(SCHEME.size());
    std::error_code why;
    std::optional<std::string> bytes = Files::Read(path, &why);
    if (!bytes) return {nullptr, why.message()};

    const AssetRef<SoundClip> clip = MakeAsset<SoundClip>();
    clip->SetName(path.stem());
    try {
        clip->Read(std::move(*bytes), {});
    } catch (const ContentError& error) {
        return {nullptr, error.what(), true};
    }
    return {clip, {}};
}

Job<LoadedSound> SoundClip::LoadFileLater(std::string address) {
    return Later([address = std::move(address)] { return LoadFile(address); });
}

void SoundClip::LoadData() {
    if (m_state == DataState::Loading || m_state == DataState::Loaded) return;
    m_state = DataState::Loading;
    Loop::Post([clip = Ref<SoundClip>(this)] {
        if (clip) clip->Data();
    });
}

std::shared_ptr<const Samples> SoundClip::Data() {
    if (m_state == DataState::Loaded || m_state == DataState::Failed) return m_data;
    try {
        m_data = std::make_shared<Samples>(Samples::Decode(m_stored));
        m_stored = std::string();
        m_state = DataState::Loaded;
    } catch (const ContentError& error) {
        Log::Error("The sound {0} is damaged: {1}", Name(), error.what());
        m_state = DataState::Failed;
    }
    return m_data;
}

void SoundClip::Read(std::string bytes, const Links&) {
    m_length = static_cast<float>(Samples::SecondsOf(bytes));
    m_stored = std::move(bytes);
}
