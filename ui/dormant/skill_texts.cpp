/*
 * Fills a skill's localised text with the arguments of its data row, in the row's order.
 */
#include "ui/dormant/skill_texts.h"

#include "base/locale_ruler.h"
#include "data/local_game_data.h"
#include "state/present.h"

std::string GetSkillDescription(int skill_id) {
    const GameData::JoSkillDataRow* row = Tables().GetSkillData(skill_id);
    // An unknown skill gives a text that shows its id, not an empty one.
    if (!row) return Text::Fill("ERRORL_NO_SKILLDATA, ID : {0}", skill_id);
    std::vector<std::string> values;
    for (const GameData::SkillArg& argument : row->arr_args) {
        const std::string_view unit = argument.arg_type == GameData::ArgType::FLOAT ? "%" : "";
        // A FLOAT argument of "12A" becomes "12%"; other types get no unit.
        values.push_back(ConvertArgByType(argument.arg).append(unit));
    }
    return Text::FillFrom(LocaleText(LocaleSheet::SKILL_TEXT_DETAIL, skill_id),
                          std::vector<Text::Argument>(values.begin(), values.end()));
}

std::string ConvertArgByType(std::string_view arg) {
    return arg.ends_with('A') ? Text::Replace(arg, "A", "") : std::string(arg);
}
