// The marks and touch areas of the field's cells.
#pragma once

#include <vector>

#include "ui/assistant_panel.h"

class HitArea;
class Sprite;

// The one panel that hangs on the map and not in the interface. The map manager colours its marks and gives its touch
// areas their controllers. Each time it is shown it lays its cells on the tiles.
class GridPanel : public AssistantPanel {
public:
    COMPONENT(GridPanel, AssistantPanel);

    // Both have the index X x 3 + Y.
    std::vector<Ref<Sprite>> NODE(m_arr_grid_sprites, "grp_*/spr_tiled");
    std::vector<Ref<HitArea>> NODE(m_arr_grid_colliders, "grp_*/spr_frame");

private:
    void Init() override;
    void OnEnableProcess() override;
};
