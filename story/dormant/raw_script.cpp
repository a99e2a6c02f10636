/*
 * Builds the tutorial data from a JSON sketch of three levels: scenarios, their sequences, and the
 * directors of each sequence. ReadRawScript walks the upper two and numbers what it keeps, and
 * PackageOf turns the lowest into a package. The keys of scenarios and sequences serve only to
 * spot comments; the names in the result come from the numbers.
 */
#include "story/dormant/raw_script.h"

#include "base/json.h"
#include "base/text.h"
#include "ui/panel_type.h"

namespace Tutorial {
namespace {

bool IsComment(std::string_view key) {
    // Matches anywhere in the key, so "comment_2" and "old comment" are skipped as well. The case
    // of the letters counts.
    return key.find("comment") != key.npos;
}

// Each known key fills its own part, so one sequence may hold several directors. Unknown keys, and
// with them comments, change nothing.
DirectorPkg PackageOf(const Json& sequence) {
    DirectorPkg package;
    for (const auto& [kind, value] : sequence.Members()) {
        const std::string text(value.AsText());
        if (kind == "BackgroundDirector") package.m_background_dp = {.m_b_is_on = true, .m_b_include = true};
        if (kind == "ButtonDirector") package.m_button_dp = {.m_onbutton_name = text, .m_b_include = true};
        if (kind == "ConditionWaitingDirector") package.m_condition_waiting_dp.m_b_include = true;
        if (kind == "FocusDirector") {
            package.m_focus_dp = {
                .m_b_is_on = true, .m_focus_panel = std::string(NameOf(GAME_PANEL_TYPE::None)), .m_b_include = true};
        }
        if (kind == "RunMethodDirector") package.m_run_method_dp = {.m_method_name = text, .m_b_include = true};
        if (kind == "StoryDirector") package.m_story_dp = {.m_story_id = text, .m_b_include = true};
        if (kind == "ManualDirector") package.m_manual_dp = {.m_manual_type = text, .m_b_include = true};
        if (kind == "TimeWaitingDirector") package.m_time_waiting_dp.m_b_include = true;
    }
    return package;
}

}  // namespace

std::optional<TutorialFileData> ReadRawScript(std::string_view text) {
    const std::optional<Json> script = Json::Parse(std::string(text));
    // Only text that can't be parsed gives none; "{}" gives a file without scenarios.
    if (!script) return std::nullopt;
    TutorialFileData file;
    int sequence_count = 0;
    for (const auto& [scenario_key, sequences] : script->Members()) {
        if (IsComment(scenario_key)) continue;
        // Counts the scenarios kept so far, so a skipped comment leaves no gap.
        const int number = static_cast<int>(file.m_l_scenario_param.size());
        ScenarioParam scenario{
            .m_name = Text::Fill("Scenario_{0}", number), .m_n_index = number, .m_n_restart_sequence_idx = -1};
        for (const auto& [key, directors] : sequences.Members()) {
            if (IsComment(key)) continue;
            scenario.m_l_sequence_param.push_back({.director_pkg = PackageOf(directors)});
            // The count runs on from scenario to scenario: after a first one with 2 sequences, the
            // next begins with "Sequence_2".
            NumberRawSequence(scenario.m_l_sequence_param.back(), sequence_count++);
        }
        file.m_l_scenario_param.push_back(std::move(scenario));
    }
    return file;
}

void NumberRawSequence(SequenceParam& sequence, int index) {
    sequence.m_name = Text::Fill("Sequence_{0}", index);
    sequence.m_n_index = index;
}

}  // namespace Tutorial
