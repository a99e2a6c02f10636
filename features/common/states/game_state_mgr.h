// The machine of the game's states.
#pragma once

#include <functional>

#include "core/single_ton.h"
#include "features/common/states/assistant_game_state.h"

// Holds one object for each state and moves between them. Which one is current stands in GameStates, where the folders
// below can read it; writing it there poses as a state without entering it.
class GameStateMgr : public Kiln::SingleTon<GameStateMgr> {
public:
    COMPONENT(GameStateMgr, SingleTon);

    // Makes the states, each on a node of its own.
    void Open();
    // Leaves the current state and enters another, or the same again, with the input locked. Transitions nest: one
    // that a state asks for meanwhile runs to its end at once. A first step takes the place of OnEnter.
    void ForwardState(GAME_STATE_TYPE state, const std::function<void()>& first_step);
    // None for None.
    Ref<AssistantGameState> GetStateBase(GAME_STATE_TYPE state) const;
};

// The one object of a state's class.
template <class State>
State& TheState() {
    return *GameStateMgr::inst()->GetNode().Find(State::RECORD_NAME)->template Get<State>();
}
