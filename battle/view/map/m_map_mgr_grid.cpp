// The grid on the map: its marks, and its controllers.
#include <algorithm>

#include "base/log.h"
#include "battle/engine/be_char.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/map/field_layout.h"
#include "battle/view/map/grid_panel.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/map/map_tile_controller.h"
#include "core/game_layers.h"
#include "data/local_game_data.h"
#include "platform/input/hit_area.h"
#include "platform/widgets/sprite.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/interface.h"
#include "ui/panel_type.h"

namespace {

using TileState = MMapMgr::StageTileEffectState;

// None for a cell without a mark.
std::optional<Color> ColorOf(TileState state) {
    // SOURCE, APPEAR and BOSS_HIT share one orange and differ in opacity alone: 40, 100 and 255 of
    // 255.
    switch (state) {
        case TileState::ALLY: return Color::FromBytes(0, 255, 2, 60);
        case TileState::ENEMY: return Color::FromBytes(255, 0, 0, 60);
        case TileState::SOURCE: return Color::FromBytes(255, 151, 39, 40);
        case TileState::APPEAR: return Color::FromBytes(255, 151, 39, 100);
        case TileState::BOSS_HIT: return Color::FromBytes(255, 151, 39, 255);
        default: return std::nullopt;
    }
}

bool IsCell(int index) {
    return index >= 0 && index < FieldLayout::CELL_COUNT;
}

}  // namespace

void MMapMgr::ToggleGridGroup(bool on) const {
    if (m_stage) SetShown(m_grid_panel, on);
}

void MMapMgr::ToggleEnemyGround(bool on) const {
    if (m_stage) SetShown(m_ground_enemy, on);
}

void MMapMgr::UpdateTileState(TileState state, NPoint point) const {
    // A mark other than NONE passes unchanged, also on a boss's cell. Whether a battle is open is
    // asked before the caster is, so outside a battle the caster is not touched.
    if (state == TileState::NONE && BattleMgr::inst()->m_b_is_opened && Caster().IsRaid())
        state = CheckRaidBossUiTile(point);
    UpdateTileState(state, FieldLayout::IndexOf(point));
}

// Takes the state as it comes, without the raid's exception. ResetAllTileState calls this one by
// index and so clears the boss's marks as well.
void MMapMgr::UpdateTileState(TileState state, int index) const {
    if (!m_stage || !m_grid_panel) return;
    // Checked before the lookup, so a point off the field is logged and changes nothing. For
    // instance (7, 1) becomes 22 and passes, while (10, 0) becomes 30 and is refused.
    if (!IsCell(index)) return Log::Error("Can't Change Stage Tile State : {0}", index);
    Sprite& mark = *m_grid_panel->m_arr_grid_sprites.at(index);
    const std::optional<Color> color = ColorOf(state);
    if (color) mark.SetColor(*color);
    // Without a colour the mark is hidden and keeps its last one, which the next state replaces
    // before it shows.
    SetShown(&mark, color.has_value());
}

void MMapMgr::ResetAllTileState() const {
    for (int index = 0; index < FieldLayout::CELL_COUNT; ++index) UpdateTileState(TileState::NONE, index);
}

TileState MMapMgr::CheckRaidBossUiTile(NPoint point) {
    const auto* season = Tables().GetSoloRaidSeasonData(Player().m_solo_raid.m_n_season_boss_id);
    // Without a season there is no boss to mark, and the answer is NONE.
    return season && std::ranges::count(season->m_l_hit_aoe, point) > 0 ? TileState::BOSS_HIT : TileState::NONE;
}

void MMapMgr::RegisterTileController(const BattleEngine::BeChar& bchar) {
    if (!m_stage || !m_grid_panel) return;
    const int index = FieldLayout::IndexOf(bchar.position());
    if (!IsCell(index)) return Log::Error("Can't Regist Tile Contoller : {0}", index);
    Node& area = m_grid_panel->m_arr_grid_colliders.at(index)->GetNode();
    // The area keeps its controller from one battle to the next: Close merely empties it, and it
    // is found here and tied to the new character. The list holds those in use, for
    // ToggleAllTileController and CloseTileControllers.
    m_l_active_tile_controllers.emplace_back(area.GetOrAdd<MapTileController>())->Open(bchar);
}

void MMapMgr::ToggleAllTileController(bool on) const {
    for (const MapTileController* controller : m_l_active_tile_controllers) {
        // A controller can vanish with its grid panel while the list still names it.
        if (controller) controller->SetActive(on);
    }
}

// It outlives the maps, but not a change of language.
void MMapMgr::InstallGridPanel() {
    if (m_grid_panel) return;
    m_grid_panel = MakePanel(GAME_PANEL_TYPE::GRID).As<GridPanel>();
    // A panel that could not be made leaves m_grid_panel empty, so LoadMap reports false and the
    // next load tries again.
    if (!m_grid_panel) return;
    Node& node = m_grid_panel->GetNode();
    // Stays hidden until ToggleGridGroup shows it, which is also when it lays its cells on the
    // tiles.
    node.SetActive(false);
    node.SetLayerOfSubtree(GameLayers::MAP);
    node.SetParentKeepingLocal(m_map_parent);
}

void MMapMgr::CloseTileControllers() {
    // The list is emptied before the controllers are closed, so ToggleAllTileController can't
    // switch on one that has lost its character.
    for (MapTileController* controller : std::exchange(m_l_active_tile_controllers, {})) {
        if (controller) controller->Close();
    }
}
