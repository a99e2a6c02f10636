/*
 * Carries one cast from its description to the hand-back. Perform takes the description and finds
 * the caster's figure; CoStartPerform marks the tiles, awaits the CoPerform of the concrete
 * director and tidies up; OnComplete clears the marks and reports that the motion is over. The
 * description is held by pointer and must outlive this span, because the helpers for victims,
 * reach and motion read it. Close breaks a cast off without reporting.
 */
#include "battle/view/directors/me_skill_base.h"

#include <algorithm>

#include "base/log.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/fight/char_card.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/hooks.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "data/local_game_data.h"
#include "platform/loop/clock.h"
#include "state/game_states.h"
#include "state/present.h"

REGISTER_COMPONENT(MeSkillBase);

namespace {

using TileState = MMapMgr::StageTileEffectState;

// The middle of the front of either half, around which a cast over the whole field is marked.
constexpr NPoint ALLY_FRONT{4, 1};
constexpr NPoint ENEMY_FRONT{5, 1};

std::string ListOf(std::span<const BCharOpenParam> records) {
    std::string list;
    for (const BCharOpenParam& record : records) {
        list += Text::Fill("\n{0}, {1}, {2}", record.m_n_db_id, record.m_pos.ToString(), record.m_n_lv);
    }
    return list;
}

}  // namespace

void MeSkillBase::Perform(MSkillDesc& desc) {
    m_skill_desc = &desc;
    m_src_mchar = ViewOf(desc.m_src);
    // One director serves many casts, so a dash from the last one must be forgotten.
    m_dash_origin.reset();
    // Without a figure nothing can be played, but the hand-back must still happen, since it ends
    // the motion for the battle.
    if (!m_src_mchar) return OnComplete();
    Start(*this, CoStartPerform());
}

Routine MeSkillBase::CoStartPerform() {
    const bool is_active = IsActiveFamily(Cast().m_skill_type);
    if (is_active) TileOf(Source())->ToggleActiveReserveEffect(false);
    m_src_mchar->DestroyAllAlteredStatusEffects();
    SetAoeTargetEffects();
    co_await CoPerform();
    if (is_active) Fight().AfterActiveAutoThumbMotion(IsAlly(Source()), Source().instanceId);

    m_src_mchar->RotationMCharByDirection(Source().m_dir, false);
    // The status effects were destroyed before the motion, so a caster that still has a status
    // needs them reported anew.
    if (!Source().m_l_altered_status.empty()) Caster().Report().OnUpdateAlteredStatusEffect(Source(), {});
    if (const float delay = MSkillMgr::inst()->m_f_skill_end_delay; delay > 0) co_await Wait::Seconds(delay);
    // React sets this time when a victim flinches strongly. If it has already passed, the wait
    // ends at once.
    co_await Wait::Until([this] { return Clock::GameTime() >= m_f_last_hit_time; });
    OnComplete();
}

void MeSkillBase::OnComplete() {
    for (const MDamageDesc& hit : Cast().m_dmg_order.m_l_dmgs) {
        const BeChar* victim = Caster().GetBeCharInBattle(hit.m_dst_inst_id);
        if (MChar* view = ViewOf(victim)) view->RotationMCharByDirection(victim->m_dir, true);
    }
    RemoveAoeTargetEffects();
    if (m_src_mchar) m_src_mchar->AnimatePlay(ANIM_TYPE::idle);
    // The pointer is cleared before the hand-back. Were it cleared afterwards, a cast that began
    // during the hand-back would lose its description.
    HandBack(*std::exchange(m_skill_desc, nullptr));
}

void MeSkillBase::HandBack(const MSkillDesc& desc) {
    const bool is_active = IsActiveFamily(desc.m_skill_type);
    // The flag falls first, so that those told below already find the motion over.
    MSkillMgr::inst()->m_b_skill_motion_playing = false;
    Caster().EndMotion();
    if (is_active) Fight().card->ToggleForActive(true);
    BattleMgr::inst()->MotionEnd();
    BattleHooks::on_skill_motion_end();
}

void MeSkillBase::Close() {
    // The routines stop first, since they read the fields that are cleared next.
    StopRoutines(*this);
    m_skill_desc = nullptr;
    m_src_mchar = nullptr;
    m_l_target_tile.clear();
    m_other_mchar.clear();
}

// The tiles.

void MeSkillBase::SetAoeTargetEffects() {
    const MSkillDesc& cast = Cast();
    // The caster's tile heads the list, so MarkArea passes over it and it is reset with the rest.
    m_l_target_tile = {TileOf(Source())};
    m_l_target_tile.front()->EnableActiveReserveEffect(false);
    if (cast.m_n_enemy_aoe_key != 0) {
        const NPoint front = IsAlly(Source()) ? ENEMY_FRONT : ALLY_FRONT;
        // A cast over the whole field ignores its own center: from an ally it is marked around (5,
        // 1), from an enemy around (4, 1).
        const NPoint center = cast.m_b_is_global ? front : cast.m_enemy_aoe_center_point;
        // An area without cells ends the marking here, so the caster's tile does not get its
        // SOURCE state either.
        if (!MarkArea(cast.m_n_enemy_aoe_key, center, TileState::ENEMY)) return;
    }
    const NPoint ally_center = cast.m_ally_aoe_center_point;
    if (cast.m_n_ally_aoe_key != 0 && Caster().IsInBattleField(ally_center.X, ally_center.Y)) {
        if (!MarkArea(cast.m_n_ally_aoe_key, ally_center, TileState::ALLY)) return;
    }
    MMapMgr::inst()->UpdateTileState(TileState::SOURCE, Source().position());
}

