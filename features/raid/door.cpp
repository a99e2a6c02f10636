/*
 * Lets other rooms ready the raid's panel without knowing its type.
 */
#include "features/raid/door.h"

#include "features/common/prepare_panel.h"
#include "features/raid/solo_raid_panel.h"

namespace RaidScreens {

Job<bool> Prepare() {
    return PreparePanel<SoloRaidPanel>();
}

}  // namespace RaidScreens
