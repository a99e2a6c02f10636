// Mana, and the life of an active skill: ready, reserved and paid, cast, cooling down, ready again.
#include <algorithm>
#include <tuple>

#include "base/log.h"
#include "battle/engine/battle_caster.h"
#include "battle/engine/be_rule_base.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// An empty list of extra mana is refilled with this many zeros. It is no upper limit:
// AddExtraManaRegen lengthens the list when it has to.
constexpr size_t EXTRA_REGEN_PLACES = 5;

bool HasLivingOwner(const BeASkillBase& skill) {
    return !skill.m_src->isCompletelyDead();
}

bool IsReady(const BeASkillBase& skill) {
    return HasLivingOwner(skill) && !skill.inCoolTime;
}

bool CanBeReserved(const BeASkillBase& skill) {
    return IsReady(skill) && !skill.m_b_is_reserved;
}

// The id of the active skill in the record of a character; 0 for none.
int ActiveSkillIdOf(const BeChar& bchar, std::span<const BCharOpenParam> records) {
    const auto record = std::ranges::find_if(records, [&](const BCharOpenParam& r) {
        return r.m_n_db_id == bchar.m_n_db_id && r.m_n_skill_order == bchar.m_n_skill_order;
    });
    // A missing record and one without skills both give 0, which OpenActiveSkill takes as nothing
    // to open.
    return record == records.end() || record->m_l_skill_id.empty() ? 0 : record->m_l_skill_id.front();
}

}  // namespace

void BeRuleBase::OpenActiveSkills() {
    OpenActiveFromChars(FirstSide());
    OpenActiveFromChars(Opposite(FirstSide()));
}

void BeRuleBase::OpenActiveFromChars(BE_CHAR_SIDE side) {
    if (beWorld.m_b_use_custom_active_skills) return;
    for (BeChar* owner : beWorld.Chars(side)) OpenActiveOf(*owner, ActiveSkillIdOf(*owner, beWorld.Records(side)));
    SortByKey(beWorld.Actives(side), [](const BeASkillBase& skill) { return skill.m_n_skill_order; });
}

void BeRuleBase::OpenActiveOf(BeChar& owner, int skill_id) {
    // Characters of either side can come here, and each needs a row in the ally table, even one
    // whose skill id is 0, since the row is read before the id is looked at.
    const GameData::JoCharAllyMasterRow& row = *m_battle_caster.m_lgd->GetCharAllyData(owner.m_n_db_id);
    const auto index = GameData::SkillIndex::ACTIVE;
    OpenActiveSkill(owner,
                    {.lgd_id = skill_id,
                     .type = BE_SKILL_TYPE::ACTIVE,
                     .reinforce_count = row.skill_tree.GetTotalReinforcementCount(index, owner.m_stat_awaken),
                     .is_first_awaken = row.skill_tree.GetUpgradeCount(index, owner.m_stat_awaken, row.rarity) > 0},
                    owner.m_n_skill_order);
}

// An id of 0, an unknown id and a row without a script name end quietly, while a script name that
// makes no active skill is logged. In each case the side's list stays unchanged.
void BeRuleBase::OpenActiveSkill(BeChar& owner, const SkillSetup& setup, int skill_order) {
    const GameData::JoSkillDataRow* row =
        setup.lgd_id == 0 ? nullptr : m_battle_caster.m_lgd->GetSkillData(setup.lgd_id);
    if (!row || row->logic_script_name.empty()) return;
    BeASkillBase* skill = GetASkillBaseFromString(row->logic_script_name);
    if (!skill) return;

    skill->Open(m_battle_caster, owner, setup);
    skill->m_n_skill_order = skill_order;
    beWorld.Actives(owner.m_side).emplace_back(skill);
}

BeASkillBase* BeRuleBase::GetASkillBaseFromString(std::string_view scriptName) const {
    auto* skill = dynamic_cast<BeASkillBase*>(m_battle_caster.NewSkill(scriptName));
    if (!skill) {
        Log::Error("액티브 스킬 스크립트의 이름이 잘못 되어 있습니다. {0}\nNo active skill has this name\n",
                   scriptName);
    }
    return skill;
}

