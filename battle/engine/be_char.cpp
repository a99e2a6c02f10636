// A character's opening and closing, its stats and its states.
#include "battle/engine/be_char.h"

#include "base/text.h"
#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// A dummy has no record to take its HP from.
constexpr int DUMMY_HP = 100;

bool IsDungeon(BATTLE_TYPE type) {
    return HasStageRow(type) || type == BATTLE_TYPE::RUNE_DUNGEON;
}

// The areas before and after the awakening; none unless both are given.
std::array<int, 2> AreasOf(const std::vector<int>& aoe_ids) {
    // A single id counts as none, and ids after the second are ignored.
    return aoe_ids.size() < 2 ? std::array{0, 0} : std::array{aoe_ids[0], aoe_ids[1]};
}

}  // namespace

void BeChar::Open(int inst_id, BattleCaster& bc, const BCharOpenParam& bcparam, BE_CHAR_SIDE side) {
    const GameData::JoCharAllyMasterRow* row = bc.m_lgd->GetCharAllyData(bcparam.m_n_db_id);
    // Thrown before Place, so a failed look-up leaves the character as it was.
    if (!row) throw BadOpenRecord(Text::Fill("Character {0} is not in the character table", bcparam.m_n_db_id));

    // Place wipes all values, so it must come before any other assignment.
    Place(inst_id, bc, bcparam.m_pos, side);
    m_n_db_id = bcparam.m_n_db_id;
    m_char_type = bcparam.m_b_is_raid_boss ? BE_CHAR_TYPE::RAID_BOSS : BE_CHAR_TYPE::NORMAL;
    m_char_class = row->class_type;
    // The record's own type replaces both flags of the row; it is not added to them.
    m_battle_type =
        bcparam.m_battle_type != CharBattleType::NONE ? bcparam.m_battle_type : row->battle_type1 | row->battle_type2;
    m_b_world_boss = bcparam.m_b_is_world_boss;
    // Lifts only the upper bound of the attack in m_stat_cur_AP; the lower one still holds.
    m_b_ignore_stat_limit = side == BE_CHAR_SIDE::ENEMY && IsDungeon(bc.m_world.m_battle_type);
    m_n_skill_order = bcparam.m_n_skill_order;
    m_ally_aoe_id = AreasOf(bcparam.m_ally_aoe_id);
    m_enemy_aoe_id = AreasOf(bcparam.m_enemy_aoe_id);
    OpenStats(bcparam);

    // Skills come last, when the side, areas and stats are in place. The record's skill list is
    // not handed on for a raid boss.
    if (bcparam.m_b_is_raid_boss) return OpenSkillForRaidBoss();
    OpenSkill(bcparam.m_l_skill_id);
}

// No stats or skills are opened, so apart from what is set here a dummy keeps the values that
// Close left.
void BeChar::OpenForDummy(int inst_id, BattleCaster& bc, NPoint position, BE_CHAR_SIDE side, int n_owner_inst_id) {
    Place(inst_id, bc, position, side);
    m_char_type = BE_CHAR_TYPE::DUMMY;
    m_n_owner_inst_id = n_owner_inst_id;
    m_stat_cur_HP = DUMMY_HP;
}

void BeChar::Place(int inst_id, BattleCaster& bc, NPoint position, BE_CHAR_SIDE side) {
    // Clears whatever an earlier battle left in this object before it is used again.
    Close();
    instanceId = inst_id;
    m_battle_caster = &bc;
    m_side = side;
    m_dir = side == BE_CHAR_SIDE::ALLY ? CHAR_DIR::EAST : CHAR_DIR::WEST;
    m_current_position = position;
}

