// The course of a battle: its opening, the order of a step and of a turn, the rounds, and its end.
#include "battle/engine/be_rule_base.h"

#include <algorithm>
#include <utility>

#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

using enum BE_CHAR_PHASE;

// A round takes a few hundred steps. But one that revives without limit, and dies of a counter in each of its turns,
// gets its turn back every time, so that the round never ends.
constexpr int MAX_ROUND_STEPS = 100'000;

// How soon a character in this phase has to go on; 0 when it is in no turn.
int Urgency(BE_CHAR_PHASE phase) {
    // The fallen leave first, then answers to hits and deaths are cast, then the queue of active
    // skills goes on, and only then an ordinary turn. FindTurnInProgress takes the highest value
    // and never a 0.
    switch (phase) {
        case DISAPPEAR: return 5;
        case ON_HIT_SKILL:
        case ON_DEATH_SKILL: return 4;
        case ACTIVE_SKILL: return 3;
        case ACTIVE_SKILL_PROBE: return 2;
        case BEGIN:
        case END: return 0;
        default: return 1;
    }
}

// Counts empty slots as well, so that OpenChars and ApplyStartHp arrive at the same id for a
// record. Slot 0 gives the side's number plus 1.
int InstanceIdOf(BE_CHAR_SIDE side, size_t slot) {
    return NumberOf(side) + static_cast<int>(slot) + 1;
}

bool HasNotFallen(const BeChar& bchar) {
    return !bchar.isCompletelyDead();
}

// What decides a battle between players that has run out of rounds, in the order of its weight.
std::array<int64_t, 3> ScoreOf(const CharList& side) {
    int64_t first_attack = 0;
    int64_t hp = 0;
    for (const BeChar* bchar : side) {
        first_attack += bchar->m_stat_first_attack;
        hp += bchar->m_stat_cur_HP;
    }
    // Arrays compare element by element, so a later value matters only when the earlier ones are
    // equal: {500, 10, 1} beats {400, 9000, 5}.
    return {first_attack, hp, CountIf(side, HasNotFallen)};
}

}  // namespace

BeRuleBase::BeRuleBase(BattleCaster& caster) : m_battle_caster(caster), beWorld(caster.m_world) {}

void BeRuleBase::TokenOver() {
    switch (m_be_phase) {
        case BE_PHASE::START:
            m_be_phase = BE_PHASE::START_ROUND;
            Report().OnStartBattle();
            return CheckHideChars();
        // The phase must change before OnRound, which may force the end. Set afterwards, ING would
        // overwrite FINISH.
        case BE_PHASE::START_ROUND: m_be_phase = BE_PHASE::ING; return OnRound();
        case BE_PHASE::ING: return StepCharacters();
        case BE_PHASE::FINISH: m_be_phase = BE_PHASE::NONE; return Report().OnFinishBattle();
        case BE_PHASE::NONE: return;
    }
}

void BeRuleBase::StepCharacters() {
    BeChar* in_turn = FindTurnInProgress();
    // DISAPPEAR is the most urgent phase, so this catches it whenever a character in battle is in
    // it. The step ends here, and the result is probed only in the next one, after the dead have
    // left.
    if (in_turn && in_turn->m_phase == DISAPPEAR) {
        ProcessDisappearPhase();
        OnDisappeared();
        return CheckHideChars();
    }
    if (m_b_probes_result) ProbeResult();
    // Skipped once the probe has decided the battle. The step after the 100,000th counted one of a
    // round forces the end.
    if (m_be_phase == BE_PHASE::ING && ++m_round_steps > MAX_ROUND_STEPS) ForceGameEnd(ResultAtRoundLimit());
    // The phase is tested again because both lines above may have finished the battle. Nobody acts
    // then, and the next step reports the end.
    BeChar* next = m_be_phase != BE_PHASE::ING ? nullptr : in_turn ? in_turn : PickupTokenChar();
    if (!next) return Report().OnSkip();
    PhaseOver(*next);
}

