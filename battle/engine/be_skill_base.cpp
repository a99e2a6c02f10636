// Opening and casting a skill, its arguments, and its targets.
#include "battle/engine/be_skill_base.h"

#include <stdexcept>

#include "base/log.h"
#include "battle/engine/battle_caster.h"
#include "battle/engine/statuses/special_statuses.h"
#include "data/attack_area.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// The area of one cell, to which a blind character's skills shrink.
constexpr int BLIND_AOE_ID = 1;

// A place outside the flags, below 0 or past their end, counts as not flagged, so callers need no
// range check.
bool IsFlagged(const AoeFlags& flags, int place) {
    return place >= 0 && place < std::ssize(flags) && flags[place];
}

CharList NobodyInAreaZero(const BeChar& owner) {
    Log::Error("AOE key가 0 입니다. CHAR_ID : {0}", owner.m_n_db_id);
    return {};
}

// Who takes a hit that is aimed at this character. A provoker in the area comes before spread, and spread before link.
SkillTarget Redirected(BeChar& aimed_at, BeChar* provoker) {
    // A hit that would be passed to the very character it is aimed at stays a plain hit without a
    // reason.
    const auto passed_to = [&](BeChar* other, AlteredStatusType reason) {
        return other && other != &aimed_at ? SkillTarget{&aimed_at, other, reason} : SkillTarget{&aimed_at};
    };
    // A provoker ends the search even when it is the one aimed at, so its own spread or link is
    // not looked at.
    if (provoker) return passed_to(provoker, AlteredStatusType::PROVOKE);
    if (auto* spread = aimed_at.GetAlteredStatus<SpreadStatus>()) {
        return passed_to(&spread->GetSecondTarget(), AlteredStatusType::DMG_SPREAD);
    }
    if (const auto* link = aimed_at.GetAlteredStatus<LinkSubStatus>()) {
        // The status holds the instance id of the character it is linked to. If that one has left
        // the battle or is hidden, the hit stays where it was aimed.
        BeChar* main = aimed_at.m_battle_caster->GetBeCharInBattle(link->m_n_value);
        if (main && !main->isHide()) return passed_to(main, AlteredStatusType::LINK_MAIN);
    }
    return {&aimed_at};
}

}  // namespace

void BeSkillBase::Open(BattleCaster& bc, BeChar& src, const SkillSetup& setup) {
    m_bc = &bc;
    m_src = &src;
    m_lgd_id = setup.lgd_id;
    m_type = setup.type;
    m_n_reinforce_count = setup.reinforce_count;
    m_n_match_count = setup.match_count;
    m_n_non_match_count = setup.non_match_count;
    isFirstAwaken = setup.is_first_awaken;
    isSecondAwaken = setup.is_second_awaken;
    b_awaken_skill = setup.is_awaken_skill;
    // The order matters from here on: the lookup needs m_bc and m_lgd_id, and SetArguments reads
    // the row found here together with the counts and awakening flags set above. A missing row
    // throws, so the pointer is not null afterwards.
    m_skill_data = &GetSkillData();
    if (setup.need_set_arg) SetArguments();
    ChooseAreas(setup.aoe_id);
}

const GameData::JoSkillDataRow& BeSkillBase::GetSkillData() const {
    const GameData::JoSkillDataRow* row = m_bc->m_lgd->GetSkillData(m_lgd_id);
    if (!row) throw std::runtime_error(Text::Fill("Not Exists SkillData skillid : {0}", m_lgd_id));
    return *row;
}

void BeSkillBase::ChooseAreas(int aoe_id) {
    // An area given in the setup, as for the skills of a raid boss, replaces the owner's own and
    // leaves the skill without an ally area.
    if (aoe_id != 0) {
        m_n_enemy_aoe_id = aoe_id;
        m_n_ally_aoe_id = 0;
        return;
    }
    const GameData::JoCharAllyMasterRow* owner = m_bc->m_lgd->GetCharAllyData(m_src->m_n_db_id);
    const GameData::SkillTree tree = owner ? owner->skill_tree : GameData::SkillTree();
    m_n_enemy_aoe_id = AreaIdAt(m_src->m_enemy_aoe_id, tree, m_src->m_stat_awaken);
    m_n_ally_aoe_id = AreaIdAt(m_src->m_ally_aoe_id, tree, m_src->m_stat_awaken);
}

