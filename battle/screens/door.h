// What the other rooms may ask of the screens of a battle.
#pragma once

#include <cstdint>

#include "platform/routine/routine.h"

namespace GameData {
enum class ContentsType : int32_t;
}

namespace BattleScreens {

// Plays the banner that begins a battle, over the panel on top. Ends when it has faded.
RoutineHandle PlayStartBanner();

// Opens the pause menu over the battle's screen, if that is on top.
void OpenPause();

// These act only while the result screen is shown. Draws the arena's tickets anew.
void RefreshArenaTickets();
// Leaves for the mode's own screen, or for a content that is open.
void LeaveResult();
void LeaveResultFor(GameData::ContentsType content);
// Lets the countdown to the next battle of a series go on.
void ResumeChainCountdown();

}  // namespace BattleScreens
