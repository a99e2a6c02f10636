// What the viewer's figure does and says.
#include "base/log.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "core/sound_mgr.h"
#include "platform/loop/clock.h"
#include "platform/tween/tweens.h"

using Kiln::SoundMgr;

namespace {

constexpr int TAPS_FOR_SECOND_REACTION = 4;

}  // namespace

void UCharMgr::CharAppearMotion() {
    if (!currentMChar) return;
    CharAppearMotion(*currentMChar);
    PlayCharSound(ANIM_TYPE::appear);
}

void UCharMgr::CharAppearMotion(MChar& figure) const {
    // The entrance clip is tried first, then idle_ui. The value that AnimateCrossFade returns
    // becomes the camera's travel time. A figure with neither clip is logged and plays idle, so
    // that the camera still gets a duration.
    for (const ANIM_TYPE motion : {ANIM_TYPE::appear, ANIM_TYPE::idle_ui}) {
        if (figure.HasAnimationClip(motion)) return AppearMotion(figure.AnimateCrossFade(motion, 0));
    }
    Log::Error("Must Check Char, Wrong Animation");
    figure.AnimatePlayWithSwitch(ANIM_TYPE::idle, false);
    AppearMotion(figure.GetAnimationLength(ANIM_TYPE::idle));
}

void UCharMgr::AppearMotion(float duration) const {
    Node& camera = m_cam->GetNode();
    // The camera jumps to its starting point and travels from there to the place that Open has
    // read.
    camera.SetLocalRotation(Rotation::FromAngles(m_appear_cam_rot));
    camera.SetLocalPosition(m_appear_cam_pos);
    // An entrance that is still under way would move the camera before these two have read where they start.
    Tweens::KillOn(&camera);
    Tweens::RotateLocal(&camera, m_org_cam_rot.Angles(), duration).SetEase(m_appear_cam_ease);
    Tweens::MoveLocal(&camera, m_org_cam_pos, duration).SetEase(m_appear_cam_ease);
}

void UCharMgr::OnClickMChar() {
    if (!currentMChar || !m_b_enable_touch_sound || Clock::RealTime() <= m_f_last_play_anim_time) return;
    const Ref<Animator> animator = currentMChar->GetAnimator();
    // An entrance sets no busy time, so its state is checked here to ignore taps while it plays.
    if (animator && animator->IsIn(NameOf(ANIM_TYPE::appear))) return;

    // From 0 the count runs 1, 2, 3, 0, so the fourth tap that gets this far asks for the second
    // reaction. A figure without that clip gives the first one again.
    m_n_char_click_count = (m_n_char_click_count + 1) % TAPS_FOR_SECOND_REACTION;
    const bool is_second = m_n_char_click_count == 0 && currentMChar->HasAnimationClip(ANIM_TYPE::feedback_2);
    const ANIM_TYPE reaction = is_second ? ANIM_TYPE::feedback_2 : ANIM_TYPE::feedback_1;
    if (!currentMChar->HasAnimationClip(reaction)) return;

    PlayCharSound(reaction);
    const float length = currentMChar->AnimateCrossFade(reaction, m_f_animation_fade_time);
    // With a length of 1.5 seconds and a fade of 0.2, taps are ignored for the next 1.7 seconds.
    m_f_last_play_anim_time = Clock::RealTime() + length + m_f_animation_fade_time;
}

void UCharMgr::PlayCharSound(ANIM_TYPE motion) {
    if (!m_b_enable_touch_sound) return;
    // The last voice stops even when this motion has none of its own.
    StopCharSound();
    if (m_voices.Of(motion).empty()) return;
    m_last_play_sound_name = m_voices.Of(motion);
    SoundMgr::inst()->PlayEfx(m_last_play_sound_name);
}

bool UCharMgr::CheckSoundPlaying(ANIM_TYPE motion) const {
    const std::string& voice = m_voices.Of(motion);
    // Voices are told apart by name only, so motions that share the appear voice all count as
    // playing while it sounds.
    return !voice.empty() && voice == m_last_play_sound_name && SoundMgr::inst()->CheckSoundPlaying(voice);
}

void UCharMgr::StopCharSound() const {
    if (!m_last_play_sound_name.empty()) SoundMgr::inst()->StopEfx(m_last_play_sound_name);
}
