// What the other rooms may ask of the screens of a battle.
#pragma once

#include <cstdint>
#include <functional>
#include <span>

#include "platform/routine/routine.h"
#include "protocol/deltas.h"
#include "state/game_state_type.h"

struct StageResult;

namespace BattleScreens {

// Plays the banner that begins a battle, over the panel on top. Ends when it has faded.
RoutineHandle PlayStartBanner();

// Fills the result screen while it is still hidden, for the mode whose battle has ended. A stage's comes before the
// experience is applied.
void FillStageResult(bool is_win, const StageResult& result);
void FillRaidResult(bool is_win, int64_t score, const Optional<protos::InventoryDelta>& rewards);
void FillArenaResult(bool is_win);
void FillCrusadeResult(bool is_win);
// Brings it up behind a loading screen, which it takes away itself. A series that has a reason to stop ends there; what
// its characters have gained may be one.
Routine ShowResult(std::span<const protos::CharacterExpUpVerbose> gains = {});
// Closes the battle from there without a further question, and goes to the state after it, or to another. A next step
// is that of CloseBattleBehindLoading.
void CloseResult(std::function<void()> next_step = {});
void CloseResult(GAME_STATE_TYPE destination);

// These act only while the result screen is shown. Draws the arena's tickets anew.
void RefreshArenaTickets();
// Leaves for the mode's own screen.
void LeaveResult();
// Lets the countdown to the next battle of a series go on.
void ResumeChainCountdown();

}  // namespace BattleScreens
