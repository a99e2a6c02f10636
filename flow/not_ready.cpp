// What the lobby asks of the game's states, until there are any.
#include "data/enums.h"
#include "flow/door.h"
#include "ui/dialog.h"

namespace Flow {

void ForwardState(GAME_STATE_TYPE) {
    Dialog::TellNotReady();
}

bool VerifyEnterDungeon(GAME_STATE_TYPE, OnClosed) {
    return true;
}

GameData::ContentsType GetOpenRundungeon() {
    return GameData::ContentsType::WHITE_RUNE_DUNGEON;
}

Job<bool> ShowNotices(bool) {
    const Job<bool> shown;
    shown.Finish(false);
    return shown;
}

bool CheckEnterCrusade() {
    return true;
}

}  // namespace Flow