bool MeSkillBase::MarkArea(int aoe_key, NPoint center, TileState state) {
    const BattleEngine::CellList points = Caster().GetAoeCoords(aoe_key, center, Source().m_dir);
    for (const NPoint point : points) {
        const Ref<Tile> tile = GridMgr::inst()->GetTile(point);
        // Skips cells without a tile and tiles already listed. Where the two areas overlap, the
        // enemy mark therefore stays, since it is made first.
        if (!tile || std::ranges::count(m_l_target_tile, tile)) continue;
        MMapMgr::inst()->UpdateTileState(state, point);
        tile->EnableActiveReserveEffect(false);
        m_l_target_tile.push_back(tile);
    }
    // Tells whether the area has cells, not whether a new tile was marked.
    return !points.empty();
}

void MeSkillBase::RemoveAoeTargetEffects() {
    // Takes the list away while resetting it, so a second call finds nothing to do.
    for (const Tile* tile : std::exchange(m_l_target_tile, {})) {
        MMapMgr::inst()->UpdateTileState(TileState::NONE, tile->m_point);
        tile->EnableActiveReserveEffect(true);
    }
}

// The cast.

bool MeSkillBase::IsMelee() const {
    const auto* character = Tables().GetCharAllyData(Source().m_n_db_id);
    const BE_SKILL_TYPE type = Cast().m_skill_type;
    // Whoever is not in the ally table, and a skill of any other family, counts as ranged.
    if (!character || (!IsActiveFamily(type) && !IsNormalFamily(type))) return false;
    const auto reach = IsActiveFamily(type) ? character->active_atk_type : character->normal_atk_type;
    return reach == GameData::SkillAtkType::MELEE;
}

const GameData::MotionInfo& MeSkillBase::GetMotionInfo() const {
    // This goes with Me_Normal, which plays the active animation under the same setting: the
    // frames and effects must come from the matching motion.
    const bool borrows_active =
        MSkillMgr::inst()->m_b_use_active_anim_in_normal && Source().m_char_type == BattleEngine::BE_CHAR_TYPE::NORMAL;
    return MotionOfType(borrows_active ? BE_SKILL_TYPE::ACTIVE : Cast().m_skill_type);
}

const GameData::MotionInfo& MeSkillBase::MotionOfType(BE_SKILL_TYPE type) const {
    // Stands in for a missing motion. It is static because callers keep the reference across
    // waits.
    static const GameData::MotionInfo BLANK;
    const auto* motions = MotionsOf(RecordOf(Source()));
    const auto* motion = motions ? motions->GetMotionInfo(type) : nullptr;
    return motion ? *motion : BLANK;
}

// One entry for each hit whose target is in battle, so a target hit twice appears twice.
std::vector<Ref<MChar>> MeSkillBase::Victims() const {
    std::vector<Ref<MChar>> views;
    for (const MDamageDesc& hit : Cast().m_dmg_order.m_l_dmgs) {
        if (const BeChar* victim = Caster().GetBeCharInBattle(hit.m_dst_inst_id)) views.push_back(ViewOf(victim));
    }
    return views;
}

const BeChar* MeSkillBase::GetMainVictimBChar(bool needs_real_char) const {
    // Outside a running battle a missing victim is expected, so nothing is logged.
    if (Caster().m_be_phase() != BE_PHASE::ING) return nullptr;
    if (needs_real_char && Caster().IsRaid() && IsAlly(Source())) return Caster().m_l_enemies().front();
    const BeChar* victim = FindMainVictim();
    if (!victim) LogNoVictim({});
    return victim;
}

const BeChar* MeSkillBase::FindMainVictim() const {
    const MSkillDesc& cast = Cast();
    // A normal attack looks no further, even if its last target is null. Other casts try the
    // listed targets, then for an active skill the opponent on the center of its area, and at last
    // the first hit whose target is still in battle.
    if (IsNormalFamily(cast.m_skill_type)) return Source().m_last_target;
    if (!cast.m_l_target_bchar.empty()) return cast.m_l_target_bchar.front();
    if (IsActiveFamily(cast.m_skill_type) && cast.m_n_enemy_aoe_key != 0) {
        for (const BeChar* opponent : Caster().GetOppositeSideCharList(Source().m_side, false, false)) {
            if (opponent->position() == cast.m_enemy_aoe_center_point) return opponent;
        }
    }
    for (const MDamageDesc& hit : cast.m_dmg_order.m_l_dmgs) {
        if (const BeChar* victim = Caster().GetBeCharInBattle(hit.m_dst_inst_id)) return victim;
    }
    return nullptr;
}

void MeSkillBase::LogNoVictim(std::string_view more) const {
    Log::Error(
        "Can't Find MainVictimBChar, [{0} {1} {2}{3}]\nAFTER_STATE : {4}, ROUND : {5}\nALLY PARAMS{6}\n"
        "ENEMY PARAMS{7}",
        Cast().m_skill_type, Cast().m_skill_db_id, Source().ToString(), more, GameStates::Get().m_state_after_battle,
        Caster().m_n_current_round(), ListOf(Caster().m_l_ally_param()), ListOf(Caster().m_l_enemies_param()));
}
