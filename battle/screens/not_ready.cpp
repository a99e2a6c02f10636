// What the result asks of the game's states, until there are any. Their own definitions overrule these.
#include "battle/engine/battle_open_param.h"
#include "flow/door.h"

[[gnu::weak]] bool Flow::CheckContents(GameData::ContentsType) {
    return true;
}

[[gnu::weak]] Job<bool> Flow::FindArenaMatch() {
    return {};
}

[[gnu::weak]] BattleEngine::BattleOpenParam Flow::ArenaPlayback() {
    return {};
}
