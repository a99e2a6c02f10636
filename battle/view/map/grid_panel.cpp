/*
 * Prepares the cells' touch areas once, switched off, and lays the cells on the tiles each time
 * the panel is enabled. It pairs them by index, so panel and tiles must count their cells alike.
 */
#include "battle/view/map/grid_panel.h"

#include "battle/view/map/grid_mgr.h"
#include "platform/input/hit_area.h"
#include "platform/widgets/sprite.h"

REGISTER_COMPONENT(GridPanel);

void GridPanel::Init() {
    m_b_use_fade_motion = false;
    m_b_dont_use_in_hideallpanels = true;
    for (size_t index = 0; index < m_arr_grid_colliders.size(); ++index) {
        m_arr_grid_colliders[index]->SetEnabled(false);
        // The areas reach up over their figures, and where they overlap the front row wins.
        m_arr_grid_colliders[index]->GetNode().Get<Sprite>()->SetDepth(GRID_ROWS - index % GRID_ROWS);
    }
}

void GridPanel::OnEnableProcess() {
    const std::vector<Ref<Tile>>& tiles = GridMgr::inst()->m_l_tile;
    for (size_t index = 0; index < std::min(tiles.size(), m_arr_grid_sprites.size()); ++index) {
        // The sprite's parent is moved and not the sprite, so that the cell's touch area goes
        // along with its mark.
        m_arr_grid_sprites[index]->GetNode().Parent()->SetWorldPosition(tiles[index]->GetNode().WorldPosition());
    }
}
