// The engine of the tutorials. A scenario is a row of sequences; a sequence is a set of directors that start together,
// and it ends when all of them have.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/routine/routine.h"
#include "platform/scene/component.h"

namespace Kiln {

// One working part of a step. It reports its end once, inside Execute or later.
class TutorialDirectorBase {
public:
    virtual ~TutorialDirectorBase() = default;

    virtual void Execute() = 0;
    virtual void OnMotionFinish();
    // Makes it ready for another run.
    void Close();
    bool isDone() const { return m_b_is_done; }

    std::function<void()> m_on_finish_motion;

protected:
    // A call of OnMotionFinish, for whoever does the work. It does nothing once this run is over.
    std::function<void()> Report();

private:
    bool m_b_is_done = false;
    std::shared_ptr<TutorialDirectorBase*> m_run;
};

class Sequence {
public:
    explicit Sequence(int index);

    void AddDirector(std::unique_ptr<TutorialDirectorBase> director);
    // Starts its directors in their order. Without any it ends at once.
    void Play();
    void Close();

    std::string name;
    int m_n_index;
    std::vector<std::unique_ptr<TutorialDirectorBase>> m_l_director;
    std::function<void()> m_on_finish_sequence;

private:
    void OnDirectorMotionFinish() const;
};

class Scenario {
public:
    static constexpr int NOT_STARTED = -1;

    // The function is called whenever one of its sequences ends.
    Scenario(int index, std::function<void()> sequence_finish);

    void AddSequence(std::unique_ptr<Sequence> sequence);
    void NextSequence() { m_l_sequence.at(++m_n_cur_sequence_idx)->Play(); }
    // Whether no sequence is left to start.
    bool isDone() const { return m_n_cur_sequence_idx + 1 >= std::ssize(m_l_sequence); }
    void Close();

    std::string name;
    int m_n_index;
    // The sequence that was started last, and the one at which RePlay starts.
    int m_n_cur_sequence_idx = NOT_STARTED;
    int m_n_restart_sequence_idx = -1;
    std::vector<std::unique_ptr<Sequence>> m_l_sequence;

private:
    std::function<void()> m_sequence_finish;
};

// A scenario's number is its place in the list.
struct TutorialStaticData {
    // Null beyond the list.
    Scenario* GetScenario(int index) const;

    std::vector<std::unique_ptr<Scenario>> m_l_scenario;
};

// Plays one scenario at a time. It holds the input lock while it goes from one sequence to the next, and only then.
class TutorialRuler : public Component {
public:
    COMPONENT(TutorialRuler, Component);

    // Starts a scenario at the end of the frame. An unknown one is logged, and leaves all as it was.
    void Play(int scenario);
    // The same from a later sequence; below 2 that is the first.
    void Play(int scenario, int sequence);
    void RePlay(int scenario);
    // Ends the scenario, if one plays. The stop action may start the next.
    void Stop();
    void Skip() { Stop(); }
    // Goes on at the end of the frame.
    void NextSequence();
    bool IsPlaying() const { return m_current_scenario != nullptr; }

    // Its list may be changed only while nothing plays.
    TutorialStaticData m_tsd;
    std::function<void()> m_play_action;
    std::function<void()> m_stop_action;

private:
    Routine CoNextSequence();

    Scenario* m_current_scenario = nullptr;
};

}  // namespace Kiln
