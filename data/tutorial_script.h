// The asset "dat_tutorial": the scenarios of the first hour, as JSON that is enciphered.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"

// A sequence has a director of a kind only if that kind's record says `m_b_include`.
namespace Tutorial {

struct BackgroundDirectorParam {
    RECORD(BackgroundDirectorParam);
    bool FIELD(m_b_is_on);
    std::string FIELD(m_bg_name);
    std::string FIELD(m_atlas_name);
    bool FIELD(m_b_include);
};

struct ButtonDirectorParam {
    RECORD(ButtonDirectorParam);
    std::string FIELD(m_onbutton_name);
    bool FIELD(m_b_is_toggle);
    bool FIELD(m_b_include);
};

struct ConditionWaitingDirectorParam {
    RECORD(ConditionWaitingDirectorParam);
    std::string FIELD(m_condition_method_name);
    bool FIELD(m_b_include);
};

struct FocusDirectorParam {
    RECORD(FocusDirectorParam);
    bool FIELD(m_b_is_on);
    // These two are notes for the authors.
    bool FIELD(m_b_is_chapter);
    bool FIELD(m_b_is_popup);
    // The whole path below the panel's root, and the name of the panel's kind.
    std::string FIELD(m_str_go_focus_path);
    std::string FIELD(m_focus_panel);
    bool FIELD(m_b_include);
};

struct RunMethodDirectorParam {
    RECORD(RunMethodDirectorParam);
    std::string FIELD(m_method_name);
    bool FIELD(m_b_include);
};

struct StoryDirectorParam {
    RECORD(StoryDirectorParam);
    std::string FIELD(m_story_id);
    bool FIELD(m_b_include);
};

struct TimeWaitingDirectorParam {
    RECORD(TimeWaitingDirectorParam);
    float FIELD(m_f_wait_time);
    bool FIELD(m_b_include);
};

struct ManualDirectorParam {
    RECORD(ManualDirectorParam);
    // The name of a TutorialType.
    std::string FIELD(m_manual_type);
    bool FIELD(m_b_save_manual);
    bool FIELD(m_b_include);
};

struct DirectorPkg {
    RECORD(DirectorPkg);
    BackgroundDirectorParam FIELD(m_background_dp);
    ButtonDirectorParam FIELD(m_button_dp);
    ConditionWaitingDirectorParam FIELD(m_condition_waiting_dp);
    FocusDirectorParam FIELD(m_focus_dp);
    RunMethodDirectorParam FIELD(m_run_method_dp);
    StoryDirectorParam FIELD(m_story_dp);
    TimeWaitingDirectorParam FIELD(m_time_waiting_dp);
    ManualDirectorParam FIELD(m_manual_dp);
};

struct SequenceParam {
    RECORD(SequenceParam);
    std::string FIELD(m_name);
    int FIELD(m_n_index);
    DirectorPkg FIELD(director_pkg);
};

struct ScenarioParam {
    RECORD(ScenarioParam);
    std::string FIELD(m_name);
    int FIELD(m_n_index);
    int FIELD(m_n_restart_sequence_idx);
    std::vector<SequenceParam> FIELD(m_l_sequence_param);
};

// A scenario's place in the list is the number of its TutorialType, whatever its name and index say.
struct TutorialFileData {
    RECORD(TutorialFileData);

    // Reads the asset's text; none when that is damaged.
    static std::optional<TutorialFileData> FromAsset(std::string_view text);
    std::string ToAsset() const;

    std::vector<ScenarioParam> FIELD(m_l_scenario_param);
};

}  // namespace Tutorial
