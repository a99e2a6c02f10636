#include "battle/view/map/map_tile_controller.h"

#include "base/log.h"
#include "battle/engine/be_char.h"
#include "battle/view/stage_links.h"
#include "platform/input/hit_area.h"
#include "platform/input/input.h"

REGISTER_COMPONENT(MapTileController);

void MapTileController::Open(const BattleEngine::BeChar& targetBChar) {
    m_side = targetBChar.m_side;
    m_n_skill_owner_index = StageLinks::Get().index_in_side(targetBChar);
    if (m_n_skill_owner_index == NOBODY) return Log::Error("Can't Find BeChar");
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
    if (m_n_skill_owner_index != NOBODY) StageLinks::Get().on_tile_pressed(m_n_skill_owner_index, m_side);
}

void MapTileController::OnRelease() {
    if (m_n_skill_owner_index != NOBODY) StageLinks::Get().on_tile_released();
}

void MapTileController::OnDragEnd() {
    const bool is_ally = m_n_skill_owner_index != NOBODY && m_side == BattleEngine::BE_CHAR_SIDE::ALLY;
    if (!is_ally || StageLinks::Get().is_auto_battle() || Input::CurrentTouch().hovered.Get() == &GetNode()) return;
    StageLinks::Get().on_dragged_off_tile(m_n_skill_owner_index);
}
