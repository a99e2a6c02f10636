#include "features/raid/door.h"

#include "features/raid/solo_raid_panel.h"
#include "ui/gui_mgr.h"
#include "ui/panels.h"

namespace RaidScreens {

Job<bool> Prepare() {
    return PreparePanel<SoloRaidPanel>();
}

}  // namespace RaidScreens
