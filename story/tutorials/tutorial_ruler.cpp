#include "story/tutorials/tutorial_ruler.h"

#include <algorithm>

#include "base/log.h"
#include "platform/routine/wait.h"
#include "ui/input_lock.h"

namespace Kiln {

REGISTER_COMPONENT(TutorialRuler);

void TutorialDirectorBase::OnMotionFinish() {
    m_b_is_done = true;
    m_run.reset();
    m_on_finish_motion();
}

void TutorialDirectorBase::Close() {
    m_b_is_done = false;
    m_run.reset();
}

std::function<void()> TutorialDirectorBase::Report() {
    m_run = std::make_shared<TutorialDirectorBase*>(this);
    return [run = std::weak_ptr(m_run)] {
        if (const auto director = run.lock()) (*director)->OnMotionFinish();
    };
}

Sequence::Sequence(int index) : name(Text::Fill("Sequence_{0}", index)), m_n_index(index) {}

void Sequence::AddDirector(std::unique_ptr<TutorialDirectorBase> director) {
    director->m_on_finish_motion = [this] { OnDirectorMotionFinish(); };
    m_l_director.push_back(std::move(director));
}

void Sequence::Play() {
    if (m_l_director.empty()) m_on_finish_sequence();
    for (const auto& director : m_l_director) director->Execute();
}

void Sequence::Close() {
    for (const auto& director : m_l_director) director->Close();
}

void Sequence::OnDirectorMotionFinish() const {
    if (std::ranges::all_of(m_l_director, &TutorialDirectorBase::isDone)) m_on_finish_sequence();
}

Scenario::Scenario(int index, std::function<void()> sequence_finish)
    : name(Text::Fill("Scenario_{0}", index)), m_n_index(index), m_sequence_finish(std::move(sequence_finish)) {}

void Scenario::AddSequence(std::unique_ptr<Sequence> sequence) {
    sequence->m_on_finish_sequence = m_sequence_finish;
    m_l_sequence.push_back(std::move(sequence));
}

void Scenario::Close() {
    m_n_cur_sequence_idx = NOT_STARTED;
    for (const auto& sequence : m_l_sequence) sequence->Close();
}

Scenario* TutorialStaticData::GetScenario(int index) const {
    return index >= 0 && index < std::ssize(m_l_scenario) ? m_l_scenario[index].get() : nullptr;
}

void TutorialRuler::Play(int scenario) {
    Scenario* const found = m_tsd.GetScenario(scenario);
    if (!found) return Log::Error("Can't Find Scenario, Idx : {0}", scenario);
    m_current_scenario = found;
    if (m_play_action) m_play_action();
    NextSequence();
}

void TutorialRuler::Play(int scenario, int sequence) {
    if (Scenario* const found = m_tsd.GetScenario(scenario))
        found->m_n_cur_sequence_idx = sequence > 1 ? sequence - 1 : Scenario::NOT_STARTED;
    Play(scenario);
}

void TutorialRuler::RePlay(int scenario) {
    const Scenario* found = m_tsd.GetScenario(scenario);
    Play(scenario, found ? found->m_n_restart_sequence_idx : 0);
}

// The stop action comes last, so that the step of a scenario which it starts is not among those that are stopped.
void TutorialRuler::Stop() {
    if (!IsPlaying()) return;
    StopRoutines(*this);
    std::exchange(m_current_scenario, nullptr)->Close();
    if (m_stop_action) m_stop_action();
}

void TutorialRuler::NextSequence() {
    if (IsPlaying()) Start(*this, CoNextSequence());
}

Routine TutorialRuler::CoNextSequence() {
    const InputHold hold;
    co_await Wait::EndOfFrame();
    if (m_current_scenario->isDone()) co_return Stop();
    m_current_scenario->NextSequence();
    co_await Wait::EndOfFrame();
}

}  // namespace Kiln
