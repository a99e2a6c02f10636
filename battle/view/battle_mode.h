// How the screens of a battle differ from mode to mode. A mode is known by the state that the game returns to.
#pragma once

#include <functional>

#include "state/game_states.h"
#include "ui/texts.h"

class Node;

struct BattleMode {
    bool Is(GAME_STATE_TYPE other) const { return state == other; }

    GAME_STATE_TYPE state{};
    // It is a stage of a chapter, with a term, drops and stars; and the battle's screen counts toward those stars.
    bool is_stage = false;
    bool counts_stars = false;
    // The enemies are another player's party.
    bool is_pvp = false;

    // The result screen: the words on the button that leaves it, the delays of its contents and of its buttons, and
    // the seconds from its music to the end of its motion.
    UiText leave_label{2231};
    float contents_delay = 1;
    float buttons_delay = 1.2f;
    float motion_seconds = 3;
};

inline GAME_STATE_TYPE& StateAfterBattle() {
    return GameStates::Get().m_state_after_battle;
}

// The mode of the state after the battle.
const BattleMode& Mode();
// Whether a series of battles is running.
bool IsChainActive();

// Plays the slide and the fade with which a node comes in, after so many seconds.
void SlideIn(const Node& node, float delay);
// Brings the loading screen up, lets a function have the last word, and closes the battle.
void CloseBattleBehindLoading(std::function<void()> last_step = {});
