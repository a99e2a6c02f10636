// The door into the battle engine.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <string_view>

#include "battle/engine/battle_random.h"
#include "battle/engine/be_rule_lane.h"
#include "battle/engine/be_rule_raid.h"
#include "battle/engine/skill_registry.h"

namespace GameData {
struct JoConstDataRow;
}

namespace BattleEngine {

// Plays battles, one after another: Open, one TokenOver for each step, Close. The same record, tables, automatic-play
// flag and reservations always give the same events, shown or not. Skills, statuses and characters reach the world,
// the areas and the generator through it.
class BattleCaster {
    // First, so that it outlives every member that holds something of it.
    Pool m_pool;

public:
    static constexpr int DEFAULT_BATTLE_FIELD_WIDTH = BeWorld::GRID_W;
    static constexpr int DEFAULT_BATTLE_FIELD_HEIGHT = BeWorld::GRID_H;
    static constexpr int DEFAULT_BATTLE_SPAWN_AREA = BeWorld::SPAWN_AREA_X;

    // The registry has to outlive the caster.
    explicit BattleCaster(const SkillRegistry& skills);
    BattleCaster(const BattleCaster&) = delete;
    BattleCaster& operator=(const BattleCaster&) = delete;

    // Playing a battle. An error inside a step arrives as an exception, after which the caster can still be closed.

    // Opens a battle, in place of one that is still open. Throws BadOpenRecord before anything has happened.
    void Open(BattleOpenParam param);
    // Takes one step and reports it, unless the battle is paused.
    void TokenOver();
    // Ends the motion of the cast that the last step reported. A presentation calls it when the motion completes;
    // otherwise the next step does, so that a battle goes the same way whether it is shown or not.
    void EndMotion();
    // Queues and pays the active skill of that owner, between any two steps.
    void ReserveActiveSkill(BE_CHAR_SIDE side, int active_inst_id) { Rule().ReserveActiveSkill(side, active_inst_id); }
    // Ends the battle now with this result. The next step reports the end.
    void ApplyJudgeGame(BATTLE_RESULT result) { Rule().ForceGameEnd(result); }
    // Opens a battle and plays it, paused or not, until it is decided. The end is not reported; the caller closes.
    BATTLE_RESULT GetOnlyResult(BattleOpenParam param);
    // Recycles, and tells the handle.
    void Close();
    // Returns everything to the pools.
    void Recycle();

    // Doors for the developer tools.

    // Adds a character to a running battle, with its active skill, at the end of its side's list and of the token
    // list. Its record goes first, so that look-ups by data id find the newest.
    BeChar& PlaceChar(int inst_id, const BCharOpenParam& record, BE_CHAR_SIDE side);
    // Takes a character, its record and its active skills out of the battle without a death.
    void RemoveChar(BeChar& bchar);

    // The state of the battle.

    BATTLE_RESULT m_result() const { return m_battle_rule ? m_battle_rule->m_be_result : BATTLE_RESULT::NONE; }
    BE_PHASE m_be_phase() const { return m_battle_rule ? m_battle_rule->m_be_phase : BE_PHASE::NONE; }
    int GetStarCount() const { return Rule().GetStarCount(); }
    const CharList& m_l_allies() const { return m_world.m_l_allies; }
    const CharList& m_l_enemies() const { return m_world.m_l_enemies; }
    const CharList& m_l_token_chars() const { return m_world.m_l_token_chars; }
    const ActiveSkillList& m_l_ally_active_skills() const { return m_world.m_l_ally_active; }
    const ActiveSkillList& m_l_enemy_active_skills() const { return m_world.m_l_enemy_active; }
    std::span<const BCharOpenParam> m_l_ally_param() const { return m_world.Records(BE_CHAR_SIDE::ALLY); }
    std::span<const BCharOpenParam> m_l_enemies_param() const { return m_world.Records(BE_CHAR_SIDE::ENEMY); }
    int& m_n_last_target_instance_id() { return m_world.m_n_last_target_instance_id; }
    bool& m_b_is_auto_battle() { return m_world.m_b_is_auto_battle; }
    int m_n_stage_db_id() const { return m_world.m_n_stage_db_id; }
    int m_n_current_round() const { return m_world.m_n_cur_round; }
    int RandomSeed() const { return m_world.m_n_random_seed; }
    // The allies' mana.
    int m_n_cur_mana() const { return m_world.m_n_mana_cur_count; }
    int m_n_max_mana() const { return m_world.m_n_mana_max_count; }
    // Null outside a raid.
    BeChar* m_raid_boss_bchar() const;
    bool IsRaid() const { return m_rule_type == BattleRule::RAID; }

    // Characters. With ignoreDead the fallen stay in a list, with ignoreHide the hidden.

