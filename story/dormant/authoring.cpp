/*
 * Works on the scenario list of a TutorialMgr: saves it, refills it from the plain script, or
 * starts one of its tutorials again. A scenario's place in that list is the number of its
 * tutorial, so places must not shift. SetBackgroundBlack stands apart and touches only the
 * overlay.
 */
#include "story/dormant/authoring.h"

#include "base/files.h"
#include "base/record_tools.h"
#include "platform/device/device.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/widget.h"
#include "story/dormant/raw_script.h"
#include "story/script_asset.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"

namespace Tutorial {
namespace {

constexpr std::string_view SAVED_FILE = "data/dat_tutorial.bytes";
constexpr int ALL_SCENARIOS = -1;

}  // namespace

// An empty scenario is written too, or those after it would get other numbers.
void Save(const TutorialMgr& tutorials) {
    // With nothing to write, a file saved earlier stays as it is.
    if (tutorials.m_scenarios.empty()) return;
    // A copy, so the names, indices and erased sequences below don't change the scenarios in use.
    TutorialFileData file{tutorials.m_scenarios};
    for (int number = 0; ScenarioParam & scenario : file.m_l_scenario_param) {
        scenario.m_name = Text::Fill("{0}", GameData::TutorialType{number});
        scenario.m_n_index = number++;
        scenario.m_n_restart_sequence_idx = -1;
        // A package equal to a fresh one asks for nothing, so its sequence is dropped.
        std::erase_if(scenario.m_l_sequence_param,
                      [](const SequenceParam& sequence) { return SameRecord(sequence.director_pkg, DirectorPkg()); });
    }
    const std::filesystem::path path = std::filesystem::path(Device::DataFolder()) / SAVED_FILE;
    if (const std::error_code why = Files::Write(path, file.ToAsset()))
        Log::Error("Can't write {0}: {1}", path.string(), why.message());
}

void LoadRawData(TutorialMgr& tutorials, int n_index) {
    // Comes first, since a tutorial that still played would have its scenarios exchanged beneath
    // it.
    tutorials.Abandon();
    std::optional<TutorialFileData> script = ReadTextAsset("dat_tutorial_alpha", ReadRawScript);
    if (!script) Log::Error("Can't Load tutorial data");
    // When the script can't be read, this is empty: a full load then leaves no scenarios, and a
    // single one stops at the range check.
    std::vector<ScenarioParam> raw = script ? std::move(script->m_l_scenario_param) : std::vector<ScenarioParam>();
    std::vector<ScenarioParam>& scenarios = tutorials.m_scenarios;
    if (n_index == ALL_SCENARIOS) return scenarios.swap(raw);
    // The place must exist on both sides: with 12 scenarios here and 10 in the script, 0 to 9 are
    // accepted.
    if (n_index < 0 || n_index >= std::min(std::ssize(scenarios), std::ssize(raw))) return;

    // Read alone, its sequences count from 0.
    int count = 0;
    for (SequenceParam& sequence : raw[n_index].m_l_sequence_param) NumberRawSequence(sequence, count++);
    scenarios[n_index] = std::move(raw[n_index]);
}

void RePlay(TutorialMgr& tutorials, GameData::TutorialType type) {
    const size_t number = NumberOf(type);
    const bool is_known = number < tutorials.m_scenarios.size();
    tutorials.Play(type, is_known ? tutorials.m_scenarios[number].m_n_restart_sequence_idx : 0);
}

void SetBackgroundBlack(const TutorialHardPanel& overlay, bool on) {
    const Ref<Node> shade = overlay.GetNode().FindBelow("spr_modal");
    shade->SetActive(on);
    shade->Get<NodeTween>()->SetEnabled(!on);
    // Set after the tween is switched off, which could otherwise change the alpha again.
    if (on) shade->Get<Widget>()->SetAlpha(1);
}

}  // namespace Tutorial