// A turn runs from top to bottom. Damage interrupts it by putting its victim into one of the last three phases.
void BeRuleBase::PhaseOver(BeChar& bChar) {
    switch (bChar.m_phase) {
        case BEGIN: return BeginTurn(bChar);
        case DOT_APPLY: return ApplyDots(bChar);
        case NORMAL_ATTACK: return AttackNormally(bChar);
        case TURN_END: return OnTurnEnd(bChar);
        case ACTIVE_SKILL_PROBE: return ProbeActiveSkills(bChar);
        // The phase is set before the cast here and in the cases below. A cast can put this same
        // character into another phase, and setting it afterwards would erase that.
        case ACTIVE_SKILL: bChar.m_phase = ACTIVE_SKILL_PROBE; return EmitReservedActiveSkill();
        case END: return Report().OnSkip();

        case ON_HIT_SKILL: bChar.m_phase = bChar.m_prev_phase; return ReportCast(bChar.EmitOnHitSkill());
        case ON_DEATH_SKILL: bChar.m_phase = DISAPPEAR; return ReportCast(bChar.EmitOnDeathSkill());
        case DISAPPEAR:
            bChar.m_phase = END;
            bChar.DeathBChar();
            // The dead character may have been the last of its side with a skill ready.
            return CheckActiveSkillCoolTime(bChar.m_side);
    }
}

void BeRuleBase::BeginTurn(BeChar& bChar) {
    // Checked before anything of the new turn is counted; 0 switches it off. With 50, the turn
    // that would begin once 50 have passed does not take place.
    if (beWorld.m_n_force_end_game_turn > 0 && beWorld.m_n_force_end_game_turn == beWorld.m_n_passed_turn_count) {
        ForceGameEnd(beWorld.m_force_end_game_result);
        return Report().OnSkip();
    }
    for (BE_CHAR_SIDE side : BOTH_SIDES) CheckActiveSkillCoolTime(side);
    m_last_turn_side = bChar.m_side;
    m_l_reserve_active_ids_cur_turn.clear();
    ++totalPassedTurn;
    // With a duration of 3, every third turn that begins regenerates mana. The automatic choice
    // comes after that, so it sees the new mana.
    if (++m_n_passed_turn_count_for_mana_regen >= beWorld.m_n_mana_regen_duration) {
        RegenMana();
        m_n_passed_turn_count_for_mana_regen = 0;
        PickAutoActiveSkill();
    }
    // IndexOf gives a negative value for a character that is not in the list; 0 keeps the index
    // usable.
    m_n_last_turn_index = std::max(0, beWorld.m_l_token_chars.IndexOf(&bChar));
    bChar.m_phase = DOT_APPLY;
    Report().OnBegin(bChar.instanceId);
}

void BeRuleBase::ApplyDots(BeChar& bChar) {
    m_l_dot_as_desc.clear();
    m_l_need_refresh_as_bchar_inst_in_dot.clear();
    // Covers everyone in the token list, not just the character whose turn it is, so ticking
    // statuses count turns of all characters rather than rounds.
    for (BeChar* holder : beWorld.m_l_token_chars) {
        const bool lost_a_status = holder->CallAlteredStatusOnTurnStart(m_l_dot_as_desc);
        if (lost_a_status) m_l_need_refresh_as_bchar_inst_in_dot.push_back(holder->instanceId);
    }
    // A tick may have killed the character and put it into ON_DEATH_SKILL. That phase has to
    // stand, or its death skill would be lost.
    if (bChar.m_phase != ON_DEATH_SKILL && !bChar.isCompletelyDead()) bChar.m_phase = NORMAL_ATTACK;
    // With negative stats a heal can kill, which unlike damage does not take its victim out of this phase.
    if (bChar.m_phase == DOT_APPLY) bChar.m_phase = DISAPPEAR;
    Report().OnDotMotion(m_l_dot_as_desc, m_l_need_refresh_as_bchar_inst_in_dot);
}

void BeRuleBase::AttackNormally(BeChar& bChar) {
    bChar.m_last_target = FindMainTarget(bChar);
    // Set before the attack, so that a death during it can still move the attacker to another
    // phase.
    bChar.m_phase = TURN_END;
    // The check comes after the choice of target, since the attack can be emitted only with a
    // target that is in battle.
    MSkillDesc* desc = bChar.CheckNormalAttack() ? bChar.EmitNormalSkill() : nullptr;
    if (desc) OnNormalAttack(*desc);
    ReportCast(desc);
}

void BeRuleBase::OnTurnEnd(BeChar& lastTurnChar) {
    lastTurnChar.SaveCurrentPhase();
    // Moved on before the statuses run out, because the damage from that can put this character
    // into a phase of its own.
    lastTurnChar.m_phase = ACTIVE_SKILL_PROBE;
    m_l_dismissed_as_desc.clear();
    for (BeChar* holder : beWorld.m_l_token_chars) holder->ProcAlteredStatusTurn(m_l_dismissed_as_desc);
    CheckHideChars();
    // Raised only after the countdown, which compares the start turns with the number of the turn
    // now ending.
    ++beWorld.m_n_passed_turn_count;
    Report().OnTurnEnd(lastTurnChar.instanceId, m_l_dismissed_as_desc);
}

