/*
 * Turns one package of the tutorial's script into routines that run side by side on the manager.
 * An included part gets a routine of its own, and the handles go back in a list, so that the
 * caller can wait for all of them. The parts meet in the overlay: the focus leaves a copy there,
 * and the button waits for a tap on it.
 */
#include "story/tutorials/directors.h"

#include "base/log.h"
#include "story/manuals/manual_mgr.h"
#include "story/scenes/story_mgr.h"
#include "story/tutorials/steps.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/panel_type.h"

namespace Tutorial {
namespace {

using GameData::TutorialType;

// In place of an action's or a wait's name.
constexpr std::string_view NOTHING = "NONE";

Routine Focus(FocusDirectorParam focus) {
    if (!focus.m_b_is_on) co_return Overlay().FocusOffMotion();
    const auto panel = ParseEnum<GAME_PANEL_TYPE>(focus.m_focus_panel);
    Overlay().FocusOnMotion(panel.value_or(GAME_PANEL_TYPE::None), focus.m_str_go_focus_path);
}

Routine Run(const Step* step, std::string name) {
    if (step) co_return co_await (*step)();
    if (name != NOTHING) Log::Error("The tutorials have no step {0}", name);
}

Routine TellStory(std::string id) {
    co_await StoryMgr::inst()->Play(id, true);
    SetShown(&Overlay(), true);
}

Routine ShowManual(ManualDirectorParam manual) {
    const TutorialType type = ParseEnum<TutorialType>(manual.m_manual_type).value_or(TutorialType::LOGIN);
    co_await ManualMgr::inst()->Play(type, manual.m_b_save_manual);
    SetShown(&Overlay(), true);
}

Routine Pause(float seconds) {
    co_await Wait::RealSeconds(seconds);
}

}  // namespace

// A button works on the focus's copy, so the focus comes first.
std::vector<RoutineHandle> StartDirectors(const DirectorPkg& package) {
    const auto& [background, button, wait, focus, action, story, time, manual] = package;
    std::vector<RoutineHandle> directors;
    // The routine is built even for a part that is left out, so it must do nothing before Start.
    const auto start = [&](const auto& param, Routine director) {
        if (param.m_b_include) directors.push_back(Start(*TutorialMgr::inst(), std::move(director)));
    };
    start(focus, Focus(focus));
    start(button, Overlay().CoTapOnCopy(button.m_onbutton_name, {}, button.m_b_is_toggle));
    start(wait, Run(Waits().Find(wait.m_condition_method_name), wait.m_condition_method_name));
    start(action, Run(Actions().Find(action.m_method_name), action.m_method_name));
    start(story, TellStory(story.m_story_id));
    start(manual, ShowManual(manual));
    // This sets the least length of a step: with 2 seconds here and a tap after 1, the sequence
    // goes on after 2.
    start(time, Pause(time.m_f_wait_time));
    return directors;
}

}  // namespace Tutorial
