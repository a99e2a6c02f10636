/*
 * Plays the steps of a running battle, from the start of a round to the clearing away of the
 * fallen, and keeps bars, portraits and status effects in line with the engine. A step usually
 * starts a routine that waits, shows its part and calls OnMotionEnd, which lets the battle manager
 * move on; a cast is handed to the skill motion manager instead. The OnUpdate calls change the
 * view at once and end no step. Ticks and the damage of a turn's end reach those same calls
 * through ShowAftermath. Skill updates also queue owners, whose portraits the next OnBegin draws
 * again.
 */
#include "battle/view/handles/presenter_motion_handle_base.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/fight/char_card.h"
#include "battle/view/fight/opponents.h"
#include "battle/view/fight/portrait_row.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "core/effects/effect_mgr.h"
#include "data/local_game_data.h"
#include "state/game_states.h"
#include "state/present.h"

REGISTER_COMPONENT(PresenterMotionHandleBase);

namespace {

constexpr float TURN_CUE_SECONDS = 1;
constexpr float TICK_EFFECT_SECONDS = 1;
// How long the ticks of a turn are left to be read.
constexpr float TICK_SECONDS = 0.4f;
constexpr float STATUS_EFFECT_SECONDS = 3;
// CoClearAway waits this long before it destroys the figures; a shorter time would take them away
// while they still dissolve.
constexpr float DISSOLVING_SECONDS = 1.2f;

// The pointer hangs from the figure's node at head height, so it moves along with the figure.
void ShowTurn(const MChar& view) {
    PlayEffectOn(BattleEffect::TURN_START, view, TURN_CUE_SECONDS);
    Kiln::EffectMgr::inst()->PlayEffect(BattleEffect::TURN_POINTER, {0, view.HeadHeight(), 0}, TURN_CUE_SECONDS, false,
                                        &view.GetNode());
}

// The status whose look a tick borrows.
AlteredStatusType StatusOfTick(DAMAGE_TYPE type) {
    // The names of the two enums don't always match, as with SHOCK and ELECTRIC_SHOCK, so each
    // pair is written out. A new kind of tick without a case here falls to NONE.
    switch (type) {
        case DAMAGE_TYPE::HEAL: return AlteredStatusType::HEAL;
        case DAMAGE_TYPE::BLEEDING: return AlteredStatusType::BLEEDING;
        case DAMAGE_TYPE::BURN: return AlteredStatusType::BURN;
        case DAMAGE_TYPE::POISON: return AlteredStatusType::POISON;
        case DAMAGE_TYPE::SHOCK: return AlteredStatusType::ELECTRIC_SHOCK;
        case DAMAGE_TYPE::DEATH_HEAL: return AlteredStatusType::DEATH_HEAL;
        case DAMAGE_TYPE::EX_BURN: return AlteredStatusType::BURN_EX;
        case DAMAGE_TYPE::INFECTION: return AlteredStatusType::INFECTION;
        default: return AlteredStatusType::NONE;
    }
}

// A tick whose status has no data still shows its number, but without effect or sound.
void ShowTick(const MDamageDesc& tick, const MChar& view) {
    if (const auto* status = Tables().GetAlteredStatusData(StatusOfTick(tick.m_type))) {
        if (Node* effect = PlayEffectAt(status->hit_eff_prf_name, view, TICK_EFFECT_SECONDS)) {
            effect->SetLocalRotation(view.GetNode().LocalRotation());
        }
        if (MSkillMgr::inst()->m_b_enable_altered_status_sound) PlaySoundAt(status->hit_snd_name, view);
    }
    DamageTextMgr::inst()->ShowDotDamageText(tick, &view.GetNode());
}

// With NONE all lasting effects are rebuilt. With a given type the one-time effect plays whether
// the status has come or gone; then the engine decides: a status still held is added, and one no
// longer held leads to a full rebuild.
void SetAlteredStatusEffToMChar(const BeChar& bchar, AlteredStatusType type) {
    MChar* view = ViewOf(&bchar);
    if (!view || view->isDisappeared()) return;
    if (type == AlteredStatusType::NONE) return view->RefreshAllAlteredStatusEffects();
    const auto* status = Tables().GetAlteredStatusData(type);
    if (!status) return;
    PlayEffectOn(status->eff_once_prf_name, *view, STATUS_EFFECT_SECONDS);
    if (bchar.ExistsAlteredStatus(type)) {
        view->AddAlteredStatusEffects(*status);
    } else {
        view->RefreshAllAlteredStatusEffects();
    }
}

// By the start of a turn all is told, but not every status that ends or begins has a motion that tells of it.
void ShowHeldStatuses() {
    for (const BeChar* bchar : Caster().m_l_token_chars()) {
        MChar* view = ViewOf(bchar);
        if (view && !view->isDisappeared()) view->ShowHeldStatuses();
    }
}

}  // namespace

