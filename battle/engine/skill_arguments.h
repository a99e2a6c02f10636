// How a skill is set up for its owner, and how the arguments of its table row are read at that strength.
#pragma once

#include <array>

#include "battle/engine/battle_types.h"

namespace GameData {
struct JoSkillDataRow;
}

namespace BattleEngine {

// Which row a skill is opened with, under which trigger, and how far its owner has raised it.
struct SkillSetup {
    int lgd_id = 0;
    BE_SKILL_TYPE type{};
    int reinforce_count = 0;
    // A lent skill reads no arguments: it gets a Loan instead.
    bool need_set_arg = true;
    // The owner's matching and other artifacts, by which an awakening skill grows in place of reinforcement.
    int match_count = 0;
    int non_match_count = 0;
    // An area toward enemies in place of the owner's own areas; 0 for none.
    int aoe_id = 0;
    bool is_first_awaken = false;
    bool is_second_awaken = false;
    bool is_awaken_skill = false;
};

// Five columns counted from the middle of the field, or three rows.
using AoeFlags = std::array<bool, 5>;

// Each of these reads one argument with its growth. An argument that is missing, of another kind or no number is
// logged, and the result is what had been read by then.
namespace SkillArguments {

int ReadNumber(const GameData::JoSkillDataRow& row, int index, const SkillSetup& setup);
// As a fraction: 30% reads 0.3.
float ReadPercentage(const GameData::JoSkillDataRow& row, int index, const SkillSetup& setup);
// A list of places from 1 to place_count.
AoeFlags ReadPlaces(const GameData::JoSkillDataRow& row, int index, int place_count);

}  // namespace SkillArguments
}  // namespace BattleEngine
