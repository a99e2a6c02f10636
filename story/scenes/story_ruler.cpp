/*
 * Works through a list of timed actions in one routine. PlayStep executes the neighbours that
 * share a step number, and CoPlaySequence then waits for the longest duration, for an answer if
 * one was asked for, and for the end of a pause. When the list runs out, the routine ends through
 * the same Stop that cuts a play short.
 */
#include "story/scenes/story_ruler.h"

#include <algorithm>

#include "platform/loop/clock.h"
#include "platform/routine/wait.h"
#include "platform/scene/guarded.h"

namespace Kiln {

REGISTER_COMPONENT(StoryRuler);

void StoryRuler::Play() {
    m_b_pause = false;
    m_n_pos = 0;
    Start(*this, CoPlaySequence());
}

// Neither a tap's hurry nor its answer may outlast the story.
void StoryRuler::Stop(bool b_stop_finally) {
    StopRoutines(*this);
    m_state = PlayState::FINISH;
    m_b_need_wait_input = m_b_input_on = false;
    Clock::SetTimeScale(1);
    // Without a stop action even a final stop keeps the list.
    if (!b_stop_finally || !m_stop_action) return;
    m_l_seq.clear();
    m_stop_action();
}

Routine StoryRuler::CoPlaySequence() {
    m_state = PlayState::START;
    co_await Wait::EndOfFrame();
    while (m_n_pos < m_l_seq.size()) {
        m_state = PlayState::PLAYING;
        co_await Wait::Seconds(PlayStep());
        Clock::SetTimeScale(1);
        if (m_b_need_wait_input) {
            m_state = PlayState::WAIT_INPUT;
            co_await Wait::Until([this] { return m_b_input_on; });
        }
        m_b_need_wait_input = m_b_input_on = false;
        co_await Wait::Until([this] { return !m_b_pause; });
    }
    Stop(true);
}

// A director that fails costs only its own action.
float StoryRuler::PlayStep() {
    float duration = 0;
    m_n_cur_step = m_l_seq[m_n_pos].m_n_step;
    while (m_n_pos < m_l_seq.size() && m_l_seq[m_n_pos].m_n_step == m_n_cur_step) {
        // A copy, since Execute may lead to Stop, which clears the list; the loop then ends on the
        // size test.
        const Director director = m_l_seq[m_n_pos++];
        duration = std::max(duration, director.GetDirectorDuration());
        Guarded(director.Execute);
    }
    return duration;
}

}  // namespace Kiln