// Each step has to come here once. Without the call an automatic battle would stand still, and a
// second call would ask for a step too many.
void PresenterMotionHandleBase::OnMotionEnd() {
    if (BattleMgr::inst()->m_b_is_auto_next_turn) BattleMgr::inst()->StepOver();
}

// The steps. The engine's lists end with the call, so each routine has its own copies.

void PresenterMotionHandleBase::OnRoundStart() {
    Start(*this, CoRoundStart());
}

Routine PresenterMotionHandleBase::CoRoundStart() {
    Fight().UpdateRound(Caster().m_n_current_round(), true);
    // The wait puts the end of the step outside the engine's own call to OnRoundStart.
    co_await Wait::EndOfFrame();
    OnMotionEnd();
}

void PresenterMotionHandleBase::OnBegin(int inst_id) {
    Start(*this, CoOnBegin(inst_id));
}

Routine PresenterMotionHandleBase::CoOnBegin(int inst_id) {
    co_await Wait::Seconds(m_f_on_begin_start_delay);
    ShowHeldStatuses();
    Fight().portraits->ToggleTurnOrder(Caster().GetBeCharInBattle(inst_id));
    if (const MChar* view = MCharMgr::inst()->GetMCharacter(inst_id); view && view->GetNode().IsActive()) {
        ShowTurn(*view);
    }
    // The list is emptied before the loop, so an owner queued from now on waits for the next turn.
    // An owner queued twice is merely drawn twice.
    for (const int owner : std::exchange(m_l_reserve_active_need_update, {})) {
        for (const auto& skill : Caster().m_l_ally_active_skills()) {
            if (skill->m_n_inst_id == owner) Fight().portraits->UpdateActiveSkill(*skill);
        }
    }
    co_await Wait::Seconds(m_f_on_begin_end_delay);
    OnMotionEnd();
}

void PresenterMotionHandleBase::OnDotMotion(std::span<const MDamageDesc> ticks, std::span<const int> changed_inst_ids) {
    // Without ticks the step ends at once, so no frame or reading time is spent on it.
    if (ticks.empty()) return OnMotionEnd();
    Start(*this, CoDotMotion({ticks.begin(), ticks.end()}, {changed_inst_ids.begin(), changed_inst_ids.end()}));
}

Routine PresenterMotionHandleBase::CoDotMotion(std::vector<MDamageDesc> ticks, std::vector<int> changed_inst_ids) {
    co_await Wait::EndOfFrame();
    std::vector<int> only_ticked;
    for (const MDamageDesc& tick : ticks) {
        const int target = tick.m_dst_inst_id;
        const MChar* view = ViewInBattle(target);
        if (!view) continue;
        ShowTick(tick, *view);
        ShowAftermath(tick);
        // Collects each target once and leaves out those that get the fuller update below. With
        // ticks on 3, 3 and 5 and a change on 5, just 3 is collected.
        if (!std::ranges::count(only_ticked, target) && !std::ranges::count(changed_inst_ids, target)) {
            only_ticked.push_back(target);
        }
    }
    co_await Wait::Seconds(TICK_SECONDS);
    for (const int inst_id : only_ticked) {
        // Characters are looked up again by id after the wait, since one may have left the battle
        // in the meantime.
        const BeChar* bchar = Caster().GetBeCharInBattle(inst_id);
        if (bchar) Fight().UpdateAlteredStatusWidgets(*bchar);
    }
    for (const int inst_id : changed_inst_ids) {
        if (BeChar* bchar = Caster().GetBeCharInBattle(inst_id)) OnUpdateAlteredStatusEffect(*bchar, {});
    }
    OnMotionEnd();
}

// The one who is hit and the one whose status changes have separate ids and may differ, so each is
// looked up alone. Passing false means that a blow never makes a new HP bar.
void PresenterMotionHandleBase::ShowAftermath(const MDamageDesc& damage) {
    if (BeChar* target = Caster().GetBeCharInBattle(damage.m_dst_inst_id)) {
        OnUpdateHp(*target, false);
        OnUpdateHpShield(*target);
    }
    const auto& change = damage.m_alteredstatus;
    if (BeChar* changed = change ? Caster().GetBeCharInBattle(change->m_dst_inst_id) : nullptr) {
        OnUpdateAlteredStatusEffect(*changed, change->m_type);
    }
}

