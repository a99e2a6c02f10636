// The base of the game's states.
#pragma once

#include "platform/scene/component.h"
#include "state/game_state_type.h"

// One phase of the game. Its class bears the name of its GAME_STATE_TYPE, by which the manager finds it. It is made
// once and keeps its fields between visits. Leaving it stops none of its routines.
class AssistantGameState : public Component {
public:
    COMPONENT(AssistantGameState, Component);

    // Both may forward again, and start a routine for what takes time. The first state comes from None.
    virtual void OnEnter(GAME_STATE_TYPE /*prevState*/) {}
    virtual void OnLeave(GAME_STATE_TYPE /*nextState*/) {}
};
