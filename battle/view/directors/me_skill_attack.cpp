// The attack itself: the caster's animation, what flies, and the blows that land on its hit frames.

#include "battle/view/battle_mgr.h"
#include "battle/view/directors/me_skill_base.h"
#include "battle/view/fight/battle_controls.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/wait_for_animation_frame.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/projectile_mgr.h"
#include "core/effects/effect_mgr.h"
#include "platform/loop/clock.h"

namespace {

using GameData::CharDummyType;
using GameData::MotionInfo;

constexpr float CASTER_EFFECT_SECONDS = 2;
constexpr float TARGET_EFFECT_SECONDS = 1;
constexpr float HIT_EFFECT_SECONDS = 3;

// Bars and texts tell what a hit did.
void TellDamage(BeChar& target, const MChar& view, const MDamageDesc& damage) {
    DamageTextMgr& texts = *DamageTextMgr::inst();
    // Health and shield are reported separately, as one hit may touch either or both.
    if (damage.m_n_total_dmg > 0) Caster().Report().OnUpdateHp(target, false);
    if (damage.m_n_absorb_dmg > 0) Caster().Report().OnUpdateHpShield(target);
    texts.ShowBattleDamageText(damage, &view.GetNode());
    // A nonzero `m_org_dst_inst_id` names another fighter, so the spread text goes over that one
    // and the damage text over the one who was hit.
    if (const MChar* spared = damage.m_org_dst_inst_id != 0 ? ViewInBattle(damage.m_org_dst_inst_id) : nullptr) {
        texts.ShowAlteredStatusText(AlteredStatusType::DMG_SPREAD, &spared->GetNode());
    }
}

// How a death looks on the last blow. One whose death skill is still to come only flinches and
// stays in view, a raid's boss is left standing here, and the others disappear.
void Fell(BeChar& target, MChar& view) {
    if (target.m_phase == BattleEngine::BE_CHAR_PHASE::ON_DEATH_SKILL) {
        view.AnimatePlay(ANIM_TYPE::hit_strong);
    } else if (!IsRaidBoss(target)) {
        view.DisappearMotion(&target);
    }
    Caster().Report().OnUpdateHp(target, false);
    // One cast can fell several targets, so the flag keeps the closing motion from starting again
    // while it plays.
    if (BattleMgr::inst()->IsLastEnemy(target.instanceId) && !MSkillMgr::inst()->m_b_last_target_motion_is_playing) {
        Fight().controls->m_b_enable_back_btn = false;
        view.LastTargetDeathMotion();
    }
}

// With the scale of a mirrored figure it is mirrored too.
void PlayHitEffect(std::string_view name, const MChar& view) {
    const Ref<Node> effect =
        Kiln::EffectMgr::inst()->PlayEffect(name, view.GetDummyTf(CharDummyType::BODY).WorldPosition(),
                                            HIT_EFFECT_SECONDS, false, nullptr, {}, Rotation::FromAngles({0, 90, 0}));
    if (effect) effect->SetLocalScale(view.GetNode().LocalScale());
}

}  // namespace

ANIM_TYPE MeSkillBase::OrNormalAttack(ANIM_TYPE animation) const {
    return m_src_mchar->HasAnimationClip(animation) ? animation : ANIM_TYPE::normalattack;
}

// The blows come first, then the rest of the clip up to `last_frame`. Without victims the blows
// are skipped, and so is the start of the animation, which CommonDamageMotion makes.
Routine MeSkillBase::CoAttack(ANIM_TYPE animation, int last_frame) {
    if (!Victims().empty()) co_await CommonDamageMotion(animation);
    co_await WaitForAnimationFrame(m_src_mchar, animation, last_frame);
}

