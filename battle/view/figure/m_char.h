// One figure on show.
#pragma once

#include <map>
#include <string>

#include "battle/engine/battle_types.h"
#include "battle/view/figure/char_prf_data.h"
#include "battle/view/figure/figure_look.h"
#include "data/tables/battle_tables.h"
#include "platform/routine/routine.h"
#include "platform/scene/node.h"

class SoImposterData;
class Tile;

namespace BattleEngine {
class BeChar;
}

// The view of a character, in a battle or on a screen. MCharMgr makes and closes it; motions play its animations, turn
// and tint it, and tell it of statuses. Each play chooses anew between the figure and its imposter. A view without a
// template, such as a raid's hit cell, takes every call and shows nothing.
class MChar : public Component {
public:
    // What one slot shows. Of the statuses that want it the one with the smallest priority number wins.
    struct AddedAlteredStatus {
        static constexpr int EMPTY_PRIORITY = 10000;

        int m_n_priority = EMPTY_PRIORITY;
        BattleEngine::AlteredStatusType m_type{};
        Ref<Node> m_go_effect{};
        GameData::AlteredStatusMotionSlot m_motion_slot{};
        BattleEngine::AlteredStatusCategory m_category{};
    };

    COMPONENT(MChar, Component);

    // The instance id of a view outside battle.
    static constexpr int NO_BATTLE = -1;

    void Open(int bchar_inst_id, Node* go_shadow, AssetRef<SoImposterData> imposter_data);
    // Makes it fit for the pool, with its own colour and look.
    void Close();

    Ref<Animator> GetAnimator() const { return prfData ? prfData->m_ator : nullptr; }
    Node& GetDummyTf(GameData::CharDummyType dummyType) const;
    // How high over its feet its head ends: in the lengths of its own node, and in units of the interface.
    float HeadHeight() const { return m_head_height; }
    float HeadHeightInUnits() const;
    bool isDisappeared() const { return m_b_disappeared; }
    void SetLastTile(Tile* tile);

    // Animation. A fade is a share of the motion's length. A motion that the figure doesn't list changes nothing.
    bool HasAnimationClip(ANIM_TYPE atype) const { return prfData && prfData->HasAnimationClip(atype); }
    // These two log a missing clip, and then give none and 0 seconds.
    AssetRef<AnimationClip> GetAnimationClip(ANIM_TYPE atype) const;
    float GetAnimationLength(ANIM_TYPE atype) const;
    // Plays a motion and gives its length.
    float CrossFadeState(ANIM_TYPE atype, float f_time, bool b_force_3d);
    void AnimatePlay(ANIM_TYPE atype, float f_transition_time = 0, bool b_force_3d = false);
    float AnimateCrossFade(ANIM_TYPE atype, float f_time) { return CrossFadeState(atype, f_time, false); }
    // Plays a motion for which the state machine is exchanged. The idle motion after it is queued, which later plays
    // don't cancel.
    void AnimatePlayWithSwitch(ANIM_TYPE atype, bool b_auto_play_idle);

    // Slows the whole game down for a moment, as the last of a side falls.
    void LastTargetDeathMotion();
    // Dissolves it, once. A raid boss stays, and only loses its statuses, its particles and its shadow.
    void DisappearMotion(const BattleEngine::BeChar* my_bchar);
    void ReviveMotion();

    // WEST mirrors it, and no other direction undoes that.
    void RotationMCharByDirection(BattleEngine::CHAR_DIR direction, bool b_immediately);

    // Both take the manager's time and ease.
    void ChangeColor(Color want_color);
    void ResetColor();
    void ChangeRenderQueue(int render_queue) { m_look.SetQueue(render_queue); }
    const FigureLook& GetLook() const { return m_look; }

    // Statuses. Shows one, unless its slot shows a more important one.
    void AddAlteredStatusEffects(const GameData::JoAlteredStatusRow& row);
    // Has the slots show what the character holds now. All that is right stays as it is.
    void ShowHeldStatuses();
    // Has every slot that has been in use show the most important status that the character holds for it, or nothing.
    void RefreshAllAlteredStatusEffects();
    void RefreshAlteredStatusEffect(AddedAlteredStatus& record);
    void DestroyAllAlteredStatusEffects();
    // The HP bar has an icon for good statuses and one for bad ones: each is on while any record shows such a status.
    void UpdateStatusIcons() const;
    bool ShowsStatus(bool is_debuff) const;
    // BODY has a record for each category, every other slot one.
    AddedAlteredStatus& GetAddedAlteredStatus(GameData::AlteredStatusMotionSlot motion_slot,
                                              BattleEngine::AlteredStatusCategory category);
    Node& GetAsMotionDummyTf(GameData::AlteredStatusMotionSlot slotType) const;
    static bool IsDebuffMotion(BattleEngine::AlteredStatusCategory category);

    int m_n_bchar_inst_id = NO_BATTLE;
    // The template's name, for a figure that was loaded over frames.
    std::string m_char_name;
    Ref<CharPrfData> prfData;
    Ref<Tile> lastMovedTile;
    // Whether it never shows its imposter, and whether it does so now.
    bool useFull3D = false;
    bool playImposterAnim = false;
    // The rotation at which the last turn ended, or the present free turn began.
    Rotation m_prev_rotate;
    float FIELD_DEFAULT(m_f_rotation_duration, 0.08f);

private:
    void OpenAnimation();
    void OpenImposter();
    void ShowImposter(bool on);
    AssetRef<StateMachine> MachineFor(bool is_for_interface) const;
    void Queue(Routine play);
    Routine CoCrossFadeQueued(ANIM_TYPE atype, float f_cross_time, float f_wait_time);
    Routine CoCrossFadeQueuedWithSwitch(ANIM_TYPE atype, float f_wait_time);

    void Dissolve();
    void EndDissolving();
    void ReturnShadow();

    void Show(const GameData::JoAlteredStatusRow& row, AddedAlteredStatus& record);
    void ShowOnFigure(const GameData::JoAlteredStatusRow& row, AddedAlteredStatus& record);
    void WearMaterialOf(BattleEngine::AlteredStatusType type);
    void AddAlteredStatusEffectObject(const std::string& effName, AddedAlteredStatus& record);
    void DestoryAlteredStatusEffect(AddedAlteredStatus& record);

    FigureLook m_look;
    std::map<int, AddedAlteredStatus> m_d_altered_status_effects;
    AssetRef<SoImposterData> m_imposter_data;
    Ref<Node> m_go_shadow;
    Vec3 m_orgin_scale = Vec3::All(1);
    float m_head_height = 0;
    Tween m_dissolving;
    bool m_b_disappeared = false;
};
