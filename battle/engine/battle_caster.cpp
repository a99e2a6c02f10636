// Opening, stepping and closing a battle, and the look-ups that its rules share.
#include "battle/engine/battle_caster.h"

#include <algorithm>
#include <stdexcept>

#include "base/text.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

BeChar* FindById(const CharList& chars, int instance_id) {
    return FindFirst(chars, [&](const BeChar& c) { return c.instanceId == instance_id; });
}

// Those of the list who are in battle and can be aimed at.
CharList Reachable(const CharList& chars, bool with_fallen, bool with_hidden, bool with_raid_boss) {
    return chars.Where([=](const BeChar* c) {
        return c->m_b_is_in_battle && (with_fallen || !c->isCompletelyDead()) && (with_hidden || !c->isHide()) &&
               (with_raid_boss || c->m_char_type != BE_CHAR_TYPE::RAID_BOSS);
    });
}

// Offsets are written for a character that faces east. From the centre (4, 3) the offset (2, 1)
// leads to (6, 4) facing east, (2, 4) west, (5, 5) south and (5, 1) north.
NPoint Turned(NPoint offset, NPoint center, CHAR_DIR direction) {
    switch (direction) {
        case CHAR_DIR::EAST: return {center.X + offset.X, center.Y + offset.Y};
        case CHAR_DIR::WEST: return {center.X - offset.X, center.Y + offset.Y};
        case CHAR_DIR::SOUTH: return {center.X + offset.Y, center.Y + offset.X};
        case CHAR_DIR::NORTH: return {center.X + offset.Y, center.Y - offset.X};
    }
    return {};
}

// A side's records for a change. The list of the open record is shared, and stays as it is.
std::vector<BCharOpenParam>& OwnRecords(BeWorld& world, BE_CHAR_SIDE side) {
    // The span is read before the list is replaced, since it may point into that very list. Each
    // call copies anew, so a reference from an earlier call should not be kept.
    const std::span<const BCharOpenParam> shared = world.Records(side);
    SharedList<BCharOpenParam>& records = side == BE_CHAR_SIDE::ALLY ? world.m_l_ally_param : world.m_l_enemies_param;
    return *(records = Share<BCharOpenParam>({shared.begin(), shared.end()}));
}

// Of several records of its kind, a character's own is the one of its cell.
void EraseRecordOf(const BeChar& bchar, std::vector<BCharOpenParam>& records) {
    auto own = std::ranges::find_if(records, [&](const BCharOpenParam& record) {
        return record.m_n_db_id == bchar.m_n_db_id && record.m_pos == bchar.position();
    });
    // When no record has the character's present cell, the first one with its data id goes
    // instead. When there is none at all, the list stays as it is.
    if (own == records.end()) own = std::ranges::find(records, bchar.m_n_db_id, &BCharOpenParam::m_n_db_id);
    if (own != records.end()) records.erase(own);
}

}  // namespace

BattleCaster::BattleCaster(const SkillRegistry& skills) : m_skills(skills) {}

void BattleCaster::Open(BattleOpenParam param) {
    CheckBattleOpenParam(param);
    // The maximum comes from the tables and goes into this by-value copy, so the caller's record
    // stays untouched. GetOnlyResult plays with the maximum that its record holds.
    param.manaMaxCount = param.game_data->ConstData().maxMana;
    OpenChecked(param);
    LogWorld();
}

BATTLE_RESULT BattleCaster::GetOnlyResult(BattleOpenParam param) {
    CheckBattleOpenParam(param);
    OpenChecked(param);
    if (m_b_battle_log) LogWorld();
    while (m_be_phase() != BE_PHASE::FINISH) Step();
    return m_result();
}

void BattleCaster::OpenChecked(const BattleOpenParam& param) {
    // Comes first, while m_battle_rule still points to the rule of the last battle, so that this
    // rule is the one that gets cleared. It also empties m_rand, which is seeded again below.
    Recycle();
    m_rule_type = param.rule;
    m_battle_rule = IsRaid() ? static_cast<BeRuleBase*>(&m_battle_rule_raid) : &m_battle_rule_lane;
    m_lgd = param.game_data;
    m_constants = &m_lgd->ConstData();
    m_motion_handle = param.handle;
    m_rand.emplace(param.randomSeed);
    m_world.Open(param);
    m_battle_rule->Open();
}

void BattleCaster::LogWorld() {
    if (m_motion_handle) m_motion_handle->OnLog(m_world.ToString());
}

void BattleCaster::TokenOver() {
    // The generator exists just while a battle is open, so a call after Close does nothing.
    if (m_rand && !m_b_pause_battle) Step();
}

void BattleCaster::Step() {
    // The last cast is let go before the sweep, and both happen before the rule moves on.
    // EndMotion may tell the rule that an active skill has ended, which has to reach it before its
    // next step.
    EndMotion();
    m_pool.Sweep();
    m_battle_rule->TokenOver();
}