Routine MeSkillBase::CommonDamageMotion(ANIM_TYPE animation) {
    MSkillMgr& skills = *MSkillMgr::inst();
    const MotionInfo& motion = GetMotionInfo();
    // With `true`, an ally's cast in a raid takes the first enemy without searching for a victim.
    const BeChar* victim = GetMainVictimBChar(true);
    if (!victim) co_return;
    const Ref<MChar> victim_view = ViewOf(victim);
    // Leaves before the animation or any effect starts; CoAttack then goes on to its own wait.
    if (!victim_view) co_return LogNoVictim(" VICTIM : " + victim->ToString());

    m_src_mchar->AnimateCrossFade(animation, 0);
    if (skills.m_b_enable_skill_voice_sound) PlayVoice(motion.src_snd_skill_voice_name);
    if (skills.m_b_enable_dst_effect) Start(*this, CoMakeDstEffect(animation, motion));
    PlayCasterEffects(motion);
    if (!motion.l_launch_prj_decision_time.empty()) Start(*this, CoLaunchProjectile(animation, motion));
    co_await Wait::EndOfFrame();

    const std::vector<int>& frames = motion.l_anim_decision_time;
    // Each listed frame is one blow, and each blow goes through all hits of the cast. With frames
    // 10, 20 and 35, the blows at 10 and 20 draw weak flinches, while the one at 35 is the last:
    // it brings the strong flinch or the death, and the damage texts.
    for (size_t blow = 0; blow < frames.size(); ++blow) {
        co_await WaitForAnimationFrame(m_src_mchar, animation, frames[blow]);
        // One who has dashed is held in view until the way back.
        if (blow == 0 && !HasDashed()) skills.UnHoldCameraWork();
        for (const MDamageDesc& hit : Cast().m_dmg_order.m_l_dmgs) {
            CommonHitMotion(hit, motion.hit_eff_prf_name, blow + 1 == frames.size());
        }
        // Played once for each blow, at the main victim, however many were hit.
        if (skills.m_b_enable_hit_sound) PlaySoundAt(motion.hit_snd_name, *victim_view);
    }
}

void MeSkillBase::PlayCasterEffects(const MotionInfo& motion) const {
    const MSkillMgr& skills = *MSkillMgr::inst();
    if (skills.m_b_enable_src_effect) PlayEffectAtDummy(motion.src_eff_prf_name, motion.src_eff_motion_slot);
    if (skills.m_b_enable_src_sound) PlaySoundAt(motion.src_snd_name, *m_src_mchar);
    if (skills.m_b_enable_add_effect) {
        PlayEffectAtDummy(motion.add_eff_prf_name, CharDummyType::ETC);
        PlaySoundAt(motion.add_snd_name, *m_src_mchar);
    }
    SetWeaponEffect(motion);
}

void MeSkillBase::SetWeaponEffect(const MotionInfo& motion) const {
    if (!MSkillMgr::inst()->m_b_enable_weapon_effect) return;
    PlayEffectAtDummy(motion.src_eff_weapon_right_prf_name, CharDummyType::WEAPON_RIGHT);
    PlayEffectAtDummy(motion.src_eff_weapon_left_prf_name, CharDummyType::WEAPON_LEFT);
}

void MeSkillBase::PlayEffectAtDummy(std::string_view name, CharDummyType dummy) const {
    Kiln::EffectMgr::inst()->PlayEffectUseFollow(name, {}, &m_src_mchar->GetDummyTf(dummy), CASTER_EFFECT_SECONDS,
                                                 &m_src_mchar->GetNode());
}

// This routine and the next run beside the attack, and may outlast the cast.
Routine MeSkillBase::CoMakeDstEffect(ANIM_TYPE animation, const MotionInfo& motion) const {
    // A motion without hit frames gets no target effect, whatever its `dst_delay_time`.
    if (motion.dst_eff_prf_name.empty() || motion.l_anim_decision_time.empty()) co_return;
    // Caster and victims are copied before the first wait: OnComplete lets go of the cast, and the
    // next Perform replaces `m_src_mchar`, while this may still be running.
    const std::vector<Ref<MChar>> victims = Victims();
    const Ref<MChar> caster = m_src_mchar;
    co_await Wait::EndOfFrame();
    co_await WaitForAnimationFrame(caster, animation, motion.dst_delay_time);
    for (const MChar* victim : victims) {
        if (!victim) continue;
        PlayEffectOn(motion.dst_eff_prf_name, *victim, TARGET_EFFECT_SECONDS);
        if (MSkillMgr::inst()->m_b_enable_dst_sound) PlaySoundAt(motion.dst_snd_name, *victim);
    }
}

