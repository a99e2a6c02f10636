// The state of one battle that belongs to no single character, skill or rule.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "battle/engine/battle_open_param.h"
#include "battle/engine/be_a_skill_base.h"
#include "battle/engine/be_char.h"

namespace BattleEngine {

using ActiveSkillList = std::vector<Kept<BeASkillBase>>;

// Both sides with their mana and active skills, the turn order, the counters, and the limits that end a battle. One
// world serves all battles of its caster and keeps the characters that they use again and again.
class BeWorld {
public:
    static constexpr int GRID_W = GRID_COLUMNS;
    static constexpr int GRID_H = GRID_ROWS;
    static constexpr int SPAWN_AREA_X = 5;
    static constexpr int SPAWN_AREA_Y = 3;
    static constexpr int MAX_POOL_BECHAR_COUNT = 14;

    BeWorld();

    // Takes over the settings of a checked record. The characters are opened by the rule.
    void Open(const BattleOpenParam& param);

    // Returns the characters to their pool, lets go of the users, and sets the counters back.
    void Recycle();

    // A closed character from the pool, or a new one when the pool is empty.
    BeChar& GetRecycledBeChar();

    // Closes a character and returns it to the pool. The caller takes it off its lists.
    void RecycleBeChar(BeChar& bchar);

    // Each of these picks one of two fields by side.
    CharList& Chars(BE_CHAR_SIDE side) { return IsAlly(side) ? m_l_allies : m_l_enemies; }
    const CharList& Chars(BE_CHAR_SIDE side) const { return IsAlly(side) ? m_l_allies : m_l_enemies; }
    ActiveSkillList& Actives(BE_CHAR_SIDE side) { return IsAlly(side) ? m_l_ally_active : m_l_enemy_active; }
    int& Mana(BE_CHAR_SIDE side) { return IsAlly(side) ? m_n_mana_cur_count : m_n_enemy_mana_cur_count; }
    int& TotalEarnMana(BE_CHAR_SIDE side) { return IsAlly(side) ? totalEarnManaAlly : totalEarnManaEnemy; }

    // The open records of a side; none when its list is absent.
    std::span<const BCharOpenParam> Records(BE_CHAR_SIDE side) const;

    // The settings and both sides, for the battle log.
    std::string ToString() const;

    // The side lists: everyone in opening order, the fallen and a raid boss's hit cells included.
    CharList m_l_allies;
    CharList m_l_enemies;
    // The token list: who still takes turns, with the sides interleaved.
    CharList m_l_token_chars;
    SharedList<std::shared_ptr<BeUser>> m_l_users;
    SharedList<BCharOpenParam> m_l_ally_param;
    SharedList<BCharOpenParam> m_l_enemies_param;
    ActiveSkillList m_l_ally_active;
    ActiveSkillList m_l_enemy_active;

    BattleRule m_battle_rule = BattleRule::LANE;
    BATTLE_TYPE m_battle_type = BATTLE_TYPE::EXERCISE;
    FirstTurn m_who_first_turn = FirstTurn::RANDOM;
    int m_n_stage_db_id = 0;
    int m_n_random_seed = 0;
    int m_n_battle_field_width = 0;
    int m_n_battle_field_height = 0;
    int m_n_spawn_area = 0;
    // The allies' active skills are chosen automatically. The presentation sets it, and it outlasts the battle.
    bool m_b_is_auto_battle = false;
    bool m_b_use_custom_active_skills = false;
    bool m_b_disable_enemy_active = false;
    int m_n_boss_try_count = 0;
    float m_f_raid_boss_buff_factor = 0;

    int m_n_cur_round = 0;
    // Character turns that have ended.
    int m_n_passed_turn_count = 0;
    // The character whose death wiped out its side; -1 while both sides stand.
    int m_n_last_target_instance_id = -1;

    int m_n_mana_regen_duration = 0;
    int m_n_mana_regen_count = 0;
    int m_n_mana_max_count = 0;
    int m_n_mana_cur_count = 0;
    int m_n_enemy_mana_cur_count = 0;
    int totalEarnManaAlly = 0;
    int totalEarnManaEnemy = 0;

    // How the battle ends when neither side is wiped out. A turn of 0 sets no limit.
    bool m_b_use_force_end_game = false;
    int m_n_force_end_game_round = 0;
    int m_n_force_end_game_turn = 0;
    bool m_b_use_force_end_game_by_worldboss = false;
    BATTLE_RESULT m_force_end_game_result = BATTLE_RESULT::NONE;

private:
    static bool IsAlly(BE_CHAR_SIDE side) { return side == BE_CHAR_SIDE::ALLY; }

    void OpenLimits(const BattleOpenParam& param);
    void ApplyClearTerm(const GameData::LocalGameData& tables);
    void RecycleBeUser();

    std::vector<std::unique_ptr<BeChar>> m_all_chars;
    std::vector<BeChar*> m_bechar_pool;
};

}  // namespace BattleEngine
