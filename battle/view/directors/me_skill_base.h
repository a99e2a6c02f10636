// What all skill directors share.
#pragma once

#include <optional>
#include <vector>

#include "battle/view/figure/anim_type.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "data/tables/character_tables.h"
#include "platform/routine/routine.h"
#include "platform/scene/component.h"

// Plays one cast at a time, and serves every battle. It frames the cast: it marks the tiles, has the director's
// CoPerform play, puts everybody back as they stood and hands the step back. A director's CoPerform is a list of the
// steps below. All that the cast did has happened before it begins, so bars and texts must change only where a step
// says so.
class MeSkillBase : public Component {
public:
    COMPONENT(MeSkillBase, Component);

    // A cast whose caster has no view is over at once.
    void Perform(MSkillDesc& desc);
    // Ends all that it is doing, and hands nothing back.
    virtual void Close();
    // Tells engine, screen and manager that a cast's motion is over.
    static void HandBack(const MSkillDesc& desc);

protected:
    virtual Routine CoPerform() { co_await Wait::NextFrame(); }

    // The cast.
    const MSkillDesc& Cast() const { return *m_skill_desc; }
    BeChar& Source() const { return *m_skill_desc->m_src; }
    bool IsMelee() const;
    // The caster's motion for this cast, or for a type; a blank one when it has none.
    const GameData::MotionInfo& GetMotionInfo() const;
    const GameData::MotionInfo& MotionOfType(BE_SKILL_TYPE type) const;
    // Whom the cast is aimed at, or null, which is logged. In a raid that is a hit cell, unless a real one is needed.
    const BeChar* GetMainVictimBChar(bool needs_real_char = false) const;
    // Those in battle whom it hits, once for each hit.
    std::vector<Ref<MChar>> Victims() const;

    // The steps before an attack.
    // Darkens the map, and gives the effect that gathers around the caster.
    Ref<Node> OpenActive() const;
    Routine CoBeforeAttack();
    Routine CoActiveCutinMotion() const;
    // Tints those who have no part in the cast and hides their bars; and undoes that.
    void ChangeOtherMchars();
    void ResetOtherMChars();
    Routine CoPlayDashMotion();
    bool HasDashed() const { return m_dash_origin.has_value(); }

    // The attack: its animation, with effects, projectiles and hits, up to a frame of it or its end.
    Routine CoAttack(ANIM_TYPE animation, int last_frame);
    // The animation if the caster has it, else the normal attack's.
    ANIM_TYPE OrNormalAttack(ANIM_TYPE animation) const;
    void SetWeaponEffect(const GameData::MotionInfo& motion) const;
    // One blow on one target. Only the last tells what it did.
    void CommonHitMotion(const MDamageDesc& hit, std::string_view hit_effect, bool is_last);
    // Damage that comes without a blow; and the same as an addition to one.
    static void CommonDamageDescMotion(const MDamageDesc& damage);
    static void ShowAddedDamage(MDamageDesc damage);

    // The steps after it.
    // Shows the notes of statuses that were given or taken: one; all of the cast or of a part of it at once; and on
    // each character one after another.
    static void CommonAlteredStatusDescMotion(const MAlteredStatusDesc& note);
    static void ShowNotesAtOnce(const MSkillDesc& desc);
    Routine CoCommonAlteredStatusDescMotion(const MSkillDesc& desc);
    Routine ReverseDashMotion() const;
    // The statuses that it gave, what followed on the attack, and the mana.
    Routine CoTellOutcome();
    void UpdateMana() const;
    void UpdateManaAndThumbs() const;

    // Until the camera work is held or over; and until it is over.
    static Routine CoCameraYields();
    static Routine CoCameraStops();

    Ref<MChar> m_src_mchar;

private:
    // The descriptor belongs to the caster's pool, which may be freed before the director is.
    void OnDisable() override { m_skill_desc = nullptr; }

    static Routine CoAlteredStatusDescMotionWithDelay(MAlteredStatusDesc note, float delay);
    Routine CoStartPerform();
    void OnComplete();
    void SetAoeTargetEffects();
    bool MarkArea(int aoe_key, NPoint center, MMapMgr::StageTileEffectState state);
    void RemoveAoeTargetEffects();
    const BeChar* FindMainVictim() const;
    void LogNoVictim(std::string_view more) const;

    Routine CommonDamageMotion(ANIM_TYPE animation);
    void PlayCasterEffects(const GameData::MotionInfo& motion) const;
    void PlayEffectAtDummy(std::string_view name, GameData::CharDummyType dummy) const;
    Routine CoMakeDstEffect(ANIM_TYPE animation, const GameData::MotionInfo& motion) const;
    Routine CoLaunchProjectile(ANIM_TYPE animation, const GameData::MotionInfo& motion) const;
    void React(BeChar& target, MChar& view, const MDamageDesc& hit, bool is_last);

    BattleEngine::Kept<MSkillDesc> m_skill_desc;
    std::vector<Ref<Tile>> m_l_target_tile;
    std::vector<Ref<MChar>> m_other_mchar;
    // Where the caster stood before its dash.
    std::optional<Vec3> m_dash_origin;
    // The game time at which the last target has recovered from its blow.
    double m_f_last_hit_time = 0;
};
