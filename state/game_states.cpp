/*
 * Keeps one shared record of game state, made on first use and set back to its defaults when the
 * platform layer closes, and picks the chapter-map record that belongs to a state.
 */
#include "state/game_states.h"

#include "platform/loop/loop.h"

namespace {

const PhaseHook CLOSE(Phase::Close, [] { GameStates::Get() = {}; });

}  // namespace

GameStates& GameStates::Get() {
    static GameStates states;
    return states;
}

GameStates::Dungeon& GameStates::DungeonOf(GAME_STATE_TYPE state) {
    if (state == GAME_STATE_TYPE::RuneState) return rune;
    if (state == GAME_STATE_TYPE::EventState) return event;
    return world;
}

const GameStates::Dungeon* GameStates::CurrentDungeon() {
    using enum GAME_STATE_TYPE;
    return CurState == WorldState || CurState == RuneState || CurState == EventState ? &DungeonOf(CurState) : nullptr;
}