void PresenterMotionHandleBase::OnSkill(MSkillDesc& desc) {
    Start(*this, CoSkill(&desc));
}

// The parameter holds on to the cast, because the routine still needs it after the engine's call
// has returned.
Routine PresenterMotionHandleBase::CoSkill(BattleEngine::Kept<MSkillDesc> desc) {
    co_await Wait::EndOfFrame();
    if (IsActiveFamily(desc->m_skill_type)) {
        Fight().card->ToggleForActive(false);
        // The boss panel follows the enemy's casts, so an ally's cast leaves the next skill and
        // the warning as they are.
        if (Caster().IsRaid() && !IsAlly(*desc->m_src)) {
            Fight().boss_info->UpdateNextSkill();
            Fight().boss_info->HideWarning();
        }
    }
    // OnMotionEnd isn't called here, as that would begin the next step while the cast is still
    // playing.
    MSkillMgr::inst()->Perform(*desc);
}

void PresenterMotionHandleBase::OnFailCastActiveSkill(BeASkillBase& skill) {
    // Takes off the mark that OnUpdateReserveActive put on the caster's tile.
    if (!skill.m_src->isCompletelyDead()) TileOf(*skill.m_src)->ToggleActiveReserveEffect(false);
    OnMotionEnd();
}

void PresenterMotionHandleBase::OnTurnEnd(int, std::span<const MDamageDesc> damages) {
    // The turn and the cooldowns are brought up to date before the early return, so a turn's end
    // without damage shows them too.
    Fight().UpdateTurn();
    Fight().portraits->UpdateSkillCoolTime();
    if (damages.empty()) return OnMotionEnd();
    Start(*this, CoTurnEnd({damages.begin(), damages.end()}));
}

Routine PresenterMotionHandleBase::CoTurnEnd(std::vector<MDamageDesc> damages) {
    co_await Wait::EndOfFrame();
    for (const MDamageDesc& damage : damages) {
        if (const MChar* view = ViewInBattle(damage.m_dst_inst_id)) {
            DamageTextMgr::inst()->ShowBattleDamageText(damage, &view->GetNode());
        }
        ShowAftermath(damage);
    }
    OnMotionEnd();
}

// The fallen.

void PresenterMotionHandleBase::OnDisAppear(std::span<BeChar* const> chars) {
    std::vector<Fallen> fallen;
    for (const BeChar* bchar : chars) {
        // Side, boss flag and view are noted while the engine's pointers are valid; a later search
        // by id may find nobody.
        fallen.push_back({bchar->instanceId, IsAlly(*bchar), IsRaidBoss(*bchar), ViewOf(bchar)});
    }
    Start(*this, CoDisAppear(std::move(fallen)));
}

Routine PresenterMotionHandleBase::CoDisAppear(std::vector<Fallen> fallen) {
    co_await Wait::EndOfFrame();
    if (std::ranges::any_of(fallen, &Fallen::is_ally)) Fight().UpdateActiveStates(false, true);
    // A handle with its own CoFall replaces just the fall. The closing delay and OnMotionEnd stay
    // here, so an override must not end the step itself.
    co_await CoFall(std::move(fallen));
    co_await Wait::Seconds(m_f_disappear_motion_end_delay);
    OnMotionEnd();
}

Routine PresenterMotionHandleBase::CoFall(std::vector<Fallen> fallen) {
    // Who fell to a blow has begun to dissolve at that blow.
    const auto still_stands = [](const Fallen& one) { return one.view && !one.view->isDisappeared(); };
    // The camera shakes if at least one of them hasn't begun to disappear; otherwise the death has
    // already been shown.
    if (std::ranges::any_of(fallen, still_stands)) ShakeForDeath();
    co_await CoClearAway(fallen);
    if (!std::ranges::all_of(fallen, &Fallen::is_ally)) Fight().ResetAllAutoThumb(false);
    GameStates::Get().m_b_disappear_complete = true;
}

Routine PresenterMotionHandleBase::CoClearAway(std::vector<Fallen> fallen) {
    // All are dismissed before the one shared wait, so three fallen take 1.2 seconds together and
    // not 3.6. Destroying them comes after it.
    std::ranges::for_each(fallen, Dismiss);
    co_await Wait::EndOfFrame();
    co_await Wait::Seconds(DISSOLVING_SECONDS);
    if (std::ranges::any_of(fallen, &Fallen::is_ally)) Fight().ResetAllAutoThumb(true);
    for (const Fallen& one : fallen) {
        // A raid boss keeps its view here, even when it has been dismissed.
        if (one.view && !one.is_boss) MCharMgr::inst()->DestroyCharacter(one.view);
    }
}

