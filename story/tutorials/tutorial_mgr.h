// The manager of the tutorials.
#pragma once

#include <functional>
#include <string_view>

#include "core/single_ton.h"
#include "data/enums.h"
#include "platform/routine/routine.h"

class TutorialHardPanel;
namespace Kiln {
class TutorialRuler;
}

// Loads the script, plays the scenario of a tutorial under the overlay, and then saves its point or chains into the
// next. Whether one plays, and which, is told to all others in GameStates. One that is interrupted keeps nothing, and
// its screen starts it again from the beginning.
class TutorialMgr : public Kiln::SingleTon<TutorialMgr> {
public:
    COMPONENT(TutorialMgr, SingleTon);

    using Callback = std::function<void()>;

    // For each login: opens it, unless the first hour is behind.
    void LoadTutorial();
    static bool CheckTutorialComplete();
    // Makes the overlay and loads the script.
    void Open();

    // Starts a tutorial, in place of one that plays.
    void Play(GameData::TutorialType type);
    // For the authors: from a later sequence, or from the scenario's restart index.
    void Play(int scenario, int sequence);
    void RePlay(int scenario);
    // Ends it as if it were through.
    void Stop();
    // Ends it unsaved, and without the one that would follow. A step that calls this ends at its next wait.
    void Abandon();
    bool isPlaying() const;
    Kiln::TutorialRuler& tutorialRuler() const;

    // For the directors. Each runs a step and then calls back; a name that no step has is logged and calls back too.
    void CallMethod(std::string_view method_name, Callback onFinish);
    void CallCondition(std::string_view methodName, Callback onFinish);
    // In real time.
    void CallWaitTime(float waitTime, Callback onFinish);

    // Replaces the scenarios with those of "dat_tutorial".
    void Load();
    // For the authors: writes them as that asset, below the data folder.
    void Save() const;
    // For the authors: takes all, or the one at a place, from the plain script "dat_tutorial_alpha".
    void LoadRawData(int n_index = -1);

    Ref<TutorialHardPanel> m_tutorial_panel;
    // The one started last. It outlives its scenario, since the save reads it.
    GameData::TutorialType m_cur_type = GameData::TutorialType::NONE;
    // What the battle's view has told since a wait cleared it: the fallen have left; the first battle is reported.
    bool m_b_disappear_complete = false;
    bool m_b_first_battle_reported = false;

private:
    void Begin(GameData::TutorialType type);
    void BeforePlayScenario();
    void AfterStopScenario();
};

// The manager's overlay, for the steps of a tutorial that plays.
TutorialHardPanel& Overlay();
