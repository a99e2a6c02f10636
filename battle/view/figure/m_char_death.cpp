// How a view falls, and rises again.
#include "battle/engine/be_char.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "core/effects/effect_mgr.h"
#include "platform/loop/clock.h"
#include "platform/tween/tweens.h"
#include "state/global_app.h"

namespace {

constexpr std::string_view LAST_DEATH_EFFECT = "eff_sys_last_death";
constexpr float LAST_DEATH_SECONDS = 0.6f;
constexpr std::string_view DUST_EFFECT = "eff_sys_death_dust";
constexpr float DUST_SECONDS = 2;

// It runs on the time that it changes, and outlives the view.
Tween TweenTimeScale(float to, float seconds) {
    const auto change = [](float scale) { GlobalApp::inst()->ChangeTimeScale(scale); };
    return Tweens::Number(MSkillMgr::inst(), Clock::TimeScale, change, to, seconds);
}

}  // namespace

void MChar::LastTargetDeathMotion() {
    Kiln::EffectMgr::inst()->PlayEffect(LAST_DEATH_EFFECT, {}, LAST_DEATH_SECONDS, false, &GetNode());
    MSkillMgr& settings = *MSkillMgr::inst();
    // A second slow motion would take the slowed time for the usual one.
    if (std::exchange(settings.m_b_last_target_motion_is_playing, true)) return;

    TweenTimeScale(settings.m_f_last_target_motion_time_scale,
                   settings.m_f_last_target_motion_change_time_scale_duration);
    // The scale to return to is read at this call and not when the delay is over, so it is the
    // pace from before the slowing.
    TweenTimeScale(Clock::TimeScale(), settings.m_f_last_target_motion_change_time_scale_back_duration)
        .SetDelay(settings.m_f_last_target_motion_delay)
        .OnKilled(&settings, [&settings] { settings.m_b_last_target_motion_is_playing = false; });
}

void MChar::DisappearMotion(const BattleEngine::BeChar* my_bchar) {
    // The flag makes a second call do nothing and keeps ResetColor from tinting. ReviveMotion and
    // Close lower it again.
    if (std::exchange(m_b_disappeared, true)) return;
    // Statuses go before the material is reset, since removing one of them can make the figure
    // wear the material of another.
    DestroyAllAlteredStatusEffects();
    MaterialMgr::inst()->Reset(*this);
    if (prfData) prfData->ToggleInnerParticles(false);
    if (lastMovedTile) lastMovedTile->ToggleActiveReserveEffect(false);
    ReturnShadow();
    // A view whose character isn't given dissolves like an ordinary one.
    if (!my_bchar || my_bchar->m_char_type != BattleEngine::BE_CHAR_TYPE::RAID_BOSS) Dissolve();
}

void MChar::ReviveMotion() {
    m_b_disappeared = false;
    // A dissolving that is cut short doesn't reach EndDissolving, so the dead material is taken
    // off here. The test has to come before the kill, while the tween still tells that it was
    // running.
    if (m_dissolving) m_look.Wear(nullptr);
    m_dissolving.Kill();
    if (prfData) prfData->ToggleInnerParticles(true);
    // The node may have been switched off at the end of the dissolving, and is switched on before
    // it is told to play.
    GetNode().SetActive(true);
    AnimatePlay(ANIM_TYPE::idle);
}

// The tween is the view's and not the material's, so that the end of a tint doesn't stop it half way.
void MChar::Dissolve() {
    // Without a template there is nothing to dissolve, so the node just goes.
    if (!prfData) return GetNode().SetActive(false);
    AnimatePlay(ANIM_TYPE::dead);
    // The dust gets a place in the world and not the node, so it doesn't depend on the figure that
    // is about to be switched off.
    Kiln::EffectMgr::inst()->PlayEffect(DUST_EFFECT, GetNode().WorldPosition(), DUST_SECONDS);
    const AssetRef<Material> dead = MCharMgr::inst()->m_char_dead_material;
    if (!dead) return GetNode().SetActive(false);

    // A tint still under way would write its colour over that of the dead material.
    m_look.StopTweens();
    m_look.Wear(dead);
    m_look.SetColor(dead->color);
    const float first = dead->GetReal(Material::DISSOLVED_SHARE);
    const auto show = [this](float share) { m_look.SetDissolved(share); };
    // The first share is shown at once, so the figure doesn't stand with another share until the
    // tween's first step. From a share of 0.2, say, the tween then runs to 1.
    show(first);
    m_dissolving = Tweens::Number(
                       this, [first] { return first; }, show, 1, MSkillMgr::inst()->m_f_char_dead_duration)
                       .OnCompleted(this, &MChar::EndDissolving);
}

void MChar::EndDissolving() {
    // The node is hidden before it gets its own look back, or the whole figure could flash up
    // again.
    GetNode().SetActive(false);
    m_look.Wear(nullptr);
}
