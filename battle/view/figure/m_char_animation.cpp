// How a view plays motions, as a figure or as an imposter.
#include "base/log.h"
#include "battle/view/figure/imposter.h"
#include "battle/view/figure/m_char.h"
#include "platform/draw/renderer.h"
#include "platform/routine/wait.h"

AssetRef<AnimationClip> MChar::GetAnimationClip(ANIM_TYPE atype) const {
    if (!prfData) return nullptr;
    const AnimationClipData* entry = prfData->FindClipData(atype);
    // A listed motion may still lack its clip. That case is logged like an unlisted one, while a
    // view without a template gives none silently.
    if (entry && entry->clip) return entry->clip;
    Log::Error("There is no animation clip, animation name : {0}, gameObject name : {1}", NameOf(atype),
               GetNode().Name());
    return nullptr;
}

float MChar::GetAnimationLength(ANIM_TYPE atype) const {
    const AssetRef<AnimationClip> clip = GetAnimationClip(atype);
    return clip ? clip->Length() : 0;
}

// It decides between sprite and figure first, switches the nodes to match, and then plays on the
// one that shows. The length comes from the clip in both cases, so callers can time themselves by
// it without knowing which was chosen.
float MChar::CrossFadeState(ANIM_TYPE atype, float f_time, bool b_force_3d) {
    if (!GetAnimator() || !prfData->FindClipData(atype)) return 0;
    const float length = GetAnimationLength(atype);
    // An imposter needs four things: the caller allows it, the view allows it, the template has a
    // sprite, and imposter data was loaded. Even then a motion without a sheet falls back to the
    // figure.
    const bool may_pose = !b_force_3d && !useFull3D && prfData->m_sprite_anim && m_imposter_data;
    const auto* sheet = may_pose ? m_imposter_data->Find(atype) : nullptr;
    ShowImposter(sheet != nullptr);
    if (sheet) {
        prfData->m_sprite_anim->Show(*sheet);
        // The sheet bypasses the state machine, so the return to idle is queued by hand after the
        // motion's full length. Idle itself queues nothing, or it would restart itself without
        // end.
        if (atype != ANIM_TYPE::idle) Queue(CoCrossFadeQueued(ANIM_TYPE::idle, 0, length));
    } else {
        // Here idle_ui plays the state named idle, while the length returned is still that of the
        // idle_ui clip.
        GetAnimator()->CrossFade(NameOf(atype == ANIM_TYPE::idle_ui ? ANIM_TYPE::idle : atype), f_time);
    }
    return length;
}

void MChar::AnimatePlay(ANIM_TYPE atype, float f_transition_time, bool b_force_3d) {
    CrossFadeState(atype, f_transition_time, b_force_3d);
}

void MChar::AnimatePlayWithSwitch(ANIM_TYPE atype, bool b_auto_play_idle) {
    if (!GetAnimator()) return;
    // The machine is exchanged before the fade, so that the motion's state is looked up in the
    // right one.
    GetAnimator()->SetMachine(MachineFor(CharPrfData::IsUIAnimType(atype)));
    const float length = CrossFadeState(atype, 0, true);
    // A motion that isn't listed has a length of 0, so its idle follows without a wait.
    if (b_auto_play_idle && atype != ANIM_TYPE::idle) Queue(CoCrossFadeQueuedWithSwitch(ANIM_TYPE::idle, length));
}

void MChar::OpenAnimation() {
    const Ref<Animator> animator = GetAnimator();
    if (!animator) return;
    // The template's own machine is saved once, before SetMachine replaces it. It is kept in the
    // template data, so a later opening for battle can find it after the figure has been on a
    // screen.
    if (!prfData->m_battle_anim_controller) prfData->m_battle_anim_controller = animator->Machine();
    animator->SetMachine(MachineFor(m_n_bchar_inst_id < 0));
}

void MChar::OpenImposter() {
    if (!m_imposter_data || !prfData->m_sprite_anim) return;
    prfData->m_sprite_anim->GetNode().Get<Renderer>()->materials = {m_imposter_data->m_material};
    prfData->m_sprite_anim->Open();
}

// Exactly one of the two is meant to be active, so both are set together. Callers must have
// checked that there is a template.
void MChar::ShowImposter(bool on) {
    playImposterAnim = on;
    if (prfData->m_sprite_anim) prfData->m_sprite_anim->GetNode().SetActive(on);
    if (prfData->m_ator) prfData->m_ator->GetNode().SetActive(!on);
}

AssetRef<StateMachine> MChar::MachineFor(bool is_for_interface) const {
    // A figure without a machine for the interface uses its battle machine there too.
    const bool has_own = is_for_interface && prfData->m_ui_anim_controller;
    return has_own ? prfData->m_ui_anim_controller : prfData->m_battle_anim_controller;
}

// A view that has dissolved may still be told to play.
void MChar::Queue(Routine play) {
    if (GetNode().IsActive()) Start(*this, std::move(play));
}

Routine MChar::CoCrossFadeQueued(ANIM_TYPE atype, float f_cross_time, float f_wait_time) {
    // The fade is taken off the wait, so it begins before the motion's end. CrossFadeState passes
    // a fade of 0 and thus waits for the whole length.
    co_await Wait::Seconds(f_wait_time - f_cross_time);
    AnimateCrossFade(atype, f_cross_time);
}

Routine MChar::CoCrossFadeQueuedWithSwitch(ANIM_TYPE atype, float f_wait_time) {
    co_await Wait::Seconds(f_wait_time);
    // Going through the switch again picks the machine that suits the idle motion. The chain ends
    // there, because idle queues no successor.
    AnimatePlayWithSwitch(atype, true);
}
