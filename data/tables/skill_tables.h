// Every skill of the game, with the arguments that its battle class reads and its description shows.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/battle_enums.h"
#include "data/enums.h"
#include "data/table.h"

namespace GameData {

ENUM(ArgType, INTEGER, FLOAT, LIST);

// What a description shows of an argument: its base, its growth, or both added.
ENUM(SKILL_SHOW_TYPE, ONLY_ARG, ONLY_DELTA, ALL);

// One argument and what each reinforcement adds to it, as texts. A FLOAT is a number of percent ("12.5"), a LIST has
// neither brackets nor blanks ("1,2"), and an INTEGER may also be a word.
struct SkillArg {
    RECORD(SkillArg);

    // From the cells as a designer writes them: "12.5%", "[1, 2]", "3".
    static SkillArg FromCells(std::string_view amount, std::string_view delta);
    // Reads the two numbers anew from their texts.
    void ReadNumbers();

    std::string FIELD(arg);
    std::string FIELD(argDeltaByLv);
    ArgType FIELD(arg_type);
    // The two as a battle reads them, percentages as fractions; none for what is no number.
    std::optional<float> amount{};
    std::optional<float> growth{};
};

struct JoSkillDataRow {
    RECORD(JoSkillDataRow);
    static constexpr Guard GUARD{Catch::Any, Tell::NameAndCells};
    static constexpr int MaxArgs = 8;

    void Complete(const Cells& cells);

    // One argument as a description shows it; empty for a word. For an awakening skill the reinforcements are the
    // matching awakenings, and each that doesn't match counts half. Raises CellError when a growth is not a number.
    std::string GetArgWithDeltaByAwakenString(int n_arg_idx, int n_reinforcement_count, bool b_awaken_skill,
                                              int n_non_match_count, SKILL_SHOW_TYPE show_type) const;
    // The texts for the places {0}, {1}, ... of the skill's description.
    std::vector<std::string> GetAllArgWithDeltaByAwakenString(int n_reinforcement_count, bool b_awaken_skill,
                                                              int n_non_match_count, SKILL_SHOW_TYPE show_type) const;

    // A number of percent as a fraction; empty is 0.
    static float GetProbFromString(std::string_view text);

    int FIELD(id, KEY, Column("id", StrictInt));
    std::string FIELD(logic_script_name, Column("logic_script"));
    std::string FIELD(motion_script_name, Column("motion_script"));
    BattleEngine::BE_SKILL_TYPE FIELD(skill_type, Column("skill_type", IfEmpty(BattleEngine::BE_SKILL_TYPE::NONE)));
    int FIELD(need_mana, Column("need_mana"));  // -1 is all that the side has
    TargetOrder FIELD(target_order, Column("aoe_target_pos_of_line", IfEmpty(TargetOrder::FIRST)));
    std::vector<SkillArg> FIELD(arr_args);  // the filled argument cells, without gaps
    std::string FIELD(spr_name, Column("spr_name"));
    std::string FIELD(atlas_name, Atlas("atlas_name"));
    std::vector<int> FIELD(arr_can_be_locale_arg_idx);  // the arguments that the description shows
    bool FIELD(m_b_is_awaken_skill);
};
using JoSkillData = DictionaryTable<JoSkillDataRow>;

}  // namespace GameData
