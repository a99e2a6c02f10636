// What state machines can tie to an idle state, so that a figure that stands about shows an emotion.
#include "base/registry.h"
#include "platform/animation/animator.h"
#include "platform/loop/clock.h"

namespace {

constexpr std::string_view EMOTION_TRIGGER = "emotionTrigger";
// In real time.
constexpr double SECONDS_BEFORE_EMOTION = 10;

// Fires the trigger once for each entry into its state. The machine's own ways decide what that plays.
class CharAniBehaviourIdle : public StateBehaviour {
public:
    void OnEnter(Animator&) override {
        m_f_start_time = Clock::RealTime();
        m_b_trigged = false;
    }

    void OnUpdate(Animator& animator) override {
        if (m_b_trigged || Clock::RealTime() - m_f_start_time <= SECONDS_BEFORE_EMOTION) return;
        animator.Fire(EMOTION_TRIGGER);
        m_b_trigged = true;
    }

private:
    double m_f_start_time = 0;
    bool m_b_trigged = false;
};
REGISTER_CLASS(StateBehaviour, CharAniBehaviourIdle);

// The same, but a trigger that is still waiting from an earlier stay is dropped.
class LobbyRaidAniBehaviourIdle : public CharAniBehaviourIdle {
public:
    void OnEnter(Animator& animator) override {
        CharAniBehaviourIdle::OnEnter(animator);
        animator.ClearTrigger(EMOTION_TRIGGER);
    }
};
REGISTER_CLASS(StateBehaviour, LobbyRaidAniBehaviourIdle);

}  // namespace
