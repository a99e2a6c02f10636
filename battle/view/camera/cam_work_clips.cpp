// The clips that the timelines of camera works are made of, beside the platform's camera shots:
//
//     HoldClip                 pins the timeline until the skill releases it
//     PauseClip                pauses it where the clip ends
//     DeActiveClip             leaves only the chosen objects in sight
//     SoundClip                snd_name=
//     EffectClip               eff_name=, and position= or b_follow_target target= follow_target_type=
//     AnimatorControllerClip   anim_type=, force_end_idle=; on a track that is bound to a figure
#include <stdexcept>

#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/figure/char_prf_data.h"
#include "core/effects/effect_mgr.h"
#include "core/sound_mgr.h"
#include "platform/scene/node.h"

// Named, since the platform has a SoundClip too.
namespace CamWorkClips {

using Kiln::EffectMgr;
using Kiln::SoundMgr;

Ref<CamWorkPrfData> WorkOf(const ClipMoment& moment) {
    return moment.player.GetNode().Get<CamWorkPrfData>();
}

class HoldClip : public ClipKind<HoldClip> {
public:
    RECORD(HoldClip, TimelineClip);

    void OnFrame(const ClipMoment& moment) override {
        const Ref<CamWorkPrfData> work = WorkOf(moment);
        if (!work || moment.weight <= 0) return;
        if (m_hold_time <= 0) m_hold_time = moment.player.Time() > 0 ? moment.player.Time() : EARLIEST_HOLD;
        const bool is_released = m_b_executed && !work->m_b_holded;
        if (is_released) return;
        moment.player.SetTime(m_hold_time);
        work->m_b_holded = m_b_executed = true;
    }

private:
    static constexpr double EARLIEST_HOLD = 0.1;

    double m_hold_time = 0;
    bool m_b_executed = false;
};
REGISTER_CLASS(TimelineClip, HoldClip);

class PauseClip : public ClipKind<PauseClip> {
public:
    RECORD(PauseClip, TimelineClip);

    void OnFrame(const ClipMoment& moment) override { pauseScheduled = pauseScheduled || moment.weight > 0; }
    void OnEnd(const ClipMoment& moment) override {
        if (std::exchange(pauseScheduled, false) && WorkOf(moment)) WorkOf(moment)->Pause();
    }

private:
    bool pauseScheduled = false;
};
REGISTER_CLASS(TimelineClip, PauseClip);

// A pause keeps the objects hidden. After a stop the camera work brings them back itself.
class DeActiveClip : public ClipKind<DeActiveClip> {
public:
    RECORD(DeActiveClip, TimelineClip);

    void OnStart(const ClipMoment& moment) override {
        if (WorkOf(moment)) WorkOf(moment)->ToggleObjects(false);
    }
    void OnEnd(const ClipMoment& moment) override {
        if (moment.step > 0 && WorkOf(moment)) WorkOf(moment)->ToggleObjects(true);
    }
};
REGISTER_CLASS(TimelineClip, DeActiveClip);

class SoundClip : public ClipKind<SoundClip> {
public:
    RECORD(SoundClip, TimelineClip);

    void OnStart(const ClipMoment& moment) override {
        if (m_snd_name.empty()) throw std::runtime_error("Sound이름이 지정되어 있지 않습니다.");
        if (WorkOf(moment)) SoundMgr::inst()->PlayEfx(m_snd_name);
    }
    void OnEnd(const ClipMoment&) override {
        if (!m_snd_name.empty()) SoundMgr::inst()->StopEfx(m_snd_name);
    }

    std::string FIELD(m_snd_name);
};
REGISTER_CLASS(TimelineClip, SoundClip);

class EffectClip : public ClipKind<EffectClip> {
public:
    RECORD(EffectClip, TimelineClip);

    void OnStart(const ClipMoment& moment) override {
        if (m_eff_name.empty()) throw std::runtime_error("Effect이름이 지정되어 있지 않습니다.");
        if (m_b_follow_target && m_target == CamWorkPrfData::CameraTarget::NONE) {
            throw std::runtime_error(
                "Follow기능을 사용하려면 반드시 Target이 SrcChar or DstChar로 지정 되어 있어야 합니다.");
        }
        const Ref<CamWorkPrfData> work = WorkOf(moment);
        if (!work) return;
        if (!m_b_follow_target) return Play(m_position + work->GetNode().LocalPosition(), nullptr);
        if (const Ref<CharPrfData> figure = work->m_param.FigureOf(m_target)) {
            Play({}, &figure->GetDummyTf(m_follow_target_type));
        }
    }
    void OnEnd(const ClipMoment&) override {
        if (m_go_effect) EffectMgr::inst()->DestroyEffect(std::exchange(m_go_effect, nullptr));
    }

    std::string FIELD(m_eff_name);
    bool FIELD(m_b_follow_target);
    CamWorkPrfData::CameraTarget FIELD(m_target);
    GameData::CharDummyType FIELD(m_follow_target_type);
    Vec3 FIELD(m_position);

private:
    void Play(Vec3 position, Node* parent) {
        m_go_effect = EffectMgr::inst()->PlayEffect(m_eff_name, position, 0, false, parent);
    }

    Ref<Node> m_go_effect;
};
REGISTER_CLASS(TimelineClip, EffectClip);

// Keeps a motion in step with the timeline. When the motion is over, the figure goes on by itself.
class AnimatorControllerClip : public ClipKind<AnimatorControllerClip> {
public:
    RECORD(AnimatorControllerClip, TimelineClip);

    void OnFrame(const ClipMoment& moment) override {
        const Ref<CharPrfData> figure = moment.binding.As<CharPrfData>();
        if (!figure || !figure->m_ator) return;
        const float seconds = figure->GetAnimationClipLength(m_anim_type);
        m_animator = figure->m_ator;
        if (moment.time < seconds) m_animator->ShowAt(NameOf(m_anim_type), static_cast<float>(moment.time));
    }
    void OnEnd(const ClipMoment&) override {
        const Ref<Animator> animator = std::exchange(m_animator, nullptr);
        if (animator && m_force_end_idle) animator->Play(NameOf(ANIM_TYPE::idle));
    }

    ANIM_TYPE FIELD(m_anim_type);
    bool FIELD_DEFAULT(m_force_end_idle, true);

private:
    Ref<Animator> m_animator;
};
REGISTER_CLASS(TimelineClip, AnimatorControllerClip);

}  // namespace CamWorkClips
