/*
 * Turns touches on a cell into calls of MMapMgr's handler lists, naming the character by its side
 * and its place there. Open ties it to a character and Close unties it; in between, SetActive
 * decides whether the area takes touches at all.
 */
#include "battle/view/map/map_tile_controller.h"

#include <algorithm>

#include "base/log.h"
#include "battle/engine/be_char.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "platform/input/hit_area.h"
#include "platform/input/input.h"

REGISTER_COMPONENT(MapTileController);

void MapTileController::Open(const BattleEngine::BeChar& targetBChar) {
    m_side = targetBChar.m_side;
    const auto& side = Caster().m_world.Chars(m_side);
    // Compared by address, so the character must be the very one in its side's list and not a
    // copy.
    const auto place = std::ranges::find(side, &targetBChar);
    if (place == side.end()) return Log::Error("Can't Find BeChar");
    m_n_skill_owner_index = static_cast<int>(place - side.begin());
    SetActive(false);
}

void MapTileController::Close() {
    m_n_skill_owner_index = NOBODY;
    SetActive(false);
}

void MapTileController::SetActive(bool is_on) const {
    GetNode().Get<HitArea>()->SetEnabled(is_on);
}

void MapTileController::OnPress() {
    if (m_n_skill_owner_index != NOBODY) MMapMgr::inst()->on_tile_pressed.Run(m_n_skill_owner_index, m_side);
}

void MapTileController::OnRelease() {
    if (m_n_skill_owner_index != NOBODY) MMapMgr::inst()->on_tile_released.Run();
}

void MapTileController::OnDragEnd() {
    const bool is_ally = m_n_skill_owner_index != NOBODY && m_side == BattleEngine::BE_CHAR_SIDE::ALLY;
    const bool is_auto = BattleMgr::inst()->m_b_is_auto_battle;
    const Touch& touch = Input::CurrentTouch();
    // Fires for an ally, in a battle that is not on auto, when the touch was not lost and ended
    // off this cell. Coming back to the cell before letting go calls the skill off.
    if (!is_ally || is_auto || touch.is_lost || touch.hovered.Get() == &GetNode()) return;
    MMapMgr::inst()->on_dragged_off_tile.Run(m_n_skill_owner_index);
}
