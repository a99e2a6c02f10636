/*
 * Brings in a sound in two steps. Read only measures the length and keeps the encoded bytes;
 * LoadData later hands them to a job that decodes them. The state goes from Unloaded through
 * Loading to Loaded or Failed, and never back.
 */
#include "platform/sound/sound_clip.h"

#include "base/files.h"
#include "base/text.h"
#include "platform/content/authored.h"
#include "platform/content/bundle.h"
#include "platform/routine/beside.h"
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
        Bundle::OnDamage().Run(path);
        return {nullptr, error.what()};
    }
    clip->m_path = path;
    return {clip, {}};
}

Job<LoadedSound> SoundClip::LoadFileLater(std::string address) {
    return Later([address = std::move(address)] { return LoadFile(address); });
}

void SoundClip::LoadData() {
    // A failed clip is not tried again: its bytes have left m_stored by then.
    if (m_state != DataState::Unloaded) return;
    m_state = DataState::Loading;
    // The job takes the name and the bytes with it, so decoding touches no member of the clip.
    Beside([name = Name(), stored = std::exchange(m_stored, {})] {
        try {
            return std::make_shared<const Samples>(Samples::Decode(stored));
        } catch (const ContentError& error) {
            throw ContentError(Text::Fill("The sound {0} is damaged: {1}", name, error.what()));
        }
    }).Then(this, [this](const std::shared_ptr<const Samples>& data) {
        m_data = data;
        m_state = data ? DataState::Loaded : DataState::Failed;
        // Bytes that could be measured may still fail to decode, so a file that LoadFile accepted
        // can be reported here.
        if (!data && !m_path.empty()) Bundle::OnDamage().Run(m_path);
    });
}

void SoundClip::Read(std::string bytes, const Links&) {
    m_length = static_cast<float>(Samples::SecondsOf(bytes));
    m_stored = std::move(bytes);
}