void BeChar::OpenStats(const BCharOpenParam& bcparam) {
    m_stat_lv = bcparam.m_n_lv;
    m_stat_star = bcparam.m_n_star;
    m_stat_awaken = bcparam.m_n_awaken;
    // Throws on an empty list, which CheckBattleOpenParam has already refused. A stat without an
    // entry is stored as -1.
    m_stat_arti_match = bcparam.m_l_arti_param.at(0).m_n_match;
    m_stat_arti_non_match = bcparam.m_l_arti_param.at(0).m_n_mis_match;
    m_stat_first_attack = bcparam.GetIntStat(Stat::FIRST_ATTACK_POINT);
    // Provisional. ApplyStartHpPerc sets the real HP, from the base HP read on the next line.
    m_stat_cur_HP = 1;
    m_stat_base_HP = m_stat_birth_HP = bcparam.GetIntStat(Stat::HP);
    m_stat_base_AP = m_stat_birth_AP = bcparam.GetIntStat(Stat::AP);
    m_stat_base_DP = bcparam.GetIntStat(Stat::DP);
    m_stat_base_DP_P = bcparam.GetIntStat(Stat::DP_P);
    m_stat_base_CRI = bcparam.GetFloatStat(Stat::CRI);
    m_stat_base_CRI_DMG = bcparam.GetFloatStat(Stat::CRI_DMG);
    m_stat_base_CRI_R = bcparam.GetFloatStat(Stat::CRI_R);
    m_stat_base_DMG_INC = bcparam.GetFloatStat(Stat::DMG_INC);
    m_stat_base_DMG_DEC = bcparam.GetFloatStat(Stat::DMG_DEC);
}

void BeChar::ApplyStartHpPerc(float f_hp_perc) {
    m_stat_max_HP = m_stat_base_HP;
    // A full share takes the maximum as it is, without the detour through float, which cannot hold
    // every whole number above 16,777,216. A share above 1 gives no more than the maximum; 0.25 of
    // 800 gives 200.
    m_stat_cur_HP = f_hp_perc >= 1 ? m_stat_max_HP : RoundUp(static_cast<float>(m_stat_max_HP) * f_hp_perc);
}

void BeChar::Close() {
    // Resets only the part inherited from BeCharValues. The lists lie outside it, so a new list
    // has to be cleared here as well.
    static_cast<BeCharValues&>(*this) = {};
    m_l_bepskill.clear();
    m_l_appendix_skill.clear();
    m_l_onbirth_skill.clear();
    m_l_altered_status.Clear();
    m_l_applied_resurrection_as.clear();
}

// Counts columns back from the border between the halves. With a spawn area of 4, an ally in
// column 3 and an enemy in column 4 both have depth 0, an ally in column 0 has depth 3.
int BeChar::ColumnDepth(int spawn_area) const {
    return m_side == BE_CHAR_SIDE::ALLY ? spawn_area - position().X - 1 : position().X - spawn_area;
}

bool BeChar::StandsBefore(const BeChar& other) const {
    // Between two of the same side the spawn area cancels out. Equal depths give false both ways,
    // so this can serve as a strict order.
    return ColumnDepth(BeWorld::SPAWN_AREA_X) < other.ColumnDepth(BeWorld::SPAWN_AREA_X);
}

std::string BeChar::ToString() const {
    return Text::Fill("[BeChar : [{0}] inst id [{1}] DB id[{2}] Position {3} ]", m_side, instanceId, m_n_db_id,
                      m_current_position.ToString());
}

// Bounds are shares of the base attack. With a base of 1000 and shares of 2 and 0.5, an extra of
// 1500 gives 2000 and one of -800 gives 500. It needs an opened character, since the shares come
// from the caster's constants.
int BeChar::m_stat_cur_AP() const {
    const GameData::JoConstDataRow& constants = m_battle_caster->Constants();
    const float base = static_cast<float>(m_stat_base_AP);
    const int sum = WrapAdd(m_stat_base_AP, m_stat_extra_AP);
    const int most = RoundUp(base * constants.buff_max_ap);
    if (sum > most && !m_b_ignore_stat_limit) return most;
    return std::max(sum, RoundUp(base * constants.debuff_min_ap));
}

bool BeChar::isSilenced() const {
    return ExistsAlteredStatus(AlteredStatusType::SILENCE) || ExistsAlteredStatus(AlteredStatusType::ELECTRIC_SHOCK);
}

// Silence is not among these; isSilenced has to be asked separately.
bool BeChar::isDisActivatable() const {
    using enum AlteredStatusType;
    return ExistsAlteredStatus(SLEEP) || ExistsAlteredStatus(FREEZING) || ExistsAlteredStatus(PETRIFICATION) ||
           ExistsAlteredStatus(STUN) || ExistsAlteredStatus(PARALYSIS);
}

bool BeChar::isUntouchable() const {
    // TARGET outweighs TARGET_ONLY: a character that has both can be touched.
    return ExistsAlteredStatus(AlteredStatusType::TARGET_ONLY) && !ExistsAlteredStatus(AlteredStatusType::TARGET);
}

}  // namespace BattleEngine
