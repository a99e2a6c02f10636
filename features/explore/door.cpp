/*
 * Opens the expedition screen by showing its panel as a heavy screen.
 */
#include "features/explore/door.h"

#include "features/explore/explore_panel.h"
#include "ui/panels.h"

namespace Explore {

void Open() {
    ShowPanel<ExplorePanel>(As::HEAVY_SCREEN);
}

}  // namespace Explore
