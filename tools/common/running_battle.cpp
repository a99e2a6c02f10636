/*
 * Lets a tool drive a battle by hand: it opens one that takes no steps of its own, puts characters
 * in or takes them out, and casts their skills at once. The engine's character and the view's
 * figure are separate, joined by the instance id, so both are changed together. Requests are
 * checked first and turned down with a Refusal. OpenHeld comes before the rest, as the other calls
 * work on the battle that is open.
 */
#include "tools/common/running_battle.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "data/local_game_data.h"
#include "platform/loop/clock.h"
#include "state/present.h"
#include "tools/common/refusal.h"

using namespace BattleEngine;

namespace RunningBattle {
namespace {

constexpr const char* UNLOAD_FIRST = "UnloadAll 이후에 다시 눌러 주세요";

// A battle that isn't shown has no presenter, so its characters live in the engine alone.
void ShowFigure(BeChar& bchar) {
    PresenterMotionHandleBase* presenter = BattleMgr::inst()->curPresenterMotionHandle();
    if (!presenter) return;
    presenter->CreateMChar(bchar, false);
    if (StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(bchar.instanceId)) bar->SetVisible(true);
}

// The bar and the figure are looked up separately, and either may be missing, as in a battle that
// isn't shown.
void RemoveFigure(int inst_id) {
    if (StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(inst_id)) bar->Close();
    if (MChar* view = MCharMgr::inst()->GetMCharacter(inst_id)) {
        view->DisappearMotion(nullptr);
        MCharMgr::inst()->DestroyCharacter(view);
    }
}

void ShowBirthStatuses() {
    for (const auto& desc : Caster().Rule().TakeBirthAppearSkillDescs()) {
        for (const MAlteredStatusDesc& note : desc->m_l_altered_status) {
            BeChar* holder = Caster().GetBeCharInBattle(note.m_dst_inst_id);
            // A holder that is no longer in the battle is passed over.
            if (holder) Caster().Report().OnUpdateAlteredStatusEffect(*holder, note.m_type);
        }
    }
}

// In a turn by hand the enemy reserves skills, which nobody casts.
void DropReservations(BeRuleBase& rule) {
    // The flag on each skill and the two lists describe the same reservations, so they are cleared
    // together.
    for (BeASkillBase* skill : std::exchange(rule.m_l_reserve_active_skills, {})) skill->m_b_is_reserved = false;
    rule.m_l_reserve_active_ids_cur_turn.clear();
}

}  // namespace

BattleOpenParam NewParam() {
    BattleOpenParam param;
    param.game_data = &Tables();
    // The lists are empty but never null, since CheckRecord pushes into one of them.
    param.l_allies_param = Share<BCharOpenParam>({});
    param.l_enemies_param = Share<BCharOpenParam>({});
    param.randomSeed = Truncate(Clock::RealTime());
    return param;
}

// Either flag is enough to refuse, so a battle that is open but still loading also counts.
void CheckNoneOpen() {
    const BattleMgr& battle = *BattleMgr::inst();
    if (battle.m_b_is_opened || battle.m_b_is_load_complete) throw Refusal(UNLOAD_FIRST);
}

// Afterwards the battle stands in the ING phase and waits for its caller to move it.
void OpenHeld(const BattleOpenParam& param) {
    CheckNoneOpen();
    BattleMgr& battle = *BattleMgr::inst();
    battle.OpenBattle(param);
    // One that was unloaded while its map was loading is still on its way out.
    if (!battle.m_b_is_opened) throw Refusal(UNLOAD_FIRST);
    battle.m_b_is_auto_next_turn = false;
    // One that isn't shown has asked for its first step already.
    StopRoutines(battle);
    // Set by hand, because the step that would have begun the battle has been stopped.
    Caster().Rule().m_be_phase = BE_PHASE::ING;
    Caster().Rule().m_b_probes_result = false;
}

// True while a skill's motion plays or a character that has left the battle still has its figure
// on the screen.
bool IsBusy() {
    const auto is_dissolving = [](const BeChar* bchar) { return !bchar->m_b_is_in_battle && ViewOf(bchar); };
    return MSkillMgr::inst()->m_b_skill_motion_playing || std::ranges::any_of(Caster().m_l_allies(), is_dissolving) ||
           std::ranges::any_of(Caster().m_l_enemies(), is_dissolving);
}

void CheckPoint(NPoint point) {
    // A field 10 wide takes X from 0 to 9, hence the minus one in the message.
    if (Caster().IsInBattleField(point.X, point.Y)) return;
    throw Refusal(Text::Fill("생성 위치가 잘 못 되었습니다\n X: 0 ~ {0}, Y : 0 ~ {1}", Caster().gridWidth() - 1,
                             Caster().gridHeight() - 1));
}

void CheckCharacter(int char_id, int skin_id) {
    const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_id);
    if (!row) throw Refusal("Char ID가 존재 하지 않습니다");
    // Skin 0 is the usual look and has no row to be found.
    if (skin_id != 0 && !row->FindSkin(skin_id)) throw Refusal(Text::Fill("ID {0} has no SKIN {1}", char_id, skin_id));
}