void BeRuleBase::ProbeActiveSkills(BeChar& bChar) {
    // One that took over only this phase from a dead character still has its own turn to come. One that took over the
    // turn's end as well has not: OnTurnEnd has changed its previous phase.
    const BE_CHAR_PHASE afterwards = bChar.m_prev_phase == BEGIN ? BEGIN : END;
    // ACTIVE_SKILL returns here after its cast, so probe and cast alternate until the queue is
    // empty. Only then does the character reach the phase worked out above.
    bChar.m_phase = m_l_reserve_active_skills.empty() ? afterwards : ACTIVE_SKILL;
    for (BE_CHAR_SIDE side : BOTH_SIDES) ReorderActiveSkill(side);
    Report().OnSkip();
}

// Who goes on, or null when the round is over.
BeChar* BeRuleBase::PickupTokenChar() {
    if (BeChar* next = PickNextTurn()) return next;

    for (BeChar* bchar : beWorld.m_l_token_chars) {
        // The dead keep their phase, so that one at END still counts as having disappeared.
        if (!bchar->isCompletelyDead()) bchar->m_phase = BEGIN;
    }
    OnRoundOver();
    m_be_phase = BE_PHASE::START_ROUND;
    // Null turns this step into a skip; the next one opens the round.
    return nullptr;
}

// The most urgent character; of several, the first one round the token list from the turn that began last.
BeChar* BeRuleBase::FindTurnInProgress() const {
    const CharList& tokens = beWorld.m_l_token_chars;
    BeChar* found = nullptr;
    int highest = 0;
    // Starts at the last turn's place and goes once round: with five characters and index 3 the
    // order is 3, 4, 0, 1, 2. Only a higher urgency displaces an earlier find, so the nearest
    // place wins a tie.
    for (int i = 0, place = m_n_last_turn_index; i < tokens.size(); ++i, ++place) {
        if (place >= tokens.size()) place = 0;
        const int urgency = Urgency(tokens[place]->m_phase);
        if (urgency > highest && tokens[place]->m_b_is_in_battle) {
            found = tokens[place];
            highest = urgency;
        }
    }
    return found;
}

void BeRuleBase::ProcessDisappearPhase() {
    // Gathered before anyone is processed, because PhaseOver changes the very phase that the
    // filter looks for. All who are due leave in one step.
    m_l_disappeared = beWorld.m_l_token_chars.Where([](const BeChar* c) { return c->m_phase == DISAPPEAR; });
    for (BeChar* bchar : m_l_disappeared) PhaseOver(*bchar);
    Report().OnDisAppear(m_l_disappeared);
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        if (FindFirst(m_l_disappeared, [&](const BeChar& c) { return c.m_side == side; })) ReorderActiveSkill(side);
    }
}

void BeRuleBase::OnRemoveBCharInTokenList(BeChar& target) {
    const int place = beWorld.m_l_token_chars.IndexOf(&target);
    // Has to run while the target is still in the list. With the index at 4, removing place 2
    // makes it 3, whereas removing place 4 or a later one leaves it.
    if (place >= 0 && place < m_n_last_turn_index) --m_n_last_turn_index;
}

void BeRuleBase::CheckHideChars() {
    for (BE_CHAR_SIDE side : BOTH_SIDES) RevealIfAllHidden(side);
}

// A side cannot hide as a whole. Infinite HIDE goes only when taking the finite ones would show nobody.
void BeRuleBase::RevealIfAllHidden(BE_CHAR_SIDE side) {
    // A dying character whose death skill is still to come counts as present, so if it is visible
    // the others may stay hidden.
    const auto stands = [](const BeChar& c) { return !c.isCompletelyDead() || c.m_phase == ON_DEATH_SKILL; };
    const auto is_finite_hide = [](const AlteredStatus& status) {
        return status.m_type == AlteredStatusType::HIDE && !status.IsInfinite();
    };
    const CharList& chars = beWorld.Chars(side);
    if (FindFirst(chars, [&](const BeChar& c) { return stands(c) && !c.isHide(); })) return;

    // If one character hides infinitely and another for two turns, only the second is revealed. If
    // all hide infinitely, every living one is.
    const bool keeps_infinite =
        FindFirst(chars, [&](const BeChar& c) { return stands(c) && c.ExistsAlteredStatus(is_finite_hide); });
    for (BeChar* bchar : chars) {
        if (bchar->isCompletelyDead()) continue;
        bchar->DelAlteredStatus(AlteredStatusType::HIDE, !keeps_infinite);
        Report().OnUpdateAlteredStatusEffect(*bchar, AlteredStatusType::NONE);
    }
}

