// What the arena's screens and modes ask of its state.
#pragma once

#include <optional>

#include "platform/routine/job.h"
#include "ui/loading.h"

namespace BattleEngine {
struct BattleOpenParam;
}

// Whether the arena may be entered; if not, the player is told of the season break or offered a ticket.
bool VerifyEnterArena();
// Whether to go on: in the last minutes before the break the player is asked.
Job<bool> CheckTimeArenaClosed();
// These two give false once the player has been told why not. The first finds an opponent, behind a loading screen if
// it is given one.
Job<bool> FindArenaMatch(std::optional<LoadingImgType> cover = {});
// The second computes the battle and reports it; then it is to be played back. A failure leads out of the party editor,
// if that is on top.
Job<bool> FightArenaMatch();
// The record that plays the reported battle back, on automatic play.
BattleEngine::BattleOpenParam ArenaPlayback();
// Shows a past battle between the two sides of the arena's replay record.
void StartReplayBattle(int rand_seed, bool is_defence);
