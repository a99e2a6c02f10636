// The colours of the game's things, so that each looks the same on every screen.
#pragma once

#include "data/enums.h"
#include "platform/math/color.h"
#include "state/characters/rune.h"

class Label;

Color GetRarityColorPreset(GameData::Rarity rarity);
Color GetPotentialColor(Own::Rune::Potential potential);

// Red when what is had falls short of what is needed. It takes none.
void UpdateColorCountLabelOver(Label* label, int64_t had, int64_t needed);
// For a count out of a limit, and the bar between them: red at none and beyond the limit, yellow at it.
void UpdateColorCountLabelLess(Label& label, int count, int limit, Label* bar = nullptr);
// Each writes a count of awakenings, in the colour that it has earned.
void UpdateColorArtiAwaken(Label& label, int match_count, int mismatch_count);
void UpdateColorCharAwaken(Label& label, int awaken);
