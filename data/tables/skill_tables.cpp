/*
 * Turns the argument cells of a skill row into typed arguments and writes them as the texts a
 * description shows. While a row is loaded, Complete splits its filled cells through FromCells,
 * which also reads the numbers for battles, and then formats them as a trial. Later calls take the
 * same path: GetArgWithDeltaByAwakenString builds a Showing from the reinforcement counts and
 * hands it to PercentageText or IntegerText, while lists pass through unchanged.
 */
#include "data/tables/skill_tables.h"

#include <algorithm>
#include <optional>

#include "base/numbers.h"
#include "data/row_reader.h"

namespace GameData {

namespace {

// Both ends belong to the range: 10001 and 19999 are awakening skills, 10000 and 20000 are not.
constexpr int FIRST_AWAKEN_SKILL_ID = 10001;
constexpr int LAST_AWAKEN_SKILL_ID = 19999;

// How far a skill has grown, and which parts of one of its arguments a description therefore shows.
struct Showing {
    // Outside awakening skills a negative count is raised to 0 and mismatches are dropped.
    Showing(const SkillArg& arg, int steps, bool is_awaken_skill, int mismatches, SKILL_SHOW_TYPE type)
        : steps(is_awaken_skill ? steps : std::max(steps, 0)), half_steps(is_awaken_skill ? mismatches : 0) {
        // Compares the text, so a growth of "0" counts as fixed, but "0.0" or an empty cell
        // doesn't.
        const bool is_fixed = arg.argDeltaByLv == "0";
        const bool is_locked = is_awaken_skill && steps < 1;
        // A fixed argument has no growth to show, so ONLY_DELTA falls back to its base. In the
        // other types an awakening skill without a matching awakening hides the base.
        shows_base = type == SKILL_SHOW_TYPE::ONLY_DELTA ? is_fixed : !is_locked;
        shows_growth = type != SKILL_SHOW_TYPE::ONLY_ARG && !is_fixed;
    }

