// The options of a chain of repeated battles.
#pragma once

#include "base/enum.h"

// LOOSE_BATTLE to MAX_LV_ALL are reasons to stop; the others say what happens along the way.
FLAG_ENUM(ChainOption, NONE = 0, LOOSE_BATTLE = 2, INVEN_FULL = 4, ENTRANCE_TIME = 8, MAX_COUNT = 16, MAX_LV_ONE = 32,
          MAX_LV_ALL = 64, RUNE_RECYCLE_R = 128, RUNE_RECYCLE_SR = 256, VIBRATION = 512, ENERGY_SAVE = 1024);
