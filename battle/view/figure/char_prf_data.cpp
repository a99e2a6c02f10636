/*
 * Answers questions about a figure from the fields of its template: where effects are tied, which
 * clip a motion has and how long it lasts. The lookups go through the clip list in order and
 * change nothing. Only the particle switch acts on the scene.
 */
#include "battle/view/figure/char_prf_data.h"

#include <algorithm>
#include <stdexcept>

#include "base/text.h"
#include "battle/view/figure/imposter.h"
#include "platform/draw/particle_system.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(CharPrfData);

bool CharPrfData::IsUIAnimType(ANIM_TYPE anim_type) {
    using enum ANIM_TYPE;
    return std::ranges::count(std::array{appear, feedback_1, feedback_2, idle_ui, emotion_ui}, anim_type) > 0;
}

Node& CharPrfData::GetDummyTf(GameData::CharDummyType type) const {
    const auto or_root = [this](Ref<Node> dummy) -> Node& { return dummy ? *dummy : GetNode(); };
    using enum GameData::CharDummyType;
    switch (type) {
        case HEAD: return or_root(m_tf_dummy_eff_head);
        case WEAPON_RIGHT: return or_root(m_tf_dummy_eff_weapon_right);
        case WEAPON_LEFT: return or_root(m_tf_dummy_eff_weapon_left);
        // The right hand wins if both exist; with neither, the left case falls back to the root.
        case WEAPON_WHATEVER: return GetDummyTf(m_tf_dummy_eff_weapon_right ? WEAPON_RIGHT : WEAPON_LEFT);
        case BODY: return or_root(m_tf_dummy_eff_body);
        case ETC: return or_root(m_tf_dummy_eff_etc);
        case HEAD_BIPED: return or_root(m_tf_bided_head);
        default: return GetNode();
    }
}

const AnimationClipData* CharPrfData::FindClipData(ANIM_TYPE anim_type) const {
    // The entry counts even if its clip is null, unlike in FindClip. The pointer leads into the
    // vector and is good only until that changes.
    const auto found = std::ranges::find(l_animation_clip_datas, anim_type, &AnimationClipData::atype);
    return found == l_animation_clip_datas.end() ? nullptr : &*found;
}

float CharPrfData::GetAnimationClipLength(ANIM_TYPE anim_type) const {
    if (const AnimationClip* clip = FindClip(anim_type)) return clip->Length();
    // HasAnimationClip uses the same search, so asking it first avoids this error.
    throw std::runtime_error(
        Text::Fill("Can't Find AnimationClipData : {0} , {1}", GetNode().Name(), NameOf(anim_type)));
}

void CharPrfData::ToggleInnerParticles(bool b_on) const {
    for (const ParticleSystem* particles : m_arr_inner_particles) {
        if (particles) particles->GetNode().SetActive(b_on);
    }
}

const AnimationClip* CharPrfData::FindClip(ANIM_TYPE anim_type) const {
    for (const auto& [atype, clip] : l_animation_clip_datas) {
        // Entries without a clip are passed over: if the first idle entry is empty and a second
        // has a clip, the second is returned.
        if (atype == anim_type && clip) return clip;
    }
    return nullptr;
}
