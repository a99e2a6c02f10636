// How a price shows its currency.
#pragma once

#include "data/enums.h"

class Label;
class Sprite;

// Shows the icon of a currency, or hides it. Real money has none, and an event's points have that of the chosen event.
void SetCurrencyIcon(Sprite& sprite, GameData::COST_TYPE cost_type, bool active = true);
// Gives an amount the colour of its currency.
void SetCurrenyLabelColor(Label& label, GameData::COST_TYPE cost_type);