int BeSkillBase::enemyAoeId() const {
    return m_src->isBlind() ? BLIND_AOE_ID : m_n_enemy_aoe_id;
}

int BeSkillBase::allyAoeId() const {
    // An ally area of 0 stays 0, so blindness does not give one to a skill that has none. The
    // stored ids are not changed, and the full areas return once the owner is no longer blind.
    return m_n_ally_aoe_id != 0 && m_src->isBlind() ? BLIND_AOE_ID : m_n_ally_aoe_id;
}

MSkillDesc* BeSkillBase::Cast() {
    if (m_skill_desc) {
        // The same description serves every cast, so Init has to come before the areas are filled
        // in.
        m_skill_desc->Init();
        m_skill_desc->m_n_ally_aoe_key = allyAoeId();
        m_skill_desc->m_n_enemy_aoe_key = enemyAoeId();
    }
    m_bc->m_current_desc = m_skill_desc;
    // The count goes up before Emit, which therefore sees the current cast included, and it stays
    // up when Emit returns null.
    ++totalCastedCount;
    MSkillDesc* desc = Emit();
    // Only a cast that yields a description breaks curses.
    if (desc) BreakCurses(*desc);
    return desc;
}

// Each curse on the owner falls back on its giver, and is gone. One whose giver has left the battle stays.
void BeSkillBase::BreakCurses(MSkillDesc& desc) {
    for (AlteredStatus* curse : m_src->GetAlteredStatusList(AlteredStatusType::CURSE)) {
        BeChar* giver = m_bc->GetBeCharInBattle(curse->m_n_affect_char_inst_id);
        if (!giver) continue;
        // The giver's own maximum HP is the measure, not that of the cursed owner: 2000 HP and a
        // share of 0.25 give 500 damage.
        const float backlash = static_cast<float>(giver->m_stat_max_HP) * curse->m_numbers.share;
        AddDamageDesc(*giver, {.base = backlash, .pure = true}, desc.EnsureAfter());
        AddRemoveAlteredStatusDesc(*m_src, *curse, desc.EnsureAfter());
    }
}

BeSkillBase::Argument& BeSkillBase::Declare(Kind kind, int index, From from) {
    return m_arguments.push_back({kind, index, from});
}

void BeSkillBase::SetArguments() {
    for (Argument& argument : m_arguments) {
        // An argument whose awakening is not reached is not read at all and keeps the value it
        // had.
        if (!HasReached(argument.from)) continue;
        switch (argument.kind) {
            case Kind::Number: argument.number = GetNumberFromArg(argument.index); break;
            case Kind::Percentage: argument.share = GetPercentageFromArg(argument.index); break;
            case Kind::Columns: argument.places = GetAoeArrayFromArg(argument.index, true); break;
            case Kind::Rows: argument.places = GetAoeArrayFromArg(argument.index, false); break;
        }
    }
}

bool BeSkillBase::HasReached(From from) const {
    // The second awakening counts only together with the first: with isSecondAwaken alone, just
    // the arguments from Start are read.
    return from == From::Start || (isFirstAwaken && (from == From::FirstAwakening || isSecondAwaken));
}

SkillSetup BeSkillBase::Growth() const {
    return {.reinforce_count = m_n_reinforce_count,
            .match_count = m_n_match_count,
            .non_match_count = m_n_non_match_count,
            .is_awaken_skill = b_awaken_skill};
}

int BeSkillBase::GetNumberFromArg(int arg_index) const {
    return SkillArguments::ReadNumber(*m_skill_data, arg_index, Growth());
}

float BeSkillBase::GetPercentageFromArg(int arg_index) const {
    return SkillArguments::ReadPercentage(*m_skill_data, arg_index, Growth());
}

AoeFlags BeSkillBase::GetAoeArrayFromArg(int arg_index, bool b_check_area_x) const {
    return SkillArguments::ReadPlaces(*m_skill_data, arg_index,
                                      b_check_area_x ? BeWorld::SPAWN_AREA_X : BeWorld::SPAWN_AREA_Y);
}

bool BeSkillBase::CheckXAoePosition(const AoeFlags& arr_x_aoe, const BeChar& target) {
    return IsFlagged(arr_x_aoe, target.ColumnDepth(BeWorld::SPAWN_AREA_X));
}

