// The player of a story's script.
#pragma once

#include <functional>
#include <vector>

#include "base/enum.h"
#include "platform/routine/routine.h"
#include "platform/scene/component.h"

namespace Kiln {

// Runs a list of directors step by step. Neighbours with one step number play together; the step lasts as long as the
// longest of them asks, and then waits for the player if one of them wants that. It knows nothing of panels or input.
class StoryRuler : public Component {
public:
    COMPONENT(StoryRuler, Component);

    NESTED_ENUM(PlayState, READY, START, PLAYING, WAIT_INPUT, FINISH);

    // One action of a scene.
    struct Director {
        int m_n_step = 0;
        // Seconds of game time. It is asked before the director executes.
        std::function<float()> GetDirectorDuration;
        std::function<void()> Execute;
    };

    void AddSeq(Director director) { m_l_seq.push_back(std::move(director)); }
    // Plays the list from its start, after this frame.
    void Play();
    // The step in hand runs out, and the next one waits.
    void Pause() { m_b_pause = true; }
    void Resume() { m_b_pause = false; }
    bool IsPaused() const { return m_b_pause; }
    // Ends the play at once. A final stop also drops the list and calls the stop action.
    void Stop(bool b_stop_finally);

    PlayState m_state = PlayState::FINISH;
    // The step of the director that was executed last.
    int m_n_cur_step = 0;
    // A director of this step wants the player's answer; and that answer, which may come early.
    bool m_b_need_wait_input = false;
    bool m_b_input_on = false;
    std::function<void()> m_stop_action;

private:
    Routine CoPlaySequence();
    // Gives the step's duration.
    float PlayStep();

    std::vector<Director> m_l_seq;
    // The next director.
    size_t m_n_pos = 0;
    bool m_b_pause = false;
};

}  // namespace Kiln
