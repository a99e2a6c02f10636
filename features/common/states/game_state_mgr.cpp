/*
 * Makes one node and component for each game state and moves the game between them. The enum
 * value's text is both the node's name and the component's, and the lookup relies on that. Open
 * has to run before the first ForwardState.
 */
#include "features/common/states/game_state_mgr.h"

#include <stdexcept>

#include "base/text.h"
#include "state/game_states.h"
#include "ui/input_lock.h"

REGISTER_COMPONENT(AssistantGameState);
REGISTER_COMPONENT(GameStateMgr);

void GameStateMgr::Open() {
    for (const GAME_STATE_TYPE type : ValuesOf<GAME_STATE_TYPE>()) {
        const std::string name = Text::Fill("{0}", type);
        // A state that already has its object is skipped, so a second call adds nothing.
        if (type != GAME_STATE_TYPE::None && !GetStateBase(type)) Node::Create(name, &GetNode())->Add(name);
    }
}

void GameStateMgr::ForwardState(GAME_STATE_TYPE state, const std::function<void()>& first_step) {
    const Ref<AssistantGameState> next = GetStateBase(state);
    if (!next) throw std::logic_error(Text::Fill("There is no game state {0}", state));

    const InputHold hold;
    const GAME_STATE_TYPE left = GameStates::Get().CurState;
    if (const Ref<AssistantGameState> current = GetStateBase(left)) current->OnLeave(state);
    // Set between the two calls: OnLeave still finds the old state current, and a state that
    // forwards again from OnEnter is itself the one that is left.
    GameStates::Get().CurState = state;
    first_step ? first_step() : next->OnEnter(left);
}

Ref<AssistantGameState> GameStateMgr::GetStateBase(GAME_STATE_TYPE state) const {
    return GetNode().FindChild(Text::Fill("{0}", state))->Get<AssistantGameState>();
}
