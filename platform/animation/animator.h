// Plays state machines on figures:
//
//     model  Animator $sts_knight
#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "platform/animation/pose.h"
#include "platform/animation/state_machine.h"
#include "platform/scene/component.h"

class Animator;

// Code that goes with a state. REGISTER_CLASS lets state machines name it; each player has objects of its own.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;

    virtual void OnEnter(Animator&) {}
    virtual void OnUpdate(Animator&) {}
};

// Moves the nodes below its own by the clip of one state at a time, on game time. Each time it is shown it begins in
// the first state. While it is hidden or disabled it has no state, and plays do nothing.
class Animator : public Component {
public:
    COMPONENT(Animator, Component);

    // For the loop: moves all live players on.
    static void AdvanceAll();

    AssetRef<StateMachine> Machine() const { return m_machine; }
    // Another machine begins in its first state, with its own parameters.
    void SetMachine(AssetRef<StateMachine> machine);

    // Starts a state from its beginning, also the one that is playing. It is the current state at once, and shows in
    // this frame. An unknown name is logged.
    void Play(std::string_view state) { CrossFade(state, 0); }
    // The same, fading in from the present pose over a share of the new state's length.
    void CrossFade(std::string_view state, float share);
    // Shows a moment of a state inside the call, and plays on from there.
    void ShowAt(std::string_view state, float seconds);

    // Empty when it has none.
    std::string_view CurrentState() const;
    bool IsIn(std::string_view state) const { return Current() && CurrentState() == state; }
    // The time in the current state, in lengths of its clip. It grows past 1.
    float NormalizedTime() const;

    std::span<const StateParameter> Parameters() const { return m_parameters; }
    // These three pass over a name that the machine doesn't have.
    void SetReal(std::string_view name, float value);
    void Fire(std::string_view trigger) { SetReal(trigger, 1); }
    void ClearTrigger(std::string_view trigger) { SetReal(trigger, 0); }

private:
    using Behaviours = std::vector<std::unique_ptr<StateBehaviour>>;

    void OnCreate() override { TakeMachine(); }
    void OnEnable() override;
    void OnDisable() override;

    const AnimationState* Current() const { return m_machine ? m_state : nullptr; }
    const AnimationState* FindOrLog(std::string_view state) const;
    float ValueOf(std::string_view parameter) const;
    void TakeMachine();
    void Begin();
    void Enter(const AnimationState& state, float fade_seconds);
    void Tell(void (StateBehaviour::*call)(Animator&));
    void Advance(float seconds);
    void TakeOpenWay();
    void Show();

    AssetRef<StateMachine> FIELD(m_machine);
    std::vector<StateParameter> m_parameters;
    // For each state of the machine. They are shared with a call under way, which may exchange the machine.
    std::shared_ptr<std::vector<Behaviours>> m_behaviours;
    Pose m_pose;
    const AnimationState* m_state = nullptr;
    float m_time = 0;
    float m_fade_seconds = 0;
};