void BeRuleBase::OnRound() {
    ++beWorld.m_n_cur_round;
    m_round_steps = 0;
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        const auto is_left = [&](const BeChar& c) { return c.m_side == side && !c.isCompletelyDead(); };
        // A side down to its last living character has its cool times checked at the start of each
        // round.
        if (CountIf(beWorld.m_l_token_chars, is_left) == 1) CheckActiveSkillCoolTime(side);
    }
    // Checked right after the round is counted, so with a limit of 15 the battle ends as round 15
    // opens, before anyone acts in it.
    if (beWorld.m_b_use_force_end_game && beWorld.m_n_cur_round >= beWorld.m_n_force_end_game_round) {
        ForceGameEnd(ResultAtRoundLimit());
    }
    Report().OnRoundStart();
}

BATTLE_RESULT BeRuleBase::ResultAtRoundLimit() const {
    // A tie is lost, because the allies' score has to be strictly greater. Outside battles between
    // players, any set result other than WIN counts as a loss.
    const bool wins = IsPvp(beWorld.m_battle_type) ? ScoreOf(beWorld.m_l_allies) > ScoreOf(beWorld.m_l_enemies)
                                                   : beWorld.m_force_end_game_result == BATTLE_RESULT::WIN;
    return wins ? BATTLE_RESULT::WIN : BATTLE_RESULT::LOSE;
}

void BeRuleBase::ForceGameEnd(BATTLE_RESULT result) {
    const BE_CHAR_SIDE winner = result == BATTLE_RESULT::WIN ? BE_CHAR_SIDE::ALLY : BE_CHAR_SIDE::ENEMY;
    int64_t damage = 0;
    for (BeChar* loser : beWorld.Chars(Opposite(winner))) {
        // Emptied directly rather than through DelAlteredStatus, so infinite statuses go too and
        // no removal is recorded.
        loser->m_l_altered_status.Clear();
        loser->ReduceHP(loser->m_stat_max_HP);
        damage += loser->m_stat_max_HP;
    }
    // The first character of the winning side is credited with the maximum HP of all the losers.
    // An empty side has no front to credit.
    if (!beWorld.Chars(winner).empty()) beWorld.Chars(winner).front()->AddTotalDamage(damage);
    Finish(result);
}

void BeRuleBase::Finish(BATTLE_RESULT result) {
    m_be_phase = BE_PHASE::FINISH;
    m_be_result = result;
}

int BeRuleBase::GetStarCount() const {
    if (m_be_result == BATTLE_RESULT::LOSE) return 0;
    if (!HasStageRow(beWorld.m_battle_type)) return 3;

    const GameData::JoChapterStageRow* stage = m_battle_caster.m_lgd->GetChapterStageData(beWorld.m_n_stage_db_id);
    if (!stage) throw std::logic_error("Stars are counted while the battle of their stage is open");
    const int fallen = beWorld.m_l_allies.size() - CountIf(beWorld.m_l_allies, HasNotFallen);
    const bool few_fell = fallen < stage->m_n_two_star_clear_condition;
    const bool was_quick = beWorld.m_n_passed_turn_count < stage->m_n_three_star_clear_condition;
    // Winning earns the first star. With conditions of 2 and 40, one fallen ally and 45 turns give
    // 1 + 1 + 0 = 2; exactly 2 fallen or 40 turns would miss the star.
    return 1 + (few_fell ? 1 : 0) + (was_quick ? 1 : 0);
}

void BeRuleBase::Open() {
    m_be_phase = BE_PHASE::START;
    // Set as though the other side had just had its turn.
    m_last_turn_side = Opposite(FirstSide());
    for (BE_CHAR_SIDE side : BOTH_SIDES) ResetExtraRegenList(side);
    for (BE_CHAR_SIDE side : BOTH_SIDES) OpenChars(side);
    OpenActiveSkills();
    StandInLineTokenChars();
    // Needs the characters, their active skills and the token list in place. Start HP follows
    // last, since it is a share and birth skills may still change what it is a share of.
    EmitAllOnBirthSkills();
    OnOpen();
    for (BE_CHAR_SIDE side : BOTH_SIDES) ApplyStartHp(side);
    Report().OnOpenBattle();
}

void BeRuleBase::OpenChars(BE_CHAR_SIDE side) {
    const std::span<const BCharOpenParam> records = beWorld.Records(side);
    for (size_t slot = 0; slot < records.size(); ++slot) {
        // A row id of 0 marks an empty slot.
        if (records[slot].m_n_db_id == 0) continue;
        m_battle_caster.GetNewBeChar(side).Open(InstanceIdOf(side, slot), m_battle_caster, records[slot], side);
    }
}

