// State machines: the clips of a figure by name, and the ways between them. One is written in a ".states" file:
//
//     states
//       real idle_speed_mul 1
//       trigger emotionTrigger
//       state idle $clp_idle speed=idle_speed_mul behaviours=[CharAniBehaviourIdle]
//         on emotionTrigger to=emotion fade=0.1
//       state emotion $clp_emotion
//       state dead $clp_dead stays
//
// A player begins in the first state. A state whose clip doesn't loop goes back there at its end, unless it `stays`.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "platform/animation/animation_clip.h"
#include "platform/content/authored.h"

// A value through which code steers a player.
struct StateParameter {
    std::string name;
    // For a trigger, 1 from when it is fired until a way takes it.
    float value = 0;
};

// A way out of a state, which a trigger opens.
struct StateWay {
    RECORD(StateWay);

    std::string trigger;
    std::string FIELD(to);
    // A share of the length of the state that it leads to.
    float FIELD(fade);
};

// One clip under a name.
struct AnimationState {
    RECORD(AnimationState);

    std::string name;
    AssetRef<AnimationClip> clip;
    std::vector<StateWay> ways;
    // The real that scales its speed, if any.
    std::string FIELD(speed);
    // The names of classes derived from StateBehaviour.
    std::vector<std::string> FIELD(behaviours);
    bool FIELD(stays);
};

// It holds no state of its own, so any number of players can share it.
class StateMachine : public Asset {
public:
    ASSET(StateMachine, Asset, "states");

    // At least one.
    std::span<const AnimationState> States() const { return m_states; }
    // With the values that a player starts from.
    const std::vector<StateParameter>& Parameters() const { return m_parameters; }
    // The state of a name, or null.
    const AnimationState* Find(std::string_view name) const;

private:
    void Read(std::string bytes, const Links& links) override;
    void ReadLine(const OutlineLine& line, const Links& links);
    void Check(const AnimationState& state) const;

    std::vector<AnimationState> m_states;
    std::vector<StateParameter> m_parameters;
};