bool BeSkillBase::CheckYAoePosition(const AoeFlags& arr_y_aoe, const BeChar& target) {
    return IsFlagged(arr_y_aoe, target.position().Y);
}

TargetList BeSkillBase::GetSkillTargets(int aoe_key, BE_CHAR_SIDE my_side, BE_CHAR_SIDE want_side,
                                        NPoint center_point) const {
    const CharList chars = CharsInArea(aoe_key, my_side, want_side, center_point);
    // Only a provoker inside the area draws hits. With three enemies in it, one of them provoking,
    // the list still has three entries, and all three land on the provoker. The same receiver can
    // thus occur several times.
    BeChar* provoker = FindFirst(chars, [](const BeChar& c) { return c.hasProvoke() && !c.isHide(); });
    TargetList targets;
    for (BeChar* bchar : chars) {
        targets.push_back(want_side == BE_CHAR_SIDE::ENEMY ? Redirected(*bchar, provoker) : SkillTarget{bchar});
    }
    return targets;
}

int BeSkillBase::GetAoeTargetsCount(int aoe_key, BE_CHAR_SIDE my_side, BE_CHAR_SIDE want_side,
                                    NPoint center_point) const {
    // Area 0 counts as nobody here even if the data has an entry for it, which CharsInArea would
    // accept. The count is of characters in the area, before any hit is redirected.
    return (aoe_key == 0 ? NobodyInAreaZero(*m_src) : CharsInArea(aoe_key, my_side, want_side, center_point)).size();
}

CharList BeSkillBase::CharsInArea(int aoe_key, BE_CHAR_SIDE my_side, BE_CHAR_SIDE want_side,
                                  NPoint center_point) const {
    if (aoe_key == 0 && !m_bc->m_lgd->GetAoeData(0)) return NobodyInAreaZero(*m_src);
    const auto by_side = [&] {
        return want_side == BE_CHAR_SIDE::ENEMY ? m_bc->GetOppositeSideCharList(my_side, true, true)
                                                : m_bc->GetOwnSideCharList(my_side, true);
    };
    const auto by_owner = [&] {
        return want_side == BE_CHAR_SIDE::ENEMY ? m_bc->GetOppositeSideCharList(*m_src, true)
                                                : m_bc->GetOwnSideCharList(*m_src);
    };
    const CellList area = GetAoeFromArg(aoe_key, center_point, m_src->m_dir);
    // Skills of the active family choose their candidates by the side passed in. The others go by
    // the owner, and my_side has no effect on them.
    const CharList candidates = IsActiveFamily(m_type) ? by_side() : by_owner();
    return candidates.Where([&](const BeChar* c) { return !c->isCompletelyDead() && area.Contains(c->position()); });
}

CellList BeSkillBase::GetAoeFromArg(int aoe_key, std::optional<NPoint> center_point, CHAR_DIR dir) const {
    // Without a centre the last target's position stands in for it; with neither, the area is
    // empty.
    if (!center_point && !m_src->m_last_target) return {};
    const NPoint center = center_point ? *center_point : m_src->m_last_target->position();
    // The direction passed in counts only for the active family; other skills use the owner's.
    return m_bc->GetAoeCoords(aoe_key, center, IsActiveFamily(m_type) ? dir : m_src->m_dir);
}

BeChar& BeSkillBase::GetRealBeChar(BeChar& srcBChar) const {
    if (!srcBChar.isDummy() || !m_bc->IsRaid()) return srcBChar;
    // A boss that has left the token list is still found, as one that has fallen.
    BeChar* owner = m_bc->GetBeCharAnySide(srcBChar.m_n_owner_inst_id);
    // Every dummy in a raid needs a valid owner id, which BeRuleRaid::SetDummyChars passes to it
    // on opening.
    if (!owner) throw std::logic_error("Dummy 캐릭터의 owner_inst_id가 설정 되지 않았습니다.");
    return *owner;
}

float BeSkillBase::GetCalculatedDmgByEnemyHp(float f_cur_dmg) const {
    // The cap is a multiple of the owner's current attack. With 1000 attack and a limit of 2.5 it
    // is 2500, so 4000 damage is cut to 2500 and 1200 stays as it is.
    const int cap = Truncate(static_cast<float>(m_src->m_stat_cur_AP()) * m_bc->Constants().enemy_hp_base_dmg_limit);
    return std::min(f_cur_dmg, static_cast<float>(cap));
}

}  // namespace BattleEngine
