// The defaults of an open record, and its check at the engine's door.
#include "battle/engine/battle_open_param.h"

#include <algorithm>
#include <array>

#include "base/text.h"
#include "battle/engine/be_world.h"
#include "data/local_game_data.h"

namespace BattleEngine {
namespace {

// A side's instance ids end where the next side's begin.
constexpr size_t MAX_SIDE_SLOTS = NumberOf(BE_CHAR_SIDE::ENEMY) - 1;

// Both lie far beyond the game's own. Skills grow with awakenings and artifacts, some in their number of hits.
constexpr int MAX_GROWTH_STEPS = 1000;
// Compared with the length of the whole skill list, so an id of 0 in it counts too.
constexpr size_t MAX_SKILLS = 32;

// It never returns, so code after a failed check may use what the check has proved, such as a
// table pointer that is not null.
[[noreturn]] void Refuse(std::string_view pattern, const auto&... arguments) {
    throw BadOpenRecord("The battle cannot be opened: " + Text::Fill(pattern, arguments...));
}

// Only 0 counts as left open. A negative value is kept as it is.
void FillDefault(int& value, int default_value) {
    if (value == 0) value = default_value;
}

// Reads the constants table, so game_data must have been checked before. It must run ahead of the
// grid and side checks: a spawnArea still at 0 would be refused, and a width of 0 would leave no
// cell to stand on.
void FillDefaults(BattleOpenParam& param) {
    // Any value other than LANE becomes RAID, and so has to meet the demand for a raid boss as
    // well.
    if (param.rule != BattleRule::LANE) param.rule = BattleRule::RAID;
    FillDefault(param.battleFieldWidth, BeWorld::GRID_W);
    FillDefault(param.battleFieldHeight, BeWorld::GRID_H);
    FillDefault(param.spawnArea, BeWorld::SPAWN_AREA_X);
    FillDefault(param.manaRegenDuration, 1);
    FillDefault(param.manaMaxCount, param.game_data->ConstData().maxMana);
    FillDefault(param.manaRegenCount, 1);
}

bool IsSlotFilled(const BCharOpenParam& record) {
    return record.m_n_db_id != 0;
}

// The two comparisons must agree: left of spawnArea for an ally, not left of it for an enemy. With
// a spawnArea of 4, column 3 is the ally's and column 4 the enemy's.
bool IsOnHalf(NPoint cell, BE_CHAR_SIDE side, const BattleOpenParam& param) {
    const bool is_on_field =
        cell.X >= 0 && cell.X < param.battleFieldWidth && cell.Y >= 0 && cell.Y < param.battleFieldHeight;
    return is_on_field && (cell.X < param.spawnArea) == (side == BE_CHAR_SIDE::ALLY);
}

// The field may be smaller than the grid but not larger. A spawnArea equal to GRID_W passes, yet
// leaves the enemy no column, so IsOnHalf then turns down every enemy.
bool FitsTheGrid(const BattleOpenParam& param) {
    return param.battleFieldWidth <= BeWorld::GRID_W && param.battleFieldHeight <= BeWorld::GRID_H &&
           param.spawnArea > 0 && param.spawnArea <= BeWorld::GRID_W;
}

bool HasKnownAreas(const BCharOpenParam& record, const GameData::LocalGameData& tables) {
    // An id of 0 stands for no area and needs no row. An empty list passes too; the least number
    // of areas toward enemies is checked in FaultOf.
    const auto is_known = [&](int aoe_id) { return aoe_id == 0 || tables.GetAoeData(aoe_id); };
    return std::ranges::all_of(record.m_enemy_aoe_id, is_known) && std::ranges::all_of(record.m_ally_aoe_id, is_known);
}

// Takes front() without looking, so FaultOf must rule out an empty artifact list first. Only the
// first entry is checked, the same one that BeChar::OpenStats reads.
bool HasPlausibleGrowth(const BCharOpenParam& record) {
    const ArtiParam& artifacts = record.m_l_arti_param.front();
    return std::ranges::all_of(std::array{record.m_n_awaken, artifacts.m_n_match, artifacts.m_n_mis_match},
                               [](int steps) { return steps >= -MAX_GROWTH_STEPS && steps <= MAX_GROWTH_STEPS; });
}

// What is wrong with a raid boss's season row; empty when nothing is.
std::string_view FaultOfSeason(int boss_id, const BattleOpenParam& param) {
    const GameData::JoSoloRaidSeasonRow* season = param.game_data->GetSoloRaidSeasonData(boss_id);
    if (!season) return "is a raid boss without a season";
    // Spare areas do no harm, but each skill needs one: three skills with two areas are refused,
    // two skills with three areas pass. The levels of the passives follow the same rule.
    if (season->m_active_aoe_ids.size() < season->m_active_skill_ids.size()) return "has an active skill without area";
    if (season->m_passive_req_lvs.size() < season->m_passive_skill_ids.size()) return "has a passive without level";
    // With at most 16 characters and 16 hit cells, a side stays within the 32 places of a
    // CharList.
    if (season->m_l_hit_aoe.size() > MAX_SIDE_CHARS) return "has too many hit cells";
    const auto is_on_half = [&](NPoint cell) { return IsOnHalf(cell, BE_CHAR_SIDE::ENEMY, param); };
    if (!std::ranges::all_of(season->m_l_hit_aoe, is_on_half)) return "has a hit cell outside the enemy's half";
    return {};
}

// What is wrong with a character's record; empty when nothing is.
std::string_view FaultOf(const BCharOpenParam& record, BE_CHAR_SIDE side, const BattleOpenParam& param) {
    // The first fault found is the one reported. The order matters where a later check builds on
    // an earlier one, as HasPlausibleGrowth does on the artifact counts.
    if (!param.game_data->GetCharAllyData(record.m_n_db_id)) return "is not in the character table";
    if (!IsOnHalf(record.m_pos, side, param)) return "stands outside its side's half of the field";
    if (record.m_l_arti_param.empty()) return "has no artifact counts";
    if (!HasPlausibleGrowth(record)) return "has absurd numbers of awakenings or artifacts";
    if (record.m_l_skill_id.size() > MAX_SKILLS) return "has too many skills";
    // BeChar keeps exactly two areas, before and after the awakening, and would take 0 for both if
    // one were missing.
    if (record.m_enemy_aoe_id.size() < 2) return "needs two areas toward enemies";
    if (!HasKnownAreas(record, *param.game_data)) return "has an area that is not in the area table";
    return record.m_b_is_raid_boss ? FaultOfSeason(record.m_n_db_id, param) : std::string_view();
}

void CheckSide(const SharedList<BCharOpenParam>& records, BE_CHAR_SIDE side, const BattleOpenParam& param) {
    // An absent list is a side without characters, which is no fault in itself.
    if (!records) return;
    // Two limits: all slots together, since an empty one uses up an instance id as well, and the
    // filled ones alone, which have to fit the engine's lists.
    if (records->size() > MAX_SIDE_SLOTS || std::ranges::count_if(*records, IsSlotFilled) > MAX_SIDE_CHARS) {
        Refuse("side {0} has too many characters", side);
    }
    for (size_t slot = 0; slot < records->size(); ++slot) {
        const BCharOpenParam& record = (*records)[slot];
        if (!IsSlotFilled(record)) continue;
        const std::string_view fault = FaultOf(record, side, param);
        // The fault ends the sentence, so every text from FaultOf and FaultOfSeason has to start
        // with a verb. The slot counts from 0 and includes empty ones.
        if (!fault.empty()) Refuse("character {0} in slot {1} of side {2} {3}", record.m_n_db_id, slot, side, fault);
    }
}

// Empty slots ahead of the boss are skipped. An absent list, or one with empty slots only, has no
// leader, so a raid without enemies is refused.
bool IsLedByRaidBoss(const SharedList<BCharOpenParam>& records) {
    if (!records) return false;
    const auto first = std::ranges::find_if(*records, IsSlotFilled);
    return first != records->end() && first->m_b_is_raid_boss;
}

}  // namespace

// The defaults are written into the caller's record, and stay there even when a later check
// throws.
void CheckBattleOpenParam(BattleOpenParam& param) {
    if (!param.game_data) Refuse("it has no tables");
    FillDefaults(param);
    if (!FitsTheGrid(param)) Refuse("its field does not fit the grid");
    CheckSide(param.l_allies_param, BE_CHAR_SIDE::ALLY, param);
    CheckSide(param.l_enemies_param, BE_CHAR_SIDE::ENEMY, param);
    if (param.rule == BattleRule::RAID && !IsLedByRaidBoss(param.l_enemies_param)) {
        Refuse("the first enemy of a raid is no raid boss");
    }
    // Other battle types may carry any stage id, since it is not looked up for them.
    if (HasStageRow(param.battle_type) && !param.game_data->GetChapterStageData(param.stage_db_id)) {
        Refuse("stage {0} is not in the stage table", param.stage_db_id);
    }
    if (param.l_users && std::ranges::count(*param.l_users, nullptr) > 0) Refuse("one of its users is missing");
}

}  // namespace BattleEngine