    // Those of a side that are in battle, without hit cells.
    CharList GetOwnSideCharList(BE_CHAR_SIDE side, bool ignoreDead) const;
    // Those in battle on the source's side, or on the other when it is charmed; the dying and hit cells included.
    CharList GetOwnSideCharList(const BeChar& srcBChar) const;
    // Those in battle on the other side. In a raid the allies get the hit cells and never the boss.
    CharList GetOppositeSideCharList(BE_CHAR_SIDE side, bool ignoreDead, bool ignoreHide) const;
    // The same without the fallen; for a charmed source, those of its own side.
    CharList GetOppositeSideCharList(const BeChar& srcBChar, bool ignoreHide) const;
    // Looks in the token list, which holds neither hit cells nor those that have disappeared. Null when not found.
    BeChar* GetBeCharInBattle(int instanceId) const;
    // Looks in both side lists.
    BeChar* GetBeCharAnySide(int instanceId) const;
    // The first open record of that side with that data id, or an empty one.
    const BCharOpenParam& GetBCharParam(BE_CHAR_SIDE side, int db_id) const;
    // Appends a closed character to a side's list, for the caller to open.
    BeChar& GetNewBeChar(BE_CHAR_SIDE side);
    void RemoveBCharInTokenList(BeChar& target);

    // The first user on that side, or null.
    BeUser* GetUserBySide(BE_CHAR_SIDE side) const;

    // The field. A world without a seed counts as not opened, and has the default size.

    int gridWidth() const { return RandomSeed() != 0 ? m_world.m_n_battle_field_width : DEFAULT_BATTLE_FIELD_WIDTH; }
    int gridHeight() const { return RandomSeed() != 0 ? m_world.m_n_battle_field_height : DEFAULT_BATTLE_FIELD_HEIGHT; }
    int spawnArea() const { return RandomSeed() != 0 ? m_world.m_n_spawn_area : DEFAULT_BATTLE_SPAWN_AREA; }
    bool IsInBattleField(int x, int y) const { return x >= 0 && y >= 0 && x < gridWidth() && y < gridHeight(); }
    // The cells of a shape, turned by the facing, that lie on the centre's half of the field. Throws for an unknown id.
    CellList GetAoeCoords(int aoe_id, NPoint centerPoint, CHAR_DIR direction) const;
    CellList GetAoeCoords(std::span<const NPoint> aoePoints, NPoint centerPoint, CHAR_DIR direction) const;

    // Chance. Every draw is part of the result. These throw while no battle is open.

    // Draws unless the probability is exactly 0.
    bool IsPassProbability(float prob);
    // A number in [rangeStart, rangeLast). Draws unless there is nothing to choose.
    int GetRandomNumberInRange(int rangeStart, int rangeLast);
    // So many different numbers of that range, or all of them, in the order drawn.
    IntList GetRandomNumbers(int n_range_start, int n_range_last, int n_need_count);
    // How many draws this battle has made.
    int DrawCount() const { return m_rand ? m_rand->DrawCount() : 0; }

    // Mana.

    int GetCurrentMana(BE_CHAR_SIDE side) const { return Rule().GetCurrentMana(side); }
    void RecoveryMana(BE_CHAR_SIDE wantSide, int wantManaCount) { Rule().RecoveryMana(wantSide, wantManaCount); }
    void UseMana(BE_CHAR_SIDE wantSide, int wantManaCount) { Rule().UseMana(wantManaCount, wantSide); }
    void AddExtraManaRegen(int n_want_mana_count, BE_CHAR_SIDE side, int n_want_turn_from_next);

    // Services for skills, statuses and characters.

    // The rule in use. Throws before the first battle.
    BeRuleBase& Rule() const;
    const GameData::JoConstDataRow& Constants() const { return *m_constants; }
    // The handle, or one that ignores everything.
    IMotionHandle& Report() { return m_motion_handle ? *m_motion_handle : m_silence; }
    // Reports a cast as this step, and remembers it for EndMotion.
    void ReportSkill(MSkillDesc& desc);
    Pool& pool() { return m_pool; }
    MSkillDesc& NewSkillDesc(int skill_db_id, BE_SKILL_TYPE skill_type, BeChar* src);
    // A new, unopened skill of the class with that script name, or null.
    BeSkillBase* NewSkill(std::string_view script_name) { return m_skills.Make(script_name, m_pool); }

    BeWorld m_world;
    BeRuleLane m_battle_rule_lane{*this};
    BeRuleRaid m_battle_rule_raid{*this};
    // One of the two; null before the first battle.
    BeRuleBase* m_battle_rule = nullptr;
    BattleRule m_rule_type = BattleRule::LANE;
    IMotionHandle* m_motion_handle = nullptr;
    const GameData::LocalGameData* m_lgd = nullptr;
    // The current descriptor: that of the cast in progress, until its motion ends. Statuses that are deleted meanwhile
    // are recorded in its after part.
    Kept<MSkillDesc> m_current_desc;

    // While it is set, TokenOver does nothing.
    bool m_b_pause_battle = false;
    // GetOnlyResult, too, logs the world to its handle.
    bool m_b_battle_log = false;

private:
    void OpenChecked(const BattleOpenParam& param);
    void LogWorld();
    void Step();
    BattleRandom& Random();

    const SkillRegistry& m_skills;
    const GameData::JoConstDataRow* m_constants = nullptr;
    // Present while a battle is open.
    std::optional<BattleRandom> m_rand;
    // The cast whose motion is being played.
    Kept<MSkillDesc> m_shown_desc;
    IMotionHandle m_silence;
};

}  // namespace BattleEngine