Routine MeSkillBase::CoLaunchProjectile(ANIM_TYPE animation, const MotionInfo& motion) const {
    const Ref<MChar> caster = m_src_mchar;
    // Beyond this test the caster is in the animation whose clip gives the frame rate for the
    // flying time.
    if (!caster->GetAnimator() || !caster->GetAnimator()->IsIn(NameOf(animation))) co_return;
    const std::vector<Ref<MChar>> victims = Victims();
    // One flying time serves all launches of the motion.
    const float seconds = ProjectileMgr::GetProjectileFlyTime(motion, caster->GetAnimationClip(animation)->FrameRate());
    for (const int frame : motion.l_launch_prj_decision_time) {
        co_await WaitForAnimationFrame(caster, animation, frame);
        // Each launch frame sends one projectile to each victim, so two frames and three victims
        // make six. Both end points are read at that moment, so later launches follow figures that
        // have moved.
        for (const MChar* victim : victims) {
            // Tested again after each wait, since a figure may be missing from the list or gone by
            // now.
            if (!victim || !caster) continue;
            ProjectileMgr::inst()->LaunchProjectile(
                motion.prj_prf_name, {.source = caster->GetDummyTf(motion.prj_motion_slot).WorldPosition(),
                                      .destination = victim->GetDummyTf(CharDummyType::BODY).WorldPosition(),
                                      .duration = seconds,
                                      .motion_type = motion.prj_motion_type});
        }
    }
}

void MeSkillBase::CommonHitMotion(const MDamageDesc& hit, std::string_view hit_effect, bool is_last) {
    BeChar* target = Caster().GetBeCharInBattle(hit.m_dst_inst_id);
    MChar* view = ViewOf(target);
    if (!view) return;
    const MSkillMgr& skills = *MSkillMgr::inst();
    // A figure that has disappeared reacts no more, but the shake, the texts and the hit effect
    // below still come.
    if (!view->isDisappeared()) React(*target, *view, hit, is_last);
    if (hit.m_b_critical) {
        MMapMgr::inst()->CommonCameraShake(skills.m_f_damaged_camera_shake_power,
                                           skills.m_f_damaged_camera_shake_duration);
    }
    // The numbers belong to the whole hit, not to one blow, so they show once. The critical shake
    // and the hit effect repeat with each blow.
    if (is_last) TellDamage(*target, *view, hit);
    if (skills.m_b_enable_hit_effect) PlayHitEffect(hit_effect, *view);
}

void MeSkillBase::React(BeChar& target, MChar& view, const MDamageDesc& hit, bool is_last) {
    // Death is tested before the exceptions below, so a frozen target still falls. On earlier
    // blows a doomed target is treated like the others.
    if (is_last && hit.m_target_is_dead) return Fell(target, view);
    if (Cast().m_skill_type == BE_SKILL_TYPE::ON_HIT || target.isFreezing() || hit.m_n_total_dmg <= 0) return;
    if (!is_last) return view.AnimatePlay(ANIM_TYPE::hit_weak);
    // If the cross-fade returns 0.8 at game time 12, this becomes 12.8, and CoStartPerform does
    // not complete the cast before then.
    m_f_last_hit_time = Clock::GameTime() + view.AnimateCrossFade(ANIM_TYPE::hit_strong, 0);
}

// Shows a hit without a blow: bars and texts only, with no flinch, death or effect, and nothing
// for a figure that has disappeared.
void MeSkillBase::CommonDamageDescMotion(const MDamageDesc& damage) {
    BeChar* target = Caster().GetBeCharInBattle(damage.m_dst_inst_id);
    if (const MChar* view = ViewOf(target); view && !view->isDisappeared()) TellDamage(*target, *view, damage);
}

void MeSkillBase::ShowAddedDamage(MDamageDesc damage) {
    // Raises a lower type to ADD_DMG and keeps one that ranks higher. The parameter is a copy, so
    // the caller's record does not change.
    damage.m_type = std::max(damage.m_type, DAMAGE_TYPE::ADD_DMG);
    CommonDamageDescMotion(damage);
}
