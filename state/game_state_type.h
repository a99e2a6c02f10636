// The names of the game's states. The device's settings store their numbers.
#pragma once

#include "base/enum.h"

ENUM(GAME_STATE_TYPE, None, IntroState, LoginState, PatchState, TitleState, LobbyState, WorldState, StageState,
     LaneBattleState, SoloRaidState, SoloRaidPartyEditState, ArenaState, CrusadeState, RuneState, EventState);
