// Music and sound effects.
#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "platform/routine/routine.h"
#include "platform/sound/sound_source.h"

namespace Kiln {

// Plays one music and any number of effect sounds, each by the name of its asset. Every sound is an object of the pools
// and goes back to them when it ends, so what has played once is ready for the next time. A name that can't be loaded
// plays nothing and changes nothing.
class SoundMgr : public SingleTon<SoundMgr> {
public:
    // One effect sound in the list. Its source may be destroyed under it, when the pools unload its name.
    struct SoundSource {
        std::string m_name;
        Ref<::SoundSource> m_source;
        bool m_b_ignore_timescale = false;
        RoutineHandle m_co_end;
    };

    COMPONENT(SoundMgr, SingleTon);

    // Fades the present music out and then starts another. Of changes that overlap the newest wins. While music is
    // muted it only unloads the present one.
    void PlayBgm(std::string_view str_snd_name, float f_delay = 0, bool b_unload_prev_bgm = true);
    // The same for a music that doesn't loop. The present one stays loaded.
    void PlayBgmOnce(std::string_view str_snd_name);
    void StopBgm(bool b_need_unload = false);
    // Loads a music ahead, unless it is muted, playing or about to play.
    void PreSpawnBgmSound(std::string_view snd_name);
    void PrespawnBgmSoundAsync(std::string_view snd_name);

    // Plays an effect sound, unless they are muted. One that ignores the time scale keeps its pitch and its length.
    void PlayEfx(std::string_view str_snd_name, bool b_ignore_timescale = false, float f_delay = 0);
    // Plays one that follows a node, or stands at a place. These run their course also when muted.
    void PlayEfx3DAtTransform(std::string_view str_snd_name, Node* tf_src, bool b_ignore_timescale = false,
                              float f_delay = 0);
    void PlayEfx3DAtVector(std::string_view str_snd_name, Vec3 v_pos, bool b_ignore_timescale = false,
                           float f_delay = 0);
    // Loads an effect sound ahead, unless they are muted. It stays listed, so the calls by name may find it first.
    void PreSpawnEfxSound(std::string_view snd_name);

    // These three act on the first listed sound of a name.
    bool CheckSoundPlaying(std::string_view sound_name) const;
    void StopEfx(std::string_view str_snd_name, bool b_need_unload_immediately = false);
    // It unloads the name also when none is listed.
    void UnloadEfx(std::string_view str_snd_name);

    // Stops and unloads all effect sounds.
    void CleanEfx();
    // Stops all effect sounds and gives up a change of music. The present music plays on.
    void Close();

    // The pitch of the effect sounds that follow the time scale. While game time stands still, so do they.
    void ChangeEfxSoundSpeed(float f_speed) { m_f_efx_speed = f_speed; }
    void SetEfxVolume(float f_value);
    void SetBgmVolume(float f_value);
    float efxVolume() const { return m_f_master_efx_volume; }
    float bgmVolume() const { return m_f_master_bgm_volume; }
    // Both take the mute state: true means silent. Effect sounds that are playing stay as they are.
    void SetEfxOn(bool b_on) { m_b_mute_efx = b_on; }
    void SetBgmOn(bool b_on);
    bool isMuteEfx() const { return m_b_mute_efx; }
    bool isMuteBgm() const { return m_b_mute_bgm; }

private:
    void OnFrame() override;

    // The music that waits for the present one to fade.
    struct NextBgm {
        Ref<::SoundSource> source;
        float delay = 0;
        bool unloads_previous = false;
        bool loops = true;
    };

    Routine CoPlayBgmSound();
    Routine CoFadeOutBgm();
    void GiveUpBgmChange();
    bool HoldsBgm(std::string_view name) const;

    float EfxPitch() const;
    void PlayEfxSound(std::string_view name, Ref<::SoundSource> source, bool b_ignore_timescale, float f_delay);
    Routine WaitForEfxEnd(SoundSource& record, float seconds);
    SoundSource& List(std::string_view name, Ref<::SoundSource> source);
    SoundSource& GetRecycledSoundSource();
    SoundSource* Find(std::string_view name) const;
    void StopEfx(SoundSource& targetSource, bool b_need_unload_immediately);
    void StopAllEfx(bool b_need_unload_immediately);
    static void CleanSound(const ::SoundSource* audio_source, bool b_need_unload_immediately = false);

    bool m_b_mute_bgm = false;
    bool m_b_mute_efx = false;
    float m_fadeout_time = 0.4f;
    float m_f_master_bgm_volume = 0.4f;
    float m_f_master_efx_volume = 0.7f;
    float m_f_efx_speed = 1;

    Ref<::SoundSource> m_current_bgm;
    NextBgm m_next_bgm;
    RoutineHandle m_bgm_change;

    // Every record is either listed, in the order of starting, or free.
    std::deque<SoundSource> m_records;
    std::vector<SoundSource*> m_l_efx;
    std::vector<SoundSource*> m_soundsource_pool;
};

}  // namespace Kiln
