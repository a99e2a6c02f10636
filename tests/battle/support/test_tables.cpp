// The rows that test tables start with, and the adding of more.
#include "tests/battle/support/test_tables.h"

#include <algorithm>

namespace BattleEngine {
namespace {

using Category = AlteredStatusCategory;

// The rows of the skills that statuses lend.
constexpr int FIRST_LENT_SKILL = 20001;
// Inclusive: the constructor adds a row for this id as well.
constexpr int LAST_LENT_SKILL = 20050;
// Lies outside the range above and therefore gets its row separately.
constexpr int LENT_IMMORTALITY = 1041;

// The categories of the types up to `last`, from where the entry before ends.
struct StatusKind {
    // Inclusive. An entry covers the types after the `last` of the entry before it, up to and
    // including its own.
    AlteredStatusType last;
    Category first_category;
    // NONE for types that belong to one category.
    Category second_category = Category::NONE;
};

// Has to stay in the ascending order of the enum, because AddStatuses searches it by bisection,
// and has to end with MAX, so that the search finds an entry for each type. A type just after HIDE
// and up to HEAL, for example, gets GOOD_EFFECT and HEAL. A type that is inserted into the enum
// silently takes the categories of the range it falls into.
constexpr StatusKind STATUS_KINDS[] = {
    {AlteredStatusType::HIDE, Category::GOOD_EFFECT, Category::EXCEPTION},
    {AlteredStatusType::HEAL, Category::GOOD_EFFECT, Category::HEAL},
    {AlteredStatusType::INC_DMG_DEC, Category::GOOD_EFFECT, Category::BUFF},
    {AlteredStatusType::INC_RECEIVE_DMG, Category::BAD_EFFECT, Category::DEBUFF},
    {AlteredStatusType::DEFENSE_UP, Category::GOOD_EFFECT, Category::BUFF},
    {AlteredStatusType::SHIELD_COUNT, Category::GOOD_EFFECT, Category::SHIELD},
    {AlteredStatusType::COUNTER_DEBUFF_DEC_DP, Category::GOOD_EFFECT, Category::GIVE_SKILL},
    {AlteredStatusType::INC_DOT_TIME, Category::GOOD_EFFECT, Category::BUFF},
    {AlteredStatusType::GIVE_DEC_DOT_IMMUNITY, Category::GOOD_EFFECT, Category::GIVE_SKILL},
    {AlteredStatusType::ELECTRIC_SHOCK, Category::BAD_EFFECT, Category::DOT},
    {AlteredStatusType::DEC_DOT_IMMUNITY, Category::BAD_EFFECT, Category::DEBUFF},
    {AlteredStatusType::CHARM, Category::BAD_EFFECT, Category::MEZ},
    {AlteredStatusType::RESURRECTION, Category::EXCEPTION},
    {AlteredStatusType::LINK_SUB, Category::EXCEPTION, Category::CONNECT},
    {AlteredStatusType::PROVOKE, Category::EXCEPTION},
    {AlteredStatusType::BAN_COUNTER, Category::GOOD_BAN},
    {AlteredStatusType::BAN_HEAL, Category::BAD_BAN, Category::BAN},
    {AlteredStatusType::BAN_DOT_BURN_ALL, Category::GOOD_BAN},
    {AlteredStatusType::DEATH_HEAL, Category::BAD_EFFECT},
    {AlteredStatusType::DMG_SPREAD, Category::EXCEPTION, Category::CONNECT},
    {AlteredStatusType::INC_RECEIVE_DMG_CRI, Category::BAD_EFFECT, Category::DEBUFF},
    {AlteredStatusType::CURSE, Category::BAD_EFFECT},
    {AlteredStatusType::WEAKEN, Category::BAD_EFFECT, Category::DEBUFF},
    {AlteredStatusType::SHIELD_DISREGARD, Category::GOOD_EFFECT, Category::BUFF},
    {AlteredStatusType::INC_RECEIVE_DMG_HIDE_NONE, Category::BAD_EFFECT, Category::DEBUFF},
    {AlteredStatusType::ACTIVE_ONLY, Category::EXCEPTION},
    {AlteredStatusType::INFECTION, Category::BAD_EFFECT, Category::DOT},
    {AlteredStatusType::GIVE_INFECTION, Category::GOOD_EFFECT, Category::GIVE_SKILL},
    {AlteredStatusType::ALL_BAN_IMMUNITY, Category::GOOD_BAN},
    {AlteredStatusType::MAX, Category::EXCEPTION},
};

// All offsets up to so many columns and rows from the centre.
std::vector<NPoint> Block(int columns, int rows) {
    std::vector<NPoint> points;
    // Runs to both sides of the centre: Block(4, 2) has 9 times 5, or 45, offsets and Block(0, 0)
    // just the centre. On a side with columns 0 to 4 and rows 0 to 2, offsets of 4 and 2 reach the
    // far edge even from a corner.
    for (int x = -columns; x <= columns; ++x) {
        for (int y = -rows; y <= rows; ++y) points.emplace_back(x, y);
    }
    return points;
}

GameData::SkillArg ArgumentOf(std::string_view text) {
    // Splits at the first plus sign: "2+1" becomes base 2 with growth 1. Without a plus, `substr`
    // takes the whole text and the growth is 0, so "150%" stays the same at each skill level.
    const size_t plus = text.find('+');
    return GameData::SkillArg::FromCells(text.substr(0, plus), plus == text.npos ? "0" : text.substr(plus + 1));
}

// Neutral values where a constant would otherwise bend the damage, so that a test can state its
// expected numbers by hand. MakeConstantsLively in the trial battles overrides some of them.
void SetPlainConstants(GameData::JoConstDataRow& constants) {
    constants.maxMana = 10;
    constants.n_min_active_mana = 3;
    constants.force_stage_battle_end_round = 30;
    constants.force_raid_battle_end_round = 10;
    constants.force_pvp_battle_end_round = 20;
    constants.m_f_raid_boss_try_buff_factor = 0.05f;
    constants.formula_dp_const = constants.formula_dmg_const = constants.formula_cri_dmg_const = 1;
    // These two give a defence of 100 the factor 100 / (100 + 100), or one half.
    constants.m_f_battle_dp_val_A = 1;
    constants.m_n_battle_dp_val_B = 100;
    // Far beyond the forced ends at rounds 30, 10 and 20 above, and the one amount is 0 besides,
    // so no round bonus disturbs a long test.
    constants.battle_buff_round = 1000;
    constants.battle_buff_amounts = {0};
    constants.field_dmg_bonus = {1, 1, 1, 1, 1};
    constants.buff_max_ap = 4;
    constants.debuff_min_ap = 0.25f;
    constants.battle_max_dmg_dec = constants.battle_max_defense_up = 0.75f;
    constants.battle_max_receive_dmg = 1;
    constants.jump_attack_defence_bonus = 0.25f;
    constants.back_attack_defence_bonus = 0.125f;
    constants.enemy_hp_base_dmg_limit = 10;
}

}  // namespace

// Copies the fighter's fields into the form that the engine opens. The stats are passed as plain
// numbers, so hp and ap don't grow with `level`.
BCharOpenParam Fighter::ToRecord(int skill_order) const {
    BCharOpenParam record(id, at, level, 1, awaken, {artifacts},
                          {{Stat::HP, hp},
                           {Stat::AP, ap},
                           {Stat::DP, dp},
                           {Stat::DP_P, dp_p},
                           {Stat::CRI, cri},
                           {Stat::CRI_DMG, cri_dmg},
                           {Stat::CRI_R, cri_r},
                           {Stat::DMG_INC, dmg_inc},
                           {Stat::DMG_DEC, dmg_dec},
                           {Stat::FIRST_ATTACK_POINT, first_attack}});
    record.m_n_skill_order = skill_order;
    record.m_f_cur_hp_perc = hp_share;
    record.m_l_skill_id = skills;
    // The list takes two entries; the same area in both keeps a fighter's reach the same whichever
    // of them is used.
    record.m_enemy_aoe_id = {area, area};
    // With 0 the record keeps the ally areas that its constructor gave it.
    if (ally_area != 0) record.m_ally_aoe_id = {ally_area, ally_area};
    record.m_battle_type = battle_type;
    record.m_b_is_world_boss = is_world_boss;
    record.m_b_is_raid_boss = is_raid_boss;
    return record;
}

SharedList<BCharOpenParam> Party(const std::vector<Fighter>& fighters) {
    std::vector<BCharOpenParam> records;
    // The size is read before the record is pushed, so the skill orders run 0, 1, 2 in the order
    // of the list.
    for (const Fighter& fighter : fighters) records.push_back(fighter.ToRecord(static_cast<int>(records.size())));
    return Share(std::move(records));
}

// Fills the tables with the least that a battle needs: constants, statuses, areas, three
// characters, the plain attack and the lent skills. A test adds its own rows on top.
TestTables::TestTables() {
    SetPlainConstants(Constants());
    AddStatuses();
    AddArea(ONE_CELL, Block(0, 0));
    AddArea(WHOLE_ROW, Block(4, 0));
    AddArea(WHOLE_COLUMN, Block(0, 2));
    AddArea(WHOLE_SIDE, Block(4, 2));
    AddArea(CROSS, {{0, 0}, {1, 0}, {-1, 0}, {0, 1}, {0, -1}});
    AddChar(DEALER, ClassType::DEALER);
    AddChar(TANKER, ClassType::TANKER);
    AddChar(SUPPORTER, ClassType::SUPPORTER);
    // Id 0 stands for the plain attack, which Fighter uses in place of a missing active skill and
    // SkillOf takes by default.
    AddSkill(0, BE_SKILL_TYPE::NORMAL, "BeNormal_Ap", {"100%"});
    AddSkill(LENT_IMMORTALITY, BE_SKILL_TYPE::NONE, "");
    // These rows have no arguments and no trigger; they are there so that a status that lends such
    // a skill finds a row. A test can replace one by calling AddSkill with its id.
    for (int id = FIRST_LENT_SKILL; id <= LAST_LENT_SKILL; ++id) AddSkill(id, BE_SKILL_TYPE::NONE, "");
}

void TestTables::AddStatuses() {
    for (AlteredStatusType type : ValuesOf<AlteredStatusType>()) {
        // Finds the first entry whose `last` is not below the type. The result is dereferenced at
        // once, which relies on the closing MAX entry.
        const StatusKind& kind = *std::ranges::lower_bound(STATUS_KINDS, type, {}, &StatusKind::last);
        GameData::JoAlteredStatusRow& row = m_data.m_altered_status.m_rows.emplace_back();
        row.type = type;
        row.locale_id = NumberOf(type);
        row.category_1 = kind.first_category;
        row.category_2 = kind.second_category;
    }
}

void TestTables::RemoveStatus(AlteredStatusType type) {
    // The look-ups still know the old rows until Data is called again.
    std::erase_if(m_data.m_altered_status.m_rows, [&](const auto& row) { return row.type == type; });
}

GameData::JoSkillDataRow& TestTables::AddSkill(int id, BE_SKILL_TYPE type, std::string_view script_name,
                                               const std::vector<std::string_view>& arguments, int need_mana) {
    // A row with this id is dropped from both places that hold skill rows before the new one goes
    // into the first. Otherwise the old and the new row would stand side by side.
    const auto has_this_id = [id](const GameData::JoSkillDataRow& row) { return row.id == id; };
    std::erase_if(m_data.m_skill_data.m_rows, has_this_id);
    std::erase_if(m_data.m_skill_data.m_d_rows.m_rows, has_this_id);

    GameData::JoSkillDataRow& row = m_data.m_skill_data.m_rows.emplace_back();
    row.id = id;
    row.skill_type = type;
    row.logic_script_name = script_name;
    row.need_mana = need_mana;
    // True for 10001 to 19999. The lent skills, 1041 and 20001 to 20050, fall outside.
    row.m_b_is_awaken_skill = id > 10000 && id < 20000;
    for (std::string_view argument : arguments) row.arr_args.push_back(ArgumentOf(argument));
    return row;
}

GameData::JoCharAllyMasterRow& TestTables::AddChar(int id, ClassType class_type) {
    // Appends without looking for an older row, unlike AddSkill, so an id should be added once.
    // The ids 1 to 3 are taken by the constructor.
    GameData::JoCharAllyMasterRow& row = m_data.m_char_ally_master.Rows().emplace_back();
    row.id = id;
    row.class_type = class_type;
    row.rarity = GameData::Rarity::SSR;
    GameData::SkillTree& tree = row.skill_tree;
    tree.active_awaken_period = tree.skill_1_awaken_period = tree.skill_2_awaken_period = 1;
    // Bits 1 to 15 are set and bit 0 is clear: awakenings from 1 on reinforce the skill, awakening
    // 0 does not.
    tree.active_awaken_history = tree.skill_1_awaken_history = tree.skill_2_awaken_history = 0xFFFE;
    tree.aoe_awaken_period = 3;
    return row;
}

// Points are offsets from the centre, as Block makes them. The ids 1 to 4 and 14 are taken by the
// constructor.
void TestTables::AddArea(int id, std::vector<NPoint> points) {
    GameData::JoAoeRow& row = m_data.m_aoe.Rows().emplace_back();
    row.id = id;
    row.points = std::move(points);
}

GameData::JoChapterStageRow& TestTables::AddStage(int id) {
    GameData::JoChapterStageRow& row = m_data.m_chapter_stage.Rows().emplace_back();
    row.m_n_id = id;
    return row;
}

GameData::JoSoloRaidSeasonRow& TestTables::AddRaidBoss(int id, std::vector<NPoint> hit_cells) {
    // The boss fights as a Fighter with this id, so it needs a character row besides its season
    // row.
    AddChar(id, ClassType::NORMAL);
    GameData::JoSoloRaidSeasonRow& row = m_data.m_solo_raid_season.Rows().emplace_back();
    row.m_n_boss_id = id;
    row.m_l_hit_aoe = std::move(hit_cells);
    row.m_n_normal_aoe_id = ONE_CELL;
    return row;
}

GameData::JoConstDataRow& TestTables::Constants() {
    return m_data.m_const_data.m_row;
}

const GameData::LocalGameData& TestTables::Data() {
    // Rebuilds on each call, because rows are changed through the references that the functions
    // above return. Call it after the last change. The object stays the same, so an earlier
    // pointer to it remains valid.
    m_data.BuildLookups();
    return m_data;
}

}  // namespace BattleEngine