void BattleCaster::ReportSkill(MSkillDesc& desc) {
    m_shown_desc = &desc;
    Report().OnSkill(desc);
}

void BattleCaster::EndMotion() {
    // Casts outside the active family end without word to the rule. Both descriptors are cleared
    // afterwards, so a second call, such as the one in Step after a presentation has made its own,
    // finds nothing and tells the rule nothing twice.
    if (m_shown_desc && IsActiveFamily(m_shown_desc->m_skill_type)) {
        m_battle_rule->EndActiveSkillMotion(m_shown_desc->m_src->m_side, m_shown_desc->m_skill_db_id);
    }
    m_shown_desc = nullptr;
    m_current_desc = nullptr;
}

void BattleCaster::Close() {
    Recycle();
    // Recycle leaves the handle set, so it can still be told once everything has been returned.
    Report().OnCloseBattle();
}

void BattleCaster::Recycle() {
    m_rand.reset();
    m_shown_desc = nullptr;
    m_current_desc = nullptr;
    m_world.Recycle();
    // The pointer is null before the first battle. It stays set afterwards, so Rule() still
    // answers after Close, while Random() throws.
    if (m_battle_rule) m_battle_rule->Recycle();
    m_pool.Sweep();
}

BeChar& BattleCaster::PlaceChar(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE side) {
    BeChar& bchar = GetNewBeChar(side);
    bchar.Open(inst_id, *this, record, side);
    bchar.ApplyStartHpPerc(record.m_f_cur_hp_perc);
    bchar.SetInBattle();
    m_world.m_l_token_chars.push_back(&bchar);
    // The first skill id of the record is taken as the active skill. A record without skills
    // passes 0.
    Rule().OpenActiveOf(bchar, record.m_l_skill_id.empty() ? 0 : record.m_l_skill_id.front());
    std::vector<BCharOpenParam>& records = OwnRecords(m_world, side);
    records.insert(records.begin(), record);
    return bchar;
}

void BattleCaster::RemoveChar(BeChar& bchar) {
    // Skills are matched by their source object and not by an id, so this has to happen while the
    // object still stands for this character.
    const auto is_its_own = [&](const BeASkillBase* skill) { return skill->m_src == &bchar; };
    std::erase_if(Rule().m_l_reserve_active_skills, is_its_own);
    std::erase_if(m_world.Actives(bchar.m_side), is_its_own);
    RemoveBCharInTokenList(bchar);
    m_world.Chars(bchar.m_side).Remove(&bchar);
    EraseRecordOf(bchar, OwnRecords(m_world, bchar.m_side));

    // The object will stand for another character next.
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        // Both sides are searched, because a charmed character picks its targets from its own
        // side.
        for (BeChar* other : m_world.Chars(side)) {
            if (other->m_last_target == &bchar) other->m_last_target = nullptr;
        }
        for (BeASkillBase* skill : m_world.Actives(side)) {
            if (skill->m_main_target_char == &bchar) skill->m_main_target_char = nullptr;
        }
    }
    // Comes last, since the steps above still read the character's side, data id and position.
    m_world.RecycleBeChar(bchar);
}

BeChar* BattleCaster::m_raid_boss_bchar() const {
    // Counts on the boss standing first in the enemies' list. Its type is not checked here.
    return IsRaid() && !m_l_enemies().empty() ? m_l_enemies().front() : nullptr;
}

CharList BattleCaster::GetOwnSideCharList(BE_CHAR_SIDE side, bool ignoreDead) const {
    return m_world.Chars(side).Where([=](const BeChar* c) {
        return c->m_b_is_in_battle && !c->isDummy() && (ignoreDead || !c->isCompletelyDead());
    });
}

CharList BattleCaster::GetOwnSideCharList(const BeChar& srcBChar) const {
    const BE_CHAR_SIDE side = srcBChar.isCharmed() ? Opposite(srcBChar.m_side) : srcBChar.m_side;
    return m_world.Chars(side).Where([](const BeChar* c) { return c->m_b_is_in_battle; });
}

CharList BattleCaster::GetOppositeSideCharList(BE_CHAR_SIDE side, bool ignoreDead, bool ignoreHide) const {
    const bool aims_at_hit_cells = IsRaid() && side == BE_CHAR_SIDE::ALLY;
    return Reachable(m_world.Chars(Opposite(side)), ignoreDead, ignoreHide, !aims_at_hit_cells);
}

CharList BattleCaster::GetOppositeSideCharList(const BeChar& srcBChar, bool ignoreHide) const {
    // A charmed source chooses among its own side, and there the raid boss is not left out.
    if (srcBChar.isCharmed()) return Reachable(m_world.Chars(srcBChar.m_side), false, ignoreHide, true);
    return GetOppositeSideCharList(srcBChar.m_side, false, ignoreHide);
}

