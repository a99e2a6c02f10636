// What a figure's template tells of itself:
//
//     char_wren  CharPrfData ator=model skinned_mesh=body tf_dummy_eff_head=crown battle_anim_controller=$sts_blade
//                + l_animation_clip_datas=[{atype=idle clip=$clp_idle} {atype=normalattack clip=$clp_slash}]
//       paper    Paper SortingGroup
//         model  Animator
//           body QuadRenderer $atl_wren:body materials=[$mat_figure]
#pragma once

#include <vector>

#include "battle/view/figure/anim_type.h"
#include "data/tables/character_tables.h"
#include "platform/animation/animator.h"

class CharSpriteAnimation;
class ParticleSystem;
class Renderer;

// The clip of one motion.
struct AnimationClipData {
    RECORD(AnimationClipData);

    ANIM_TYPE FIELD(atype);
    AssetRef<AnimationClip> FIELD(clip);
};

// Stands on the root of every figure. The root's z axis is the way that the figure looks.
class CharPrfData : public Component {
public:
    COMPONENT(CharPrfData, Component);

    // Whether a motion belongs to the state machine for the interface.
    static bool IsUIAnimType(ANIM_TYPE anim_type);

    // The node to which effects are tied. For the feet, and for a dummy that the figure lacks, it is the root.
    Node& GetDummyTf(GameData::CharDummyType type) const;
    // The first entry for a motion, or null.
    const AnimationClipData* FindClipData(ANIM_TYPE anim_type) const;
    bool HasAnimationClip(ANIM_TYPE anim_type) const { return FindClip(anim_type) != nullptr; }
    // In seconds. A motion without a clip raises an error.
    float GetAnimationClipLength(ANIM_TYPE anim_type) const;
    void ToggleInnerParticles(bool b_on) const;

    Ref<Animator> FIELD(m_ator);
    // The piece whose material all pieces share. Only the face, if it is a sheet of faces, has one of its own.
    Ref<Renderer> FIELD(m_skinned_mesh);
    Ref<Renderer> FIELD(m_face_mesh_renderer);

    Ref<Node> FIELD(m_tf_dummy_eff_weapon_right);
    Ref<Node> FIELD(m_tf_dummy_eff_weapon_left);
    Ref<Node> FIELD(m_tf_dummy_eff_head);
    Ref<Node> FIELD(m_tf_dummy_eff_body);
    Ref<Node> FIELD(m_tf_dummy_eff_etc);
    Ref<Node> FIELD(m_tf_bided_head);

    std::vector<AnimationClipData> FIELD(l_animation_clip_datas);
    AssetRef<StateMachine> FIELD(m_battle_anim_controller);
    AssetRef<StateMachine> FIELD(m_ui_anim_controller);
    // The imposter, if it has one.
    Ref<CharSpriteAnimation> FIELD(m_sprite_anim);
    std::vector<Ref<ParticleSystem>> FIELD(m_arr_inner_particles);

private:
    const AnimationClip* FindClip(ANIM_TYPE anim_type) const;
};
