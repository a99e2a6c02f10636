// The battle editor's battle that is only computed, though through the door of the shown ones. No control starts it.
#pragma once

class BattleEdit;

// Opens the stage with the bare table stats of the slots, and lets it run unseen.
void GiveMeResultBattle(BattleEdit& editor);
