// What the arena's state asks of the result screen, until there is one. Its own definition overrules this.
#include "battle/screens/door.h"

[[gnu::weak]] void BattleScreens::RefreshArenaTickets() {}
