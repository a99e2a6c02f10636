// Reading the arguments of a skill row.
#include "battle/engine/skill_arguments.h"

#include <algorithm>
#include <optional>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"

namespace BattleEngine::SkillArguments {
namespace {

using GameData::ArgType;
using GameData::JoSkillDataRow;
using GameData::SkillArg;

// Turns one entry of a skill row into a whole number, a fraction or a set of places. The readers
// let Find check the index and the kind before anything else, and ReadGrown relies on that, as it
// indexes the row unchecked. Base and growth are then added up from the setup's counts. Failures
// are logged and never thrown, so a faulty row still yields a value.
constexpr std::string_view NO_NUMBER = "Can't Set Skill Arg, It is Not a Number";

void LogFailure(std::string_view message, const JoSkillDataRow& row, int index, const SkillArg& argument) {
    Log::Error("{4}\nID:{0}, Index:{1}, Arg:{2}, Arg_Delta:{3}", row.id, index, argument.arg, argument.argDeltaByLv,
               message);
}

// The argument, when the row has it and it is of that kind.
const SkillArg* Find(const JoSkillDataRow& row, int index, ArgType kind, std::string_view wrong_kind_message) {
    if (index < 0 || index >= std::ssize(row.arr_args)) {
        LogFailure("Can't Set Skill Arg, There is No such Arg", row, index, {});
        return nullptr;
    }
    const SkillArg& argument = row.arr_args[index];
    if (argument.arg_type == kind) return &argument;
    LogFailure(wrong_kind_message, row, index, argument);
    return nullptr;
}

// An awakening skill grows by a step for each matching artifact, and by half a step for each other one.
float Growth(float step, const SkillSetup& setup) {
    // Reinforcement grows linearly: a step of 2 at count 3 adds 6. For an awakening skill with a
    // step of 10, two matching artifacts and one other add 20 + 5 = 25.
    if (!setup.is_awaken_skill) return static_cast<float>(setup.reinforce_count) * step;
    return step * static_cast<float>(setup.match_count) + step * static_cast<float>(setup.non_match_count) * 0.5f;
}

float ReadGrown(const JoSkillDataRow& row, int index, const SkillSetup& setup) {
    const SkillArg& argument = row.arr_args[index];
    // Without a matching artifact an awakening skill starts from 0, and its amount is not looked
    // at. With an amount of 30, a step of 10 and two other artifacts it reads 10.
    const bool has_base = !setup.is_awaken_skill || setup.match_count >= 1;
    const std::optional<float> base = has_base ? argument.amount : 0.0f;
    if (base && argument.growth) return Growth(*argument.growth, setup) + *base;
    LogFailure(NO_NUMBER, row, index, argument);
    // When only the growth is missing, the base still counts.
    return base.value_or(0);
}

}  // namespace

int ReadNumber(const JoSkillDataRow& row, int index, const SkillSetup& setup) {
    if (!Find(row, index, ArgType::INTEGER, "Can't Set Skill Arg, It is Not Integer value")) return 0;
    // The fraction is dropped only after growth is added: a base of 3 with a step of 1, one
    // matching artifact and one other gives 4.5 and reads 4.
    return Truncate(ReadGrown(row, index, setup));
}

float ReadPercentage(const JoSkillDataRow& row, int index, const SkillSetup& setup) {
    if (!Find(row, index, ArgType::FLOAT, "Can't Set Skill Arg, It is Not Percentage value")) return 0;
    return ReadGrown(row, index, setup);
}

AoeFlags ReadPlaces(const JoSkillDataRow& row, int index, int place_count) {
    AoeFlags flags{};
    const SkillArg* argument = Find(row, index, ArgType::LIST, "Can't Set Skill Arg, It is Not List value");
    if (!argument) return flags;

    // Text::Split would allocate, and skills are opened while a battle runs.
    const std::string_view list = argument->arg;
    // After the last piece end is the list's size, so start moves one past it and the loop ends.
    for (size_t start = 0, end = 0; start <= list.size(); start = end + 1) {
        end = std::min(list.find(',', start), list.size());
        const std::optional<int> place = Text::Parse<int>(list.substr(start, end - start));
        // The range check also guards the array below, so place_count must not exceed its five
        // flags. The first bad entry ends the reading, but earlier places stay set: "2,9,3" with
        // five places sets only flags[1].
        if (!place || *place < 1 || *place > place_count) {
            LogFailure("Can't Set Skill Arg, It is Not a Position", row, index, *argument);
            break;
        }
        flags[*place - 1] = true;
    }
    return flags;
}

}  // namespace BattleEngine::SkillArguments