// View, character and bar are handled independently, so a figure and its bar still go when the
// engine no longer knows the character.
void PresenterMotionHandleBase::Dismiss(const Fallen& fallen) {
    const BeChar* bchar = Caster().GetBeCharAnySide(fallen.inst_id);
    if (fallen.view) fallen.view->DisappearMotion(bchar);
    if (bchar) Fight().OnDeathChar(*bchar);
    if (StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(fallen.inst_id)) bar->Close();
}

void PresenterMotionHandleBase::ShakeForDeath() const {
    MMapMgr::inst()->CommonCameraShake(Vec3::All(m_f_death_cam_shake_endvalue), m_f_death_cam_shake_duration);
}

// The notifications.

void PresenterMotionHandleBase::OnUpdateAlteredStatusEffect(BeChar& bchar, AlteredStatusType type) {
    const MSkillMgr& skills = *MSkillMgr::inst();
    // During the motion of a skill that isn't ACTIVE, widgets and stats follow at once. At other
    // times this call leaves them alone.
    if (skills.m_b_skill_motion_playing && skills.m_last_played_skill_type != BE_SKILL_TYPE::ACTIVE) {
        Fight().UpdateAlteredStatusWidgets(bchar);
        Fight().UpdateStats(bchar);
    }
    // An added shield changes the bar's shield part. NONE stands for a full refresh, so it
    // includes the shield as well.
    if (type == AlteredStatusType::SHIELD_ADD_HP || type == AlteredStatusType::NONE) OnUpdateHpShield(bchar);
    SetAlteredStatusEffToMChar(bchar, type);
}

void PresenterMotionHandleBase::OnUpdateHp(BeChar& bchar, bool make_new_bar) {
    BattleMgr& battle = *BattleMgr::inst();
    if (StagebattleHpWdgt* bar = battle.GetHpWidget(bchar.instanceId)) {
        bchar.isCompletelyDead() ? bar->Close() : bar->UpdateHp();
    } else if (const MChar* view = ViewOf(&bchar); view && make_new_bar && !IsRaidBoss(bchar)) {
        // The new bar is registered hidden, so it has to be shown here. The next line relies on
        // the registration having made it findable by id.
        RegistCharHpBar(bchar, *view);
        battle.GetHpWidget(bchar.instanceId)->SetVisible(true);
    }
    Fight().UpdateStats(bchar);
    if (!IsRaidBoss(bchar)) return;
    // The cast comes before the division, so 350 of 1000 HP gives 0.35 and not 0. A dead boss
    // counts as 0 whatever HP is noted.
    const float share = bchar.isDead() ? 0 : static_cast<float>(bchar.m_stat_cur_HP) / bchar.m_stat_max_HP;
    Fight().boss_info->UpdateHp(bchar, share);
}

void PresenterMotionHandleBase::OnUpdateHpShield(BeChar& bchar) {
    const StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(bchar.instanceId);
    if (bar && !bchar.isCompletelyDead()) bar->UpdateHpShield();
}

void PresenterMotionHandleBase::OnUpdateMana(bool) {
    Fight().UpdateManaGuageWithMotion();
    if (Caster().IsRaid()) Fight().boss_info->UpdateNextSkill();
}

void PresenterMotionHandleBase::OnUpdateActiveThumbs(bool is_ally) {
    if (BattleMgr::inst()->m_b_is_auto_battle) Fight().UpdateActiveStates(true, is_ally);
}

void PresenterMotionHandleBase::OnUpdateSkillCoolTime(BeASkillBase& skill) {
    if (BattleMgr::inst()->m_b_is_auto_battle) {
        Fight().UpdateActiveStates(false, true);
    } else if (skill.m_own_side == BE_CHAR_SIDE::ALLY) {
        Fight().portraits->UpdateActiveSkill(skill);
        m_l_reserve_active_need_update.push_back(skill.m_n_inst_id);
    }
}

// A reservation takes the same path as a cooldown change, then marks the caster's tile.
void PresenterMotionHandleBase::OnUpdateReserveActive(BeASkillBase& skill, bool) {
    OnUpdateSkillCoolTime(skill);
    TileOf(*skill.m_src)->ToggleActiveReserveEffect(true);
}
