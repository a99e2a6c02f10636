/*
 * Plays a node's sound at its chosen event, but only while the flag shared by all such components
 * is set.
 */
#include "ui/base/ku_play_sound.h"

#include "core/sound_mgr.h"
#include "platform/loop/loop.h"

namespace Kiln {

REGISTER_COMPONENT(KUPlaySound);

namespace {

// The flag is static, so no component's end would clear it.
const PhaseHook CLOSE(Phase::Close, [] { KUPlaySound::s_is_ready = false; });

}  // namespace

void KUPlaySound::Play() const {
    if (s_is_ready && !m_sound_clip_name.empty()) SoundMgr::inst()->PlayEfx(m_sound_clip_name);
}

// Skips the IsEnabled check of PlayAt, since the component is just being disabled.
void KUPlaySound::OnDisable() {
    if (m_trigger == Trigger::Disable) Play();
}

void KUPlaySound::PlayAt(Trigger event) const {
    if (IsEnabled() && event == m_trigger) Play();
}

}  // namespace Kiln
