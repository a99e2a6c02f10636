// Signs that the battle screen has room for.
#pragma once

#include "battle/view/on_show.h"

// Announces a round.
void ShowRoundWidget(int round);
// Draws arrows from a skill's owner to whom it would aim at.
void SetActiveAoeEffects(const BeASkillBase& skill);