BeChar* BattleCaster::GetBeCharInBattle(int instanceId) const {
    return FindById(m_l_token_chars(), instanceId);
}

BeChar* BattleCaster::GetBeCharAnySide(int instanceId) const {
    BeChar* ally = FindById(m_l_allies(), instanceId);
    return ally ? ally : FindById(m_l_enemies(), instanceId);
}

const BCharOpenParam& BattleCaster::GetBCharParam(BE_CHAR_SIDE side, int db_id) const {
    // Static, so that the returned reference outlives the call. A reference to a found record
    // lasts only as long as its list, which PlaceChar and RemoveChar replace for their side.
    static const BCharOpenParam EMPTY;
    const std::span<const BCharOpenParam> records = m_world.Records(side);
    const auto found = std::ranges::find(records, db_id, &BCharOpenParam::m_n_db_id);
    return found == records.end() ? EMPTY : *found;
}

BeChar& BattleCaster::GetNewBeChar(BE_CHAR_SIDE side) {
    return *m_world.Chars(side).push_back(&m_world.GetRecycledBeChar());
}

void BattleCaster::RemoveBCharInTokenList(BeChar& target) {
    // The rule is told first, while the target still has its place in the token list.
    Rule().OnRemoveBCharInTokenList(target);
    m_world.m_l_token_chars.Remove(&target);
}

BeUser* BattleCaster::GetUserBySide(BE_CHAR_SIDE side) const {
    if (!m_world.m_l_users) return nullptr;
    return FindFirst(*m_world.m_l_users, [&](const BeUser& user) { return user.m_side == side; });
}

CellList BattleCaster::GetAoeCoords(int aoe_id, NPoint centerPoint, CHAR_DIR direction) const {
    const GameData::JoAoeRow* area = m_lgd->GetAoeData(aoe_id);
    if (!area) throw std::runtime_error(Text::Fill("AOE Data is Not Exists key : {0}", aoe_id));
    return GetAoeCoords(area->points, centerPoint, direction);
}

CellList BattleCaster::GetAoeCoords(std::span<const NPoint> aoePoints, NPoint centerPoint, CHAR_DIR direction) const {
    CellList cells;
    for (NPoint offset : aoePoints) {
        // The centre is kept without any check, even when it lies outside the field.
        if (offset == NPoint()) {
            cells.push_back(centerPoint);
            continue;
        }
        const NPoint cell = Turned(offset, centerPoint, direction);
        // A shape does not reach across the middle. With a spawn area of 4, a shape centred on X =
        // 3 loses its cell at X = 4, and one centred on X = 4 loses its cell at X = 3.
        const bool is_on_same_half = (cell.X < spawnArea()) == (centerPoint.X < spawnArea());
        if (IsInBattleField(cell.X, cell.Y) && is_on_same_half) cells.push_back(cell);
    }
    return cells;
}

BattleRandom& BattleCaster::Random() {
    if (!m_rand) throw std::logic_error("BattleCaster is Not OPENED");
    return *m_rand;
}

bool BattleCaster::IsPassProbability(float prob) {
    // Fetched before the probability is looked at, so that a closed battle throws even for a
    // probability of 0. The && then skips the draw for 0.
    BattleRandom& random = Random();
    return prob != 0 && random.NextDouble() <= static_cast<double>(prob);
}

int BattleCaster::GetRandomNumberInRange(int rangeStart, int rangeLast) {
    return Random().Next(rangeStart, rangeLast);
}

IntList BattleCaster::GetRandomNumbers(int n_range_start, int n_range_last, int n_need_count) {
    IntList numbers;
    // The count is capped by the size of the range, or the loop could not end: five numbers wanted
    // from [0, 3) give three. A repeated number is dropped but has used up a draw, so draws of 1,
    // 1, 2, 0 give 1, 2, 0 after four draws.
    while (numbers.size() < std::min(n_need_count, n_range_last - n_range_start)) {
        const int number = GetRandomNumberInRange(n_range_start, n_range_last);
        if (!numbers.Contains(number)) numbers.push_back(number);
    }
    return numbers;
}

void BattleCaster::AddExtraManaRegen(int n_want_mana_count, BE_CHAR_SIDE side, int n_want_turn_from_next) {
    Rule().AddExtraManaRegen(n_want_mana_count, side, n_want_turn_from_next);
}

BeRuleBase& BattleCaster::Rule() const {
    if (!m_battle_rule) throw std::logic_error("BattleCaster is Not OPENED");
    return *m_battle_rule;
}

MSkillDesc& BattleCaster::NewSkillDesc(int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src) {
    return m_pool.Make<MSkillDesc>(m_pool, skill_db_id, skill_type, src);
}

}  // namespace BattleEngine
