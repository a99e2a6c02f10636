#include "story/tutorials/directors.h"

#include "base/log.h"
#include "story/manuals/manual_mgr.h"
#include "story/scenes/story_mgr.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"

namespace Tutorial {
namespace {

using GameData::TutorialType;

// In place of an action's or a wait's name.
constexpr std::string_view NOTHING = "NONE";

class AssistantDirectorBase : public Kiln::TutorialDirectorBase {
public:
    // Puts its record into a package.
    virtual void Save(DirectorPkg& package) const = 0;
};

// A director that works from one of a package's records.
template <auto RECORD>
class Director : public AssistantDirectorBase {
public:
    explicit Director(const DirectorPkg& package) : m_param(package.*RECORD) {}

    static bool IsIn(const DirectorPkg& package) { return (package.*RECORD).m_b_include; }
    void Save(DirectorPkg& package) const final { package.*RECORD = m_param; }

protected:
    const std::remove_reference_t<decltype(DirectorPkg().*RECORD)> m_param;
};

struct BackgroundDirector : Director<&DirectorPkg::m_background_dp> {
    using Director::Director;

    void Execute() override { OnMotionFinish(); }
};

struct ButtonDirector : Director<&DirectorPkg::m_button_dp> {
    using Director::Director;

    void Execute() override { Overlay().ButtonMotion(m_param.m_onbutton_name, m_param.m_b_is_toggle, Report()); }
    void OnMotionFinish() override {
        Overlay().SettingDefault();
        Director::OnMotionFinish();
    }
};

struct ConditionWaitingDirector : Director<&DirectorPkg::m_condition_waiting_dp> {
    using Director::Director;

    void Execute() override {
        if (m_param.m_condition_method_name == NOTHING) return OnMotionFinish();
        TutorialMgr::inst()->CallCondition(m_param.m_condition_method_name, Report());
    }
};

struct FocusDirector : Director<&DirectorPkg::m_focus_dp> {
    using Director::Director;

    void Execute() override {
        if (m_param.m_b_is_on) {
            Overlay().FocusOnMotion(*ParseEnum<GAME_PANEL_TYPE>(m_param.m_focus_panel), m_param.m_str_go_focus_path);
        } else {
            Overlay().FocusOffMotion();
        }
        OnMotionFinish();
    }
};

struct RunMethodDirector : Director<&DirectorPkg::m_run_method_dp> {
    using Director::Director;

    void Execute() override {
        if (m_param.m_method_name == NOTHING) return OnMotionFinish();
        TutorialMgr::inst()->CallMethod(m_param.m_method_name, Report());
    }
};

struct StoryDirector : Director<&DirectorPkg::m_story_dp> {
    using Director::Director;

    void Execute() override { StoryMgr::inst()->Play(m_param.m_story_id, true).Then(Report()); }
    void OnMotionFinish() override {
        SetShown(&Overlay(), true);
        Director::OnMotionFinish();
    }
};

struct ManualDirector : Director<&DirectorPkg::m_manual_dp> {
    using Director::Director;

    void Execute() override {
        const TutorialType type = ParseEnum<TutorialType>(m_param.m_manual_type).value_or(TutorialType::LOGIN);
        ManualMgr::inst()->Play(type, m_param.m_b_save_manual).Then(Report());
    }
    void OnMotionFinish() override {
        SetShown(&Overlay(), true);
        Director::OnMotionFinish();
    }
};

struct TimeWaitingDirector : Director<&DirectorPkg::m_time_waiting_dp> {
    using Director::Director;

    void Execute() override { TutorialMgr::inst()->CallWaitTime(m_param.m_f_wait_time, Report()); }
};

template <class... Kinds>
void AddDirectors(Kiln::Sequence& sequence, const DirectorPkg& package) {
    ((Kinds::IsIn(package) ? sequence.AddDirector(std::make_unique<Kinds>(package)) : void()), ...);
}

DirectorPkg WorkingPartOf(const SequenceParam& param) {
    DirectorPkg package = param.director_pkg;
    FocusDirectorParam& focus = package.m_focus_dp;
    if (focus.m_b_include && focus.m_b_is_on && !ParseEnum<GAME_PANEL_TYPE>(focus.m_focus_panel)) {
        Log::Error("The tutorial's sequence {0} names the unknown panel {1}", param.m_name, focus.m_focus_panel);
        focus.m_b_include = false;
    }
    if (package.m_button_dp.m_b_include && !focus.m_b_include) {
        Log::Error("The tutorial's sequence {0} has a button without a focus", param.m_name);
        package.m_button_dp.m_b_include = false;
    }
    return package;
}

// A button works on the focus's copy, so with one the focus comes first.
std::unique_ptr<Kiln::Sequence> MakeSequence(const SequenceParam& param) {
    auto sequence = std::make_unique<Kiln::Sequence>(param.m_n_index);
    sequence->name = param.m_name;
    const DirectorPkg package = WorkingPartOf(param);
    if (ButtonDirector::IsIn(package)) {
        AddDirectors<FocusDirector, BackgroundDirector, ButtonDirector, ConditionWaitingDirector>(*sequence, package);
    } else {
        AddDirectors<BackgroundDirector, ConditionWaitingDirector, FocusDirector>(*sequence, package);
    }
    AddDirectors<RunMethodDirector, StoryDirector, ManualDirector, TimeWaitingDirector>(*sequence, package);
    return sequence;
}

}  // namespace

std::unique_ptr<Kiln::Scenario> MakeScenario(const ScenarioParam& param, std::function<void()> sequence_finish) {
    auto scenario = std::make_unique<Kiln::Scenario>(param.m_n_index, std::move(sequence_finish));
    scenario->name = param.m_name;
    scenario->m_n_restart_sequence_idx = param.m_n_restart_sequence_idx;
    for (const SequenceParam& sequence : param.m_l_sequence_param) scenario->AddSequence(MakeSequence(sequence));
    return scenario;
}

std::vector<SequenceParam> RecordsOf(const Kiln::Scenario& scenario) {
    std::vector<SequenceParam> records;
    for (const auto& sequence : scenario.m_l_sequence) {
        if (sequence->m_l_director.empty()) continue;
        SequenceParam& record = records.emplace_back();
        record.m_name = sequence->name;
        record.m_n_index = sequence->m_n_index;
        for (const auto& director : sequence->m_l_director)
            dynamic_cast<const AssistantDirectorBase&>(*director).Save(record.director_pkg);
    }
    return records;
}

}  // namespace Tutorial
