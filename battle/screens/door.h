// What the other rooms may ask of the screens of a battle.
#pragma once

#include "platform/routine/routine.h"

namespace BattleScreens {

// Plays the banner that begins a battle, over the panel on top. Ends when it has faded.
RoutineHandle PlayStartBanner();

// These act only while the result screen is shown. Draws the arena's tickets anew.
void RefreshArenaTickets();
// Leaves for the mode's own screen.
void LeaveResult();
// Lets the countdown to the next battle of a series go on.
void ResumeChainCountdown();

}  // namespace BattleScreens
