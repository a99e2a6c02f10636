/*
 * Plays casts that bring no attack animation, each as a CoPerform that the base class frames. The
 * bodies walk through the lists of the cast and turn them into blows, revivals, texts and notes,
 * with short waits between. The answer to a blow and the skill of a fallen one begin with damage;
 * the entry skill shows effects, notes and mana. Where a hit is to look different, a copy of it is
 * changed, as the cast itself is read-only.
 */
#include "battle/view/directors/reaction_directors.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/m_skill_mgr.h"

REGISTER_COMPONENT(Me_OnHit);
REGISTER_COMPONENT(Me_OnDeath);
REGISTER_COMPONENT(Me_PassiveCommon);

namespace {

// The pause after hits and after notes.
constexpr float BEAT_SECONDS = 0.3f;
constexpr float ON_DEATH_EFFECT_SECONDS = 1;
// One who is revived lies unseen for a while; then the recall shows, and then the figure.
constexpr float UNSEEN_SECONDS = 1.2f;
constexpr float RECALL_SECONDS = 0.5f;
constexpr float EFFECT_SECONDS = 2;
constexpr float BIRTH_SECONDS = 1;

// One who was struck down stands after all.
void KeepStanding(int inst_id) {
    // One who is no longer in battle is left alone. For the others the HP is reported even without
    // a view, and the cross-fade of 0 goes to idle without blending in the fall.
    BeChar* bchar = Caster().GetBeCharInBattle(inst_id);
    if (!bchar) return;
    Caster().Report().OnUpdateHp(*bchar, true);
    if (MChar* view = ViewOf(bchar)) view->AnimateCrossFade(ANIM_TYPE::idle, 0);
}

}  // namespace

// The first pause belongs to the blows and is skipped without them; the last one passes in any
// case, so even an empty cast takes 0.3 seconds.
Routine Me_OnHit::CoPerform() {
    if (!Cast().m_dmg_order.m_l_dmgs.empty()) {
        StrikeBack();
        co_await Wait::Seconds(BEAT_SECONDS);
    }
    std::ranges::for_each(Cast().m_l_extra_desc, ShowExtraValue);
    ShowNotesAtOnce(Cast());
    if (const auto& after = Cast().m_after_attack_desc) {
        std::ranges::for_each(after->m_dmg_order.m_l_dmgs, ShowAddedDamage);
        co_await CoCommonAlteredStatusDescMotion(*after);
    }
    UpdateManaAndThumbs();
    co_await Wait::Seconds(BEAT_SECONDS);
}

void Me_OnHit::StrikeBack() {
    using enum DAMAGE_TYPE;
    // One sound serves the whole answer: it goes to the first target with a view and is then used
    // up, so three targets still make one sound.
    bool is_sound_due = MSkillMgr::inst()->m_b_enable_hit_sound;
    for (MDamageDesc hit : Cast().m_dmg_order.m_l_dmgs) {
        // Reflected damage and both kinds of healing keep their type; the rest is shown as a
        // counter.
        if (hit.m_type != REFLECT && hit.m_type != HEAL && hit.m_type != DEATH_HEAL) hit.m_type = COUNTER;
        // Each hit counts as the last on its target, so each one tells what it did.
        CommonHitMotion(hit, HIT_EFFECT, true);
        const MChar* view = ViewInBattle(hit.m_dst_inst_id);
        // The view is checked first, so a target without one doesn't use up the sound.
        if (view && std::exchange(is_sound_due, false)) PlaySoundAt(HIT_SOUND, *view);
    }
}

Routine Me_OnDeath::CoPerform() {
    const MSkillDesc& cast = Cast();
    PlayEffectAt(BattleEffect::ON_DEATH, *m_src_mchar, ON_DEATH_EFFECT_SECONDS);
    for (MDamageDesc hit : cast.m_dmg_order.m_l_dmgs) {
        // Whatever its type in the cast, the damage of a fall is shown as normal, and without a
        // hit effect.
        hit.m_type = DAMAGE_TYPE::NORMAL;
        CommonHitMotion(hit, {}, true);
    }
    if (!cast.m_dmg_order.m_l_dmgs.empty()) co_await Wait::Seconds(BEAT_SECONDS);

    // Revivals are awaited in turn. Each takes 1.2 + 0.5 = 1.7 seconds, so two take at least 3.4.
    for (const BattleEngine::MReviveDesc& revival : cast.m_l_revive_desc) co_await CoRevive(revival.m_n_dst_inst_id);
    for (const MExtraDesc& extra : cast.m_l_extra_desc) {
        if (extra.m_type == BattleEngine::EXTRA_TYPE::HP) KeepStanding(extra.m_n_dst_inst_id);
    }
    if (!cast.m_l_altered_status.empty()) {
        co_await CoCommonAlteredStatusDescMotion(cast);
        for (const MAlteredStatusDesc& note : cast.m_l_altered_status) {
            // Comes after the notes, so the immortal one gets up when the status has been shown.
            if (note.m_type == AlteredStatusType::IMMORTAL) KeepStanding(note.m_dst_inst_id);
        }
        co_await Wait::Seconds(BEAT_SECONDS);
    }

    if (BattleMgr::inst()->m_b_is_auto_battle) {
        Fight().ResetAllAutoThumb(IsAlly(Source()));
    } else {
        Fight().UpdateActiveStates(false, true);
    }
}

Routine Me_OnDeath::CoRevive(int inst_id) {
    const Ref<MChar> view = ViewInBattle(inst_id);
    if (!view) co_return;
    view->GetNode().SetActive(false);
    co_await Wait::Seconds(UNSEEN_SECONDS);
    PlayEffectAt(BattleEffect::RECALL, *view, EFFECT_SECONDS);
    co_await Wait::Seconds(RECALL_SECONDS);
    view->ReviveMotion();
    KeepStanding(inst_id);
    Fight().UpdateActiveStates(false, true);
}

Routine Me_PassiveCommon::CoPerform() {
    const MSkillMgr& skills = *MSkillMgr::inst();
    // Looks the motion up by the type of this cast's skill.
    const GameData::MotionInfo& motion = MotionOfType(Cast().m_skill_type);
    co_await Wait::EndOfFrame();
    if (skills.m_b_enable_src_effect) PlayEffectOn(motion.src_eff_prf_name, *m_src_mchar, EFFECT_SECONDS);
    if (skills.m_b_enable_src_sound) PlaySoundAt(motion.src_snd_name, *m_src_mchar);
    SetWeaponEffect(motion);
    ShowNotesAtOnce(Cast());
    UpdateMana();
    // The effect is given two seconds but the cast ends after one, so the battle may move on under
    // it.
    co_await Wait::Seconds(BIRTH_SECONDS);
}
