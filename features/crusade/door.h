// What the other rooms may ask of the crusade.
#pragma once

namespace Crusades {

// Whether it may be entered; if not, the player is told why.
bool CheckEnterCrusade();

}  // namespace Crusades
