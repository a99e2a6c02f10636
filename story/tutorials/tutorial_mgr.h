// The manager of the tutorials.
#pragma once

#include <vector>

#include "core/single_ton.h"
#include "data/enums.h"
#include "data/tutorial_script.h"
#include "platform/routine/routine.h"

class TutorialHardPanel;

// Loads the script, plays the scenario of a tutorial under the overlay, and then saves its point or chains into the
// next. Whether one plays, and which, stands in GameStates. One that is interrupted keeps nothing, and its screen
// starts it again from the beginning.
class TutorialMgr : public Kiln::SingleTon<TutorialMgr> {
public:
    COMPONENT(TutorialMgr, SingleTon);

    // For each login: opens it, unless the first hour is behind.
    void LoadTutorial();
    static bool CheckTutorialComplete();
    // Makes the overlay and loads the script.
    void Open();

    // Starts a tutorial, in place of one that plays. Authors may begin at a later sequence; below 2 that is the first.
    void Play(GameData::TutorialType type, int sequence = 0);
    // Ends it as if it were through.
    void Stop();
    // Ends it unsaved, and without the one that would follow. A step that calls this ends at its next wait.
    void Abandon();

    // Replaces the scenarios with those of "dat_tutorial".
    void Load();

    Ref<TutorialHardPanel> m_tutorial_panel;
    // A scenario's place is the number of its tutorial.
    std::vector<Tutorial::ScenarioParam> m_scenarios;

private:
    Routine CoPlay(std::vector<Tutorial::SequenceParam> sequences, int first);
};

// The manager's overlay, for the steps of a tutorial that plays.
TutorialHardPanel& Overlay();