void BeRuleBase::StandInLineTokenChars() {
    const auto takes_turns = [this](const BeChar* c) { return TakesTurns(*c); };
    const CharList first = beWorld.Chars(FirstSide()).Where(takes_turns);
    const CharList second = beWorld.Chars(Opposite(FirstSide())).Where(takes_turns);
    CharList& tokens = beWorld.m_l_token_chars;
    tokens.clear();
    // Sides of three and one line up as first, second, first, first: the longer side's remainder
    // follows without gaps.
    for (int i = 0; i < std::max(first.size(), second.size()); ++i) {
        if (i < first.size()) tokens.push_back(first[i]);
        if (i < second.size()) tokens.push_back(second[i]);
    }
    for (BeChar* bchar : tokens) bchar->SetInBattle();
}

void BeRuleBase::EmitAllOnBirthSkills() {
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        // Goes through the sides rather than the token list, so characters that take no turns cast
        // their birth skills as well.
        for (BeChar* bchar : beWorld.Chars(side)) bchar->EmitSKillBySkillType(BE_SKILL_TYPE::ON_BIRTH);
    }
}

void BeRuleBase::ApplyStartHp(BE_CHAR_SIDE side) {
    const std::span<const BCharOpenParam> records = beWorld.Records(side);
    for (size_t slot = 0; slot < records.size(); ++slot) {
        BeChar* bchar = m_battle_caster.GetBeCharAnySide(InstanceIdOf(side, slot));
        // Empty slots have no character under their id.
        if (bchar) bchar->ApplyStartHpPerc(records[slot].m_f_cur_hp_perc);
    }
}

void BeRuleBase::ReserveBirthAppearSkillDesc(MSkillDesc* skill_desc) {
    if (skill_desc) m_l_birth_appear_skill_desc.emplace_back(skill_desc);
}

std::vector<Kept<MSkillDesc>> BeRuleBase::TakeBirthAppearSkillDescs() {
    // Leaves the list empty, so that each descriptor is handed out once.
    return std::exchange(m_l_birth_appear_skill_desc, {});
}

void BeRuleBase::Recycle() {
    m_be_phase = BE_PHASE::START;
    m_be_result = BATTLE_RESULT::NONE;
    m_b_probes_result = true;
    totalPassedTurn = m_n_last_turn_index = m_n_passed_turn_count_for_mana_regen = m_round_steps = 0;
    // These lists hold bare pointers to skills of the battle that is over, as m_l_disappeared does
    // to its characters, so nothing of them may carry over into the next.
    m_l_reserve_active_skills.clear();
    m_l_reserve_active_ids_cur_turn.clear();
    m_l_birth_appear_skill_desc.clear();
    m_l_extra_regen_mana_ally.clear();
    m_l_extra_regen_mana_enemy.clear();
    m_l_dot_as_desc.clear();
    m_l_need_refresh_as_bchar_inst_in_dot.clear();
    m_l_dismissed_as_desc.clear();
    m_l_disappeared.clear();
}

BeChar* BeRuleBase::FirstWaiting(BE_CHAR_SIDE side) const {
    return FindFirst(beWorld.Chars(side), IsWaiting);
}

bool BeRuleBase::IsStanding(BE_CHAR_SIDE side) const {
    return FindFirst(beWorld.Chars(side), [](const BeChar& c) { return !c.isDummy() && !HasDisappeared(c); });
}

bool BeRuleBase::IsWaiting(const BeChar& bchar) {
    return bchar.m_phase != END && !bchar.isDummy() && !bchar.isCompletelyDead();
}

bool BeRuleBase::HasDisappeared(const BeChar& bchar) {
    // One that entered the battle dead never leaves BEGIN, and must not keep its side standing.
    return bchar.isCompletelyDead() && (bchar.m_phase == END || bchar.m_phase == BEGIN);
}

BE_CHAR_SIDE BeRuleBase::FirstSide() const {
    return beWorld.m_who_first_turn == FirstTurn::ALLY ? BE_CHAR_SIDE::ALLY : BE_CHAR_SIDE::ENEMY;
}

IMotionHandle& BeRuleBase::Report() const {
    return m_battle_caster.Report();
}

void BeRuleBase::ReportCast(MSkillDesc* desc) {
    // A phase that cast nothing still has to report its step.
    if (!desc) return Report().OnSkip();
    m_battle_caster.ReportSkill(*desc);
}

}  // namespace BattleEngine
