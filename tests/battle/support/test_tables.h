// Small game tables for battles, built in a few lines.
#pragma once

#include <string_view>
#include <vector>

#include "battle/engine/battle_open_param.h"
#include "data/local_game_data.h"

namespace BattleEngine {

// The areas that the tables start with.
enum TestArea { ONE_CELL = 1, WHOLE_ROW = 2, WHOLE_COLUMN = 3, WHOLE_SIDE = 4, CROSS = 14 };

// The characters that the tables start with. All are SSR; their skills are upgraded from awakening 1 on, their areas
// from awakening 3, and every awakening reinforces every skill.
enum TestChar { DEALER = 1, TANKER = 2, SUPPORTER = 3 };

// One character of a test battle, such as {.at = {4, 1}, .ap = 250, .skills = {0, 7}}.
struct Fighter {
    // Its open record. Its place in its list is its skill order.
    BCharOpenParam ToRecord(int skill_order = 0) const;

    NPoint at{};
    int id = DEALER;
    int hp = 1000;
    int ap = 100;
    int dp = 0;
    int dp_p = 0;
    float cri = 0;
    float cri_dmg = 0.5f;
    float cri_r = 0;
    float dmg_inc = 0;
    float dmg_dec = 0;
    int first_attack = 0;
    float hp_share = 1;
    int level = 1;
    int awaken = 0;
    ArtiParam artifacts{};
    int area = ONE_CELL;
    int ally_area = 0;
    CharBattleType battle_type = CharBattleType::NONE;
    bool is_world_boss = false;
    bool is_raid_boss = false;
    // The active skill first, or 0.
    std::vector<int> skills{};
};

// The open records of a side.
SharedList<BCharOpenParam> Party(const std::vector<Fighter>& fighters);

// Tables in which damage can be worked out by hand: a normal attack deals its AP, a defence of p lets 100 / (100 + p)
// through, and no round or column gives a bonus. They hold every status, and a row for every skill that is lent. A row
// that one of the functions returns may be changed until the next call; nothing may be added while a battle is open.
class TestTables {
public:
    TestTables();

    // Adds or replaces a skill. Arguments are written as in the sheet, with their growth after a plus sign: {"150%",
    // "2+1", "10%+2%", "[1,3]"}.
    GameData::JoSkillDataRow& AddSkill(int id, BE_SKILL_TYPE type, std::string_view script_name,
                                       const std::vector<std::string_view>& arguments = {}, int need_mana = 0);
    GameData::JoCharAllyMasterRow& AddChar(int id, ClassType class_type);
    void AddArea(int id, std::vector<NPoint> points);
    GameData::JoChapterStageRow& AddStage(int id);
    // Adds the boss's character row as well. Its normal attack has ONE_CELL.
    GameData::JoSoloRaidSeasonRow& AddRaidBoss(int id, std::vector<NPoint> hit_cells);
    GameData::JoConstDataRow& Constants();
    void RemoveStatus(AlteredStatusType type);

    // The tables, with their look-ups up to date.
    const GameData::LocalGameData& Data();

private:
    void AddStatuses();

    GameData::LocalGameData m_data;
};

}  // namespace BattleEngine