    int steps;
    int half_steps;
    bool shows_base;
    bool shows_growth;
};

// Adds up fractions and multiplies by 100 at the end. For an awakening skill with base "12.5",
// growth "2.5", two steps and one mismatch it is 0.125 + 0.05 + 0.0125, shown as "18.75%".
std::string PercentageText(const SkillArg& arg, const Showing& showing) {
    float value = showing.shows_base ? JoSkillDataRow::GetProbFromString(arg.arg) : 0;
    if (showing.shows_growth) {
        const float delta = JoSkillDataRow::GetProbFromString(arg.argDeltaByLv);
        value += static_cast<float>(showing.steps) * delta;
        value += static_cast<float>(showing.half_steps) * delta * 0.5f;
    }
    return Text::Fill("{0:#0.##}%", value * 100);
}

// A word gives an empty text before its growth is looked at. For an awakening skill, base "10" and
// growth "3" with two steps and one mismatch give 10 + 6 + 1 = 17, since the half step of 1.5 is
// truncated.
std::string IntegerText(const SkillArg& arg, const Showing& showing) {
    const std::optional<int> base = Text::Parse<int>(arg.arg);
    if (!base) return {};
    int value = showing.shows_base ? *base : 0;
    if (showing.shows_growth) {
        const int delta = StrictInt(arg.argDeltaByLv);
        value = WrapAdd(value, WrapMul(delta, showing.steps));
        value = WrapAdd(value, Truncate(static_cast<float>(WrapMul(delta, showing.half_steps)) * 0.5f));
    }
    return Text::Format(value);
}

// Strips the run of brackets at either end and keeps inner ones: "[[1],[2]]" becomes "1],[2". A
// text of nothing but brackets becomes empty.
std::string_view WithoutOuterBrackets(std::string_view text) {
    const size_t first = text.find_first_not_of("[]");
    return first == std::string_view::npos ? std::string_view()
                                           : text.substr(first, text.find_last_not_of("[]") + 1 - first);
}

std::string_view DefaultLogicScript(BattleEngine::BE_SKILL_TYPE type) {
    if (IsActiveFamily(type)) return "BeActive_Basic";
    return IsNormalFamily(type) ? "BeNormal_Ap" : "";
}

}  // namespace

SkillArg SkillArg::FromCells(std::string_view amount, std::string_view delta) {
    SkillArg argument;
    if (amount.ends_with('%')) {
        argument = {Text::Replace(amount, "%", ""), Text::Replace(delta, "%", ""), ArgType::FLOAT};
    } else if (amount.starts_with('[')) {
        argument = {Text::Replace(WithoutOuterBrackets(amount), " ", ""), std::string(delta), ArgType::LIST};
    } else {
        argument = {std::string(amount), std::string(delta), ArgType::INTEGER};
    }
    // Has to come last, because ReadNumbers goes by arg_type: "12.5%" is kept as "12.5" and read
    // as 0.125.
    argument.ReadNumbers();
    return argument;
}

// An empty cell is no share, but counts as the number 0.
void SkillArg::ReadNumbers() {
    const auto read = [this](std::string_view text) -> std::optional<float> {
        if (arg_type == ArgType::INTEGER && text.empty()) return 0.0f;
        const std::optional<float> number = Text::Parse<float>(text);
        return number && arg_type == ArgType::FLOAT ? *number / 100 : number;
    };
    amount = read(arg);
    growth = read(argDeltaByLv);
}

void JoSkillDataRow::Complete(const Cells& cells) {
    m_b_is_awaken_skill = id >= FIRST_AWAKEN_SKILL_ID && id <= LAST_AWAKEN_SKILL_ID;
    if (logic_script_name.empty()) logic_script_name = DefaultLogicScript(skill_type);

    for (int column = 0; column < MaxArgs; ++column) {
        const Cells amount = cells.At(Text::Fill("arg_{0}", column));
        if (amount.IsEmpty()) continue;
        const Cells delta = cells.At(Text::Fill("arg_{0}_delta_by_awaken", column));
        // The place in arr_args, not the column's number: with arg_0 and arg_2 filled, arg_2 gets
        // index 1.
        const auto index = static_cast<int>(arr_args.size());
        arr_args.push_back(SkillArg::FromCells(amount.Text(), delta.Text()));

        // Showing the base and then one reinforcement finds a bad number in the cell that holds it.
        const auto shown = [&](SKILL_SHOW_TYPE type) {
            return GetArgWithDeltaByAwakenString(index, 1, false, 0, type);
        };
        // Words give an empty text, so they stay in arr_args but take no place in the description.
        if (amount.Parse([&](std::string_view) { return shown(SKILL_SHOW_TYPE::ONLY_ARG); }).empty()) continue;
        delta.Parse([&](std::string_view) { return shown(SKILL_SHOW_TYPE::ALL); });
        arr_can_be_locale_arg_idx.push_back(index);
    }
}

std::string JoSkillDataRow::GetArgWithDeltaByAwakenString(int n_arg_idx, int n_reinforcement_count, bool b_awaken_skill,
                                                          int n_non_match_count, SKILL_SHOW_TYPE show_type) const {
    const SkillArg& arg = arr_args.at(static_cast<size_t>(n_arg_idx));
    if (arg.arg_type == ArgType::LIST) return arg.arg;
    const Showing showing(arg, n_reinforcement_count, b_awaken_skill, n_non_match_count, show_type);
    return arg.arg_type == ArgType::FLOAT ? PercentageText(arg, showing) : IntegerText(arg, showing);
}

std::vector<std::string> JoSkillDataRow::GetAllArgWithDeltaByAwakenString(int n_reinforcement_count,
                                                                          bool b_awaken_skill, int n_non_match_count,
                                                                          SKILL_SHOW_TYPE show_type) const {
    std::vector<std::string> texts;
    for (int index : arr_can_be_locale_arg_idx) {
        texts.push_back(
            GetArgWithDeltaByAwakenString(index, n_reinforcement_count, b_awaken_skill, n_non_match_count, show_type));
    }
    return texts;
}

float JoSkillDataRow::GetProbFromString(std::string_view text) {
    return GetFloatFromString(text) / 100;
}

}  // namespace GameData