// Neither mana nor cool time is checked here; PickAutoActiveSkillBySide does that before it calls.
// The mana is paid now, and EmitReservedActiveSkill has no payment step of its own.
void BeRuleBase::ReserveActiveSkill(BE_CHAR_SIDE side, int active_inst_id) {
    BeASkillBase* skill =
        FindFirst(beWorld.Actives(side), [&](const BeASkillBase& s) { return s.m_n_inst_id == active_inst_id; });
    if (!skill || m_l_reserve_active_ids_cur_turn.Contains(active_inst_id)) return;

    // ReorderActiveSkill ranks a reserved ally skill by its index in this list, so the id has to
    // be in before that call.
    m_l_reserve_active_ids_cur_turn.push_back(active_inst_id);
    Enqueue(*skill, side);
    skill->SetReserve();
    UseMana(skill->NeedMana(), side);
    if (side == BE_CHAR_SIDE::ALLY) ReorderActiveSkill(side);
    Report().OnUpdateReserveActive(*skill, false);
}

// The side that has the first turn by name goes ahead of the other side's reservations.
void BeRuleBase::Enqueue(BeASkillBase& skill, BE_CHAR_SIDE side) {
    std::vector<BeASkillBase*>& queue = m_l_reserve_active_skills;
    // The walk starts at the end and steps back over entries of the other side. With the allies as
    // first side and a queue of ally, enemy, enemy, a new ally skill lands in second place, while
    // a new enemy skill goes to the end. Under RANDOM both sides queue in order of arrival.
    auto place = queue.end();
    if (side == FirstSide() && beWorld.m_who_first_turn != FirstTurn::RANDOM) {
        while (place != queue.begin() && place[-1]->m_own_side != side) --place;
    }
    queue.insert(place, &skill);
}

void BeRuleBase::PickAutoActiveSkill() {
    PickAutoActiveSkillBySide(FirstSide());
    PickAutoActiveSkillBySide(Opposite(FirstSide()));
}

void BeRuleBase::PickAutoActiveSkillBySide(BE_CHAR_SIDE side) {
    if (!PlaysAutomatically(side)) return;
    // Each reservation sorts the allies' list anew under this walk, which may make it pass over a skill.
    const ActiveSkillList& skills = beWorld.Actives(side);
    for (size_t i = 0; i < skills.size(); ++i) {
        BeASkillBase& skill = *skills[i];
        if (!CanBeReserved(skill)) continue;
        // This ends the walk rather than passing on, so a cheaper skill further back is not
        // reserved ahead of one that must wait for mana.
        if (!skill.IsManaEnough()) return;
        if (Aim(skill)) ReserveActiveSkill(side, skill.m_n_inst_id);
    }
}

bool BeRuleBase::PlaysAutomatically(BE_CHAR_SIDE side) const {
    if (side == BE_CHAR_SIDE::ALLY) return beWorld.m_b_is_auto_battle;
    const BeUser* user = m_battle_caster.GetUserBySide(side);
    return !user || user->m_b_is_ai;
}

// Gives the skill a new main target, if there is one.
bool BeRuleBase::Aim(BeASkillBase& skill) const {
    BeChar* target = FindMainTargetForActiveSkill(skill);
    if (target) skill.UpdateMainTargetChar(*target);
    return target != nullptr;
}

void BeRuleBase::EmitReservedActiveSkill() {
    if (m_l_reserve_active_skills.empty()) return Report().OnSkip();
    BeASkillBase& skill = *m_l_reserve_active_skills.front();
    m_l_reserve_active_skills.erase(m_l_reserve_active_skills.begin());

    // The cast comes before SetInCoolTime, since CastReserved turns down a skill that is cooling
    // down. A cast that fails starts the cool time all the same.
    MSkillDesc* desc = CastReserved(skill);
    skill.SetInCoolTime();
    skill.m_b_is_reserved = false;
    // The skill just used must already be cooling down here. If it was the side's last ready one,
    // the skills of all living owners come back at once, its own included, so the sorting and the
    // report have to follow.
    CheckActiveSkillCoolTime(skill.m_own_side);
    ReorderActiveSkill(skill.m_own_side);
    Report().OnUpdateSkillCoolTime(skill);
    if (!desc) return Report().OnFailCastActiveSkill(skill);
    ReportCast(desc);
}

MSkillDesc* BeRuleBase::CastReserved(BeASkillBase& skill) {
    // The owner may have died since the reservation. A target that still holds is kept, and only
    // otherwise is a new one looked for; null tells the caller that nothing was cast.
    if (!IsReady(skill) || !(skill.IsTargetable() || Aim(skill))) return nullptr;
    MSkillDesc* desc = skill.Cast();
    if (desc) skill.m_b_is_motion_playing = true;
    return desc;
}

