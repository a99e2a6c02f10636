/*
 * Plays one music at a time and any number of effects, on sources that PoolMgr hands out by the
 * sound's name. PlayBgm leaves its request in m_next_bgm, and a single routine fades the current
 * music out and then starts whatever request stands there. An effect gets a record in m_l_efx and
 * a routine that waits for its end, after which the source goes back to PoolMgr and the record to
 * a pool of its own. Volume and mute are set on a source as it starts, since it may still carry
 * those of an earlier use.
 */
#include "core/sound_mgr.h"

#include <algorithm>

#include "core/assets/pool_mgr.h"
#include "platform/loop/clock.h"
#include "platform/routine/wait.h"

namespace Kiln {

REGISTER_COMPONENT(SoundMgr);
namespace {

// The object may have played anything before, so its source starts from plain settings.
Ref<SoundSource> Spawn(std::string_view name, bool spatial = false, Vec3 position = {}, Node* parent = nullptr) {
    if (name.empty()) return nullptr;
    const Ref<SoundSource> source =
        PoolMgr::inst()->Spawn(name, {.position = position, .parent = parent})->Get<SoundSource>();
    if (!source) return nullptr;
    // Its clip may have been unloaded while it was out.
    if (!source->clip) source->clip = PoolMgr::inst()->SpawnAsset(name).As<SoundClip>();
    source->spatial = spatial;
    source->loop = false;
    source->pitch = 1;
    return source;
}

bool IsNamed(const SoundSource* source, std::string_view name) {
    return source && source->GetNode().Name() == name;
}

}  // namespace

void SoundMgr::PlayBgm(std::string_view str_snd_name, float f_delay, bool b_unload_prev_bgm) {
    if (m_b_mute_bgm) {
        GiveUpBgmChange();
        return StopBgm(true);
    }
    // A music whose clip was unloaded has fallen silent, and must be able to start again.
    if (m_current_bgm && !m_current_bgm->clip) StopBgm();
    // When A is fading out for B and A is asked for again, B is dropped and A returns to full
    // volume without starting over.
    if (IsNamed(m_current_bgm, str_snd_name)) return GiveUpBgmChange();

    // A music that is already waiting keeps its source; only its delay and the unloading of the
    // old music are set anew.
    const bool is_next = IsNamed(m_next_bgm.source, str_snd_name);
    const Ref<::SoundSource> source = is_next ? m_next_bgm.source : Spawn(str_snd_name);
    if (!source) return;
    // The request that is replaced never began to play, so its source goes straight back.
    if (!is_next) CleanSound(m_next_bgm.source);
    m_next_bgm = {source, f_delay, b_unload_prev_bgm};
    // A routine that is still fading reads m_next_bgm only at the end, so it picks up this request
    // without a second one.
    if (!m_bgm_change.IsRunning()) m_bgm_change = Start(*this, CoPlayBgmSound());
}

void SoundMgr::PlayBgmOnce(std::string_view str_snd_name) {
    PlayBgm(str_snd_name, 0, false);
    // With no music to fade out it has begun already.
    m_next_bgm.loops = false;
    if (IsNamed(m_current_bgm, str_snd_name)) m_current_bgm->loop = false;
}

// Clearing m_current_bgm also ends a fade under way, and the waiting music then starts in the next
// frame.
void SoundMgr::StopBgm(bool b_need_unload) {
    CleanSound(std::exchange(m_current_bgm, nullptr), b_need_unload);
}

void SoundMgr::PreSpawnBgmSound(std::string_view snd_name) {
    // Spawning and giving back at once leaves the object idle in the pool, ready for PlayBgm.
    if (!m_b_mute_bgm && !HoldsBgm(snd_name)) CleanSound(Spawn(snd_name));
}

void SoundMgr::PrespawnBgmSoundAsync(std::string_view snd_name) {
    if (snd_name.empty() || m_b_mute_bgm || HoldsBgm(snd_name)) return;
    PoolMgr::inst()->SpawnAsync(std::string(snd_name)).Then([](Ref<Node> object) { PoolMgr::inst()->Despawn(object); });
}

void SoundMgr::PlayEfx(std::string_view str_snd_name, bool b_ignore_timescale, float f_delay) {
    if (!m_b_mute_efx) PlayEfxSound(str_snd_name, Spawn(str_snd_name), b_ignore_timescale, f_delay);
}

void SoundMgr::PlayEfx3DAtTransform(std::string_view str_snd_name, Node* tf_src, bool b_ignore_timescale,
                                    float f_delay) {
    // Unlike PlayEfx, this spawns while effects are muted too; the sound then runs silently and is
    // listed like others.
    PlayEfxSound(str_snd_name, Spawn(str_snd_name, true, {}, tf_src), b_ignore_timescale, f_delay);
}

void SoundMgr::PlayEfx3DAtVector(std::string_view str_snd_name, Vec3 v_pos, bool b_ignore_timescale, float f_delay) {
    PlayEfxSound(str_snd_name, Spawn(str_snd_name, true, v_pos), b_ignore_timescale, f_delay);
}

void SoundMgr::PreSpawnEfxSound(std::string_view snd_name) {
    if (snd_name.empty() || m_b_mute_efx) return;
    // Loading may end after this manager is gone, hence the Ref that is tested inside.
    PoolMgr::inst()->SpawnAsync(std::string(snd_name)).Then([sounds = Ref(this)](Ref<Node> object) {
        // This record has no routine to end it and stays listed until it is stopped. Through it
        // CleanEfx also unloads a sound that was loaded but never played.
        if (sounds && object) sounds->List(object->Name(), object->Get<::SoundSource>());
        PoolMgr::inst()->Despawn(object);
    });
}

bool SoundMgr::CheckSoundPlaying(std::string_view sound_name) const {
    const SoundSource* record = Find(sound_name);
    return record && record->m_source && record->m_source->IsPlaying();
}

void SoundMgr::StopEfx(std::string_view str_snd_name, bool b_need_unload_immediately) {
    if (SoundSource* record = Find(str_snd_name)) StopEfx(*record, b_need_unload_immediately);
}

void SoundMgr::UnloadEfx(std::string_view str_snd_name) {
    StopEfx(str_snd_name);
    PoolMgr::inst()->UnLoadSingleAsset(str_snd_name);
}

void SoundMgr::CleanEfx() {
    StopAllEfx(true);
    PoolMgr::inst()->UnLoadEfxSoundAsset();
}

// Drops a waiting change and all effects, but lets the current music play on at its full volume.
void SoundMgr::Close() {
    GiveUpBgmChange();
    StopAllEfx(false);
}

// The record of a sound that was loaded ahead shares its source with whoever plays it, and has no say in the pitch.
void SoundMgr::OnFrame() {
    for (const SoundSource* record : m_l_efx) {
        if (record->m_source && record->m_co_end.IsRunning() && !record->m_b_ignore_timescale) {
            record->m_source->pitch = EfxPitch();
        }
    }
}

void SoundMgr::SetEfxVolume(float f_value) {
    m_f_master_efx_volume = f_value;
    for (const SoundSource* record : m_l_efx) {
        if (record->m_source) record->m_source->volume = f_value;
    }
}

void SoundMgr::SetBgmVolume(float f_value) {
    m_f_master_bgm_volume = f_value;
    if (m_current_bgm) m_current_bgm->volume = f_value;
}

void SoundMgr::SetBgmOn(bool b_on) {
    m_b_mute_bgm = b_on;
    if (m_current_bgm) m_current_bgm->mute = b_on;
}

Routine SoundMgr::CoPlayBgmSound() {
    co_await CoFadeOutBgm();
    // Taken only after the fade, so that the latest request counts, and emptied so that this music
    // is not held as the next one too.
    const NextBgm next = std::exchange(m_next_bgm, {});
    StopBgm(next.unloads_previous);
    if (!next.source) co_return;

    m_current_bgm = next.source;
    // An earlier fade may have left this source at volume 0, and Spawn does not reset that.
    m_current_bgm->volume = m_f_master_bgm_volume;
    m_current_bgm->loop = next.loops;
    m_current_bgm->mute = m_b_mute_bgm;
    m_current_bgm->Play(next.delay);
}

// Lowers the volume in a straight line: from 0.8 it is at 0.4 after half of m_fadeout_time.
// Without a music it ends at once, and the next one need not wait.
Routine SoundMgr::CoFadeOutBgm() {
    const float start_volume = m_current_bgm ? m_current_bgm->volume : 0;
    // The music is tested again after each frame, because StopBgm may have taken it away
    // meanwhile.
    for (float progress = 0; progress < 1 && m_current_bgm; co_await Wait::NextFrame()) {
        progress += Clock::Delta() / m_fadeout_time;
        m_current_bgm->volume = Lerp(start_volume, 0.0f, std::min(progress, 1.0f));
    }
}

void SoundMgr::GiveUpBgmChange() {
    // The routine has to stop first, or it would go on fading the music whose volume is restored
    // below.
    m_bgm_change.Stop();
    CleanSound(std::exchange(m_next_bgm, {}).source);
    SetBgmVolume(m_f_master_bgm_volume);
}

// Such a music gets no second object: unloading that idle one would take the clip from under the playing one.
bool SoundMgr::HoldsBgm(std::string_view name) const {
    return IsNamed(m_current_bgm, name) || IsNamed(m_next_bgm.source, name);
}

// While time stands still the pitch is 0, which holds an effect where it is; OnFrame gives it its
// speed back afterwards.
float SoundMgr::EfxPitch() const {
    return Clock::Delta() > 0 ? m_f_efx_speed : 0;
}

void SoundMgr::PlayEfxSound(std::string_view name, Ref<::SoundSource> source, bool b_ignore_timescale, float f_delay) {
    if (!source) return;
    source->mute = m_b_mute_efx;
    source->volume = m_f_master_efx_volume;
    source->pitch = b_ignore_timescale ? 1 : EfxPitch();
    source->Play(f_delay);

    SoundSource& record = List(name, source);
    record.m_b_ignore_timescale = b_ignore_timescale;
    const float length = source->clip ? source->clip->Length() : 0;
    // A delay of 0.5 and a clip of 2 seconds free the source after 2.5; a negative delay counts as
    // 0.
    record.m_co_end = Start(*this, WaitForEfxEnd(record, std::max(f_delay, 0.0f) + length));
}

Routine SoundMgr::WaitForEfxEnd(SoundSource& record, float seconds) {
    co_await (record.m_b_ignore_timescale ? Wait::RealSeconds(seconds) : Wait::Seconds(seconds));
    // This stops m_co_end, which is this very routine, and frees the record, so nothing may follow
    // that uses either.
    StopEfx(record, false);
}

SoundMgr::SoundSource& SoundMgr::List(std::string_view name, Ref<::SoundSource> source) {
    SoundSource& record = *m_l_efx.emplace_back(&GetRecycledSoundSource());
    record.m_name = name;
    record.m_source = source;
    record.m_b_ignore_timescale = false;
    return record;
}

SoundMgr::SoundSource& SoundMgr::GetRecycledSoundSource() {
    // The list, the pool and waiting routines all keep pointers or references to records, so
    // m_records must never move its elements.
    if (m_soundsource_pool.empty()) return m_records.emplace_back();
    SoundSource& record = *m_soundsource_pool.back();
    m_soundsource_pool.pop_back();
    return record;
}

// Gives the oldest record of that name, as List appends at the end and one sound may be listed
// several times.
SoundMgr::SoundSource* SoundMgr::Find(std::string_view name) const {
    const auto found = std::ranges::find(m_l_efx, name, &SoundSource::m_name);
    return found == m_l_efx.end() ? nullptr : *found;
}

// Call it once for each listed record: a second call would put the record into the pool twice, and
// two effects would then share it. The source is cleared so that a pooled record no longer points
// at an object that others may be using.
void SoundMgr::StopEfx(SoundSource& targetSource, bool b_need_unload_immediately) {
    std::erase(m_l_efx, &targetSource);
    targetSource.m_co_end.Stop();
    CleanSound(std::exchange(targetSource.m_source, nullptr), b_need_unload_immediately);
    m_soundsource_pool.push_back(&targetSource);
}

// Each StopEfx erases the front record from the list, so the loop comes to an end, whereas
// iterating over the list would break.
void SoundMgr::StopAllEfx(bool b_need_unload_immediately) {
    while (!m_l_efx.empty()) StopEfx(*m_l_efx.front(), b_need_unload_immediately);
}

// Gives the object back to the pool or unloads the asset by name, which also hits other sources
// that play it. Callers may pass null, as for a music that isn't there.
void SoundMgr::CleanSound(const ::SoundSource* audio_source, bool b_need_unload_immediately) {
    if (!audio_source) return;
    if (b_need_unload_immediately) {
        PoolMgr::inst()->UnLoadSingleAsset(audio_source->GetNode().Name());
    } else {
        PoolMgr::inst()->Despawn(&audio_source->GetNode());
    }
}

}  // namespace Kiln
