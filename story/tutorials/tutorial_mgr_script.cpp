// The tutorial manager: reading and writing the script.
#include "base/files.h"
#include "platform/device/device.h"
#include "story/script_asset.h"
#include "story/tutorials/directors.h"
#include "story/tutorials/raw_script.h"
#include "story/tutorials/tutorial_mgr.h"

using namespace Tutorial;

namespace {

constexpr std::string_view NO_SCRIPT = "Can't Load tutorial data";
constexpr std::string_view SAVED_FILE = "data/dat_tutorial.bytes";
constexpr int ALL_SCENARIOS = -1;

// Without a script that can be read there are none.
template <class Read>
std::vector<ScenarioParam> ScenariosIn(std::string_view asset_name, Read read) {
    std::optional<TutorialFileData> file = ReadTextAsset(asset_name, read);
    if (file) return std::move(file->m_l_scenario_param);
    Log::Error(NO_SCRIPT);
    return {};
}

std::unique_ptr<Kiln::Scenario> MakeFor(Kiln::TutorialRuler& ruler, const ScenarioParam& param) {
    return MakeScenario(param, [&ruler] { ruler.NextSequence(); });
}

void ReplaceScenarios(Kiln::TutorialRuler& ruler, const std::vector<ScenarioParam>& params) {
    ruler.m_tsd.m_l_scenario.clear();
    for (const ScenarioParam& param : params) ruler.m_tsd.m_l_scenario.push_back(MakeFor(ruler, param));
}

}  // namespace

void TutorialMgr::Load() {
    Abandon();
    ReplaceScenarios(tutorialRuler(), ScenariosIn("dat_tutorial", TutorialFileData::FromAsset));
}

// An empty scenario is written too, or those after it would get other numbers.
void TutorialMgr::Save() const {
    TutorialFileData file;
    for (const auto& scenario : tutorialRuler().m_tsd.m_l_scenario) {
        const int number = static_cast<int>(file.m_l_scenario_param.size());
        file.m_l_scenario_param.push_back({.m_name = Text::Fill("{0}", GameData::TutorialType{number}),
                                           .m_n_index = number,
                                           .m_n_restart_sequence_idx = -1,
                                           .m_l_sequence_param = RecordsOf(*scenario)});
    }
    if (file.m_l_scenario_param.empty()) return;
    const std::filesystem::path path = std::filesystem::path(Device::DataFolder()) / SAVED_FILE;
    if (const std::error_code why = Files::Write(path, file.ToAsset()))
        Log::Error("Can't write {0}: {1}", path.string(), why.message());
}

void TutorialMgr::LoadRawData(int n_index) {
    Abandon();
    Kiln::TutorialRuler& ruler = tutorialRuler();
    std::vector<ScenarioParam> params = ScenariosIn("dat_tutorial_alpha", ReadRawScript);
    if (n_index == ALL_SCENARIOS) return ReplaceScenarios(ruler, params);
    if (!ruler.m_tsd.GetScenario(n_index) || n_index >= std::ssize(params)) return;

    // Read alone, its sequences count from 0.
    int count = 0;
    for (SequenceParam& sequence : params[n_index].m_l_sequence_param) NumberRawSequence(sequence, count++);
    ruler.m_tsd.m_l_scenario[n_index] = MakeFor(ruler, params[n_index]);
}