void BeRuleBase::EndActiveSkillMotion(BE_CHAR_SIDE side, int skill_db_id) {
    BeASkillBase* skill =
        FindFirst(beWorld.Actives(side), [&](const BeASkillBase& s) { return s.m_lgd_id == skill_db_id; });
    if (skill) skill->m_b_is_motion_playing = false;
}

void BeRuleBase::CheckActiveSkillCoolTime(BE_CHAR_SIDE side) {
    // IsReady ignores reservations, so one reserved skill is enough to keep the others cooling
    // down. Skills of dead owners neither hold the rest back nor come out themselves.
    if (FindFirst(beWorld.Actives(side), IsReady)) return;
    for (BeASkillBase* skill : beWorld.Actives(side)) {
        if (HasLivingOwner(*skill)) skill->SetOutCoolTime();
    }
    Report().OnUpdateActiveThumbs(side == BE_CHAR_SIDE::ALLY);
}

void BeRuleBase::ReorderActiveSkill(BE_CHAR_SIDE side) {
    // A reservation of an earlier turn has no place in this turn's list, and so comes first.
    constexpr int READY = MAX_LIST_CHARS, COOLING_DOWN = READY + 1, ORPHANED = READY + 2;
    const auto rank_of = [&](const BeASkillBase& skill) {
        if (!HasLivingOwner(skill)) return ORPHANED;
        if (side == BE_CHAR_SIDE::ALLY && skill.m_b_is_reserved)
            return m_l_reserve_active_ids_cur_turn.IndexOf(skill.m_n_inst_id);
        return skill.inCoolTime ? COOLING_DOWN : READY;
    };
    SortByKey(beWorld.Actives(side), [&](const BeASkillBase& skill) {
        const int64_t rank = rank_of(skill) - (skill.m_b_is_motion_playing ? 2 * MAX_LIST_CHARS : 0);
        // The rank fills the upper half of the key, so the skill order counts only between equal
        // ranks: rank 1 with order 0 gives 4294967296, more than any order can reach at rank 0.
        return (rank << 32) + skill.m_n_skill_order;
    });
}

void BeRuleBase::UseMana(int want_mana, BE_CHAR_SIDE want_side) {
    int& mana = beWorld.Mana(want_side);
    // Asking for 5 with 3 left gives 0, not -2: a shortfall empties the mana and is not refused.
    mana = std::max(0, WrapSub(mana, want_mana));
    if (want_side == BE_CHAR_SIDE::ALLY) Report().OnUpdateMana(false);
}

void BeRuleBase::RecoveryMana(BE_CHAR_SIDE wantSide, int wantManaCount) {
    int& earned = beWorld.TotalEarnMana(wantSide);
    int& mana = beWorld.Mana(wantSide);
    // The total also counts what the cap cuts off. With 8 mana of at most 10, a gain of 5 fills it
    // to 10 but adds 5 to the total.
    earned = WrapAdd(earned, wantManaCount);
    mana = std::min(WrapAdd(mana, wantManaCount), beWorld.m_n_mana_max_count);
}

void BeRuleBase::RegenMana() {
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        RecoveryMana(side, WrapAdd(beWorld.m_n_mana_regen_count, TakeExtraRegen(side)));
    }
    Report().OnUpdateMana(false);
}

int BeRuleBase::TakeExtraRegen(BE_CHAR_SIDE side) {
    std::vector<int>& extras = ExtraRegenList(side);
    // The read of front() below needs at least one entry.
    if (extras.empty()) ResetExtraRegenList(side);
    const int extra = extras.front();
    if (extra != 0) extras.erase(extras.begin());
    return extra;
}

void BeRuleBase::AddExtraManaRegen(int n_want_mana_count, BE_CHAR_SIDE side, int n_want_turn_from_next) {
    // Place 6 in a list of five entries adds two zeros, which makes it seven long. Amounts for the
    // same place add up, and a negative place makes at() throw.
    std::vector<int>& extras = ExtraRegenList(side);
    while (std::ssize(extras) <= n_want_turn_from_next) extras.push_back(0);
    int& extra = extras.at(n_want_turn_from_next);
    extra = WrapAdd(extra, n_want_mana_count);
}

void BeRuleBase::ResetExtraRegenList(BE_CHAR_SIDE side) {
    ExtraRegenList(side).assign(EXTRA_REGEN_PLACES, 0);
}

std::vector<int>& BeRuleBase::ExtraRegenList(BE_CHAR_SIDE side) {
    return side == BE_CHAR_SIDE::ALLY ? m_l_extra_regen_mana_ally : m_l_extra_regen_mana_enemy;
}

}  // namespace BattleEngine