// Checks the row, the point and then the record as the only member of a battle, so that a fault in
// it is found before the real battle is touched.
void CheckRecord(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE half) {
    CheckCharacter(record.m_n_db_id, record.m_n_applied_skin_id);
    CheckPoint(record.m_pos);
    BattleOpenParam alone = NewParam();
    (half == BE_CHAR_SIDE::ALLY ? alone.l_allies_param : alone.l_enemies_param)->push_back(record);
    CheckBattleOpenParam(alone);
    for (const BeChar* other : Caster().m_l_token_chars()) {
        // The character with the same id is left out, because Put is about to replace it and it
        // may keep its point.
        if (other->instanceId != inst_id && other->position() == record.m_pos) {
            throw Refusal(Text::Fill("inst {0} already stands at {1}", other->instanceId, record.m_pos.ToString()));
        }
    }
}

BeChar& PutUnseen(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE side) {
    if (BeChar* before = Caster().GetBeCharAnySide(inst_id)) Caster().RemoveChar(*before);
    BeChar& bchar = Caster().PlaceChar(inst_id, record, side);
    // Ally 0 keeps the phase it was placed with. The others are put at the end of theirs, as a
    // turn by hand steps only that ally.
    if (side != BE_CHAR_SIDE::ALLY || inst_id != 0) bchar.m_phase = BE_CHAR_PHASE::END;
    return bchar;
}

BeChar& Put(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE side) {
    // Must stay first: once the old figure is removed, a refusal would leave the battle half
    // changed.
    CheckRecord(inst_id, record, side);
    RemoveFigure(inst_id);
    BeChar& bchar = PutUnseen(inst_id, record, side);
    ShowFigure(bchar);
    ShowBirthStatuses();
    return bchar;
}

// An id that nobody has is no error; both halves then do nothing.
void Remove(int inst_id) {
    RemoveFigure(inst_id);
    if (BeChar* bchar = Caster().GetBeCharAnySide(inst_id)) Caster().RemoveChar(*bchar);
}

void EmitBirthSkills(BeChar& bchar) {
    bchar.EmitSKillBySkillType(BE_SKILL_TYPE::ON_BIRTH);
    ShowBirthStatuses();
}

void AttackNormally(BeChar& bchar) {
    bchar.m_last_target = Caster().Rule().FindMainTarget(bchar);
    // Without a target the skill isn't tried, and the refusal below covers both that and a skill
    // that gave no description.
    MSkillDesc* desc = bchar.m_last_target ? bchar.EmitSKillBySkillType(BE_SKILL_TYPE::NORMAL) : nullptr;
    if (!desc) throw Refusal("상대방이 아무도 없어서 스킬 발동 불가!!");
    Caster().ReportSkill(*desc);
}

// Null when the character has no active skill on its side's list, so callers must check it.
BeASkillBase* ActiveSkillOf(const BeChar& bchar) {
    return FindFirst(Caster().m_world.Actives(bchar.m_side), [&](const BeASkillBase& s) { return s.m_src == &bchar; });
}

void CastActive(BeASkillBase& skill, BeChar* target) {
    if (!skill.IsManaEnough()) throw Refusal("마나가 부족합니다");
    if (!target) throw Refusal("적군을 찾지 못했습니다");
    // The target is set before IsEmittable is asked, so that the answer holds for this target.
    skill.UpdateMainTargetChar(*target);
    if (!skill.IsEmittable()) throw Refusal("스킬을 사용 할 수 없습니다.");
    BeRuleBase& rule = Caster().Rule();
    // Older reservations are dropped first, so that the call below emits this skill alone.
    DropReservations(rule);
    rule.ReserveActiveSkill(skill.m_own_side, skill.m_n_inst_id);
    rule.EmitReservedActiveSkill();
    // Takes this cast's id off the turn's list again, as no turn's end may follow in a battle
    // driven by hand.
    rule.m_l_reserve_active_ids_cur_turn.clear();
}

}  // namespace RunningBattle
