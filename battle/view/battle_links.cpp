// What the folders below, the figures and the map ask of the battle.

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_screen.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "battle/view/stage_links.h"
#include "platform/draw/camera.h"
#include "state/global_app.h"
#include "ui/hooks.h"

namespace {

// Looks for the address of the character, not for its id: the reference must be to the very object
// that the world lists, and a copy gives -1. The third of its side gives 2.
int IndexInSide(const BeChar& bchar) {
    const BattleEngine::CharList& side = Caster().m_world.Chars(bchar.m_side);
    const auto found = std::ranges::find(side, &bchar);
    return found == side.end() ? -1 : static_cast<int>(found - side.begin());
}

// GetHpWidget finds open bars only, so for a character without one the switch is dropped, and
// nothing here repeats it when a bar opens later.
void ToggleStatusIcon(int inst_id, bool is_debuff, bool on) {
    StagebattleHpWdgt* bar = BattleMgr::inst()->GetHpWidget(inst_id);
    if (bar) is_debuff ? bar->ToggleDebuffIcon(on) : bar->ToggleBuffIcon(on);
}

void LinkStage() {
    // Replaces the whole table in one assignment, so an entry set earlier doesn't survive. The
    // entries look up the manager or the screen at the time of each call and capture nothing.
    StageLinks::Get() = {
        .find_char = [](int inst_id) { return Caster().GetBeCharAnySide(inst_id); },
        .index_in_side = IndexInSide,
        .is_raid = [] { return BattleMgr::inst()->m_b_is_opened && Caster().IsRaid(); },
        .is_auto_battle = [] { return BattleMgr::inst()->m_b_is_auto_battle; },
        .toggle_status_icon = ToggleStatusIcon,
        .on_tile_pressed = [](int index, BE_CHAR_SIDE side) { BattleScreen::Get().OnTilePressed(index, side); },
        .on_tile_released = [] { BattleScreen::Get().OnTileReleased(); },
        .on_dragged_off_tile = [](int index) { BattleScreen::Get().OnDraggedOffTile(index); }};
}

// Dereferences both singletons at once, so they have to exist by the time this runs at boot.
void LinkBattle() {
    BattleMgr& battle = *BattleMgr::inst();
    GlobalApp& app = *GlobalApp::inst();
    app.on_base_scale_changed.Add(&battle, &BattleMgr::SaveCurrentTimeScale);
    app.on_quality_applied.Add(MSkillMgr::inst().Get(), &MSkillMgr::ApplyQuality);
    app.is_chain_battle_running = [] { return BattleMgr::inst()->chainBattle.active; };
    LinkStage();
}

std::vector<Ref<Camera>> BattleCameras() {
    const MMapMgr* map = MMapMgr::inst();
    const MSkillMgr* skills = MSkillMgr::inst();
    if (!map || !skills) return {};
    std::vector<Ref<Camera>> cameras = {map->m_map_camera, skills->activeCutinCamera};
    if (skills->currentCamWork) {
        std::ranges::copy(skills->currentCamWork->GetNode().GetAllBelow<Camera>(), std::back_inserter(cameras));
    }
    // The test for null has to stand first: the cut-in camera may be absent, and IsLive would then
    // be called on nothing.
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return !camera || !camera->IsLive(); });
    return cameras;
}

}  // namespace

AT_BOOT(LinkBattle);
FILL_HOOK(UiHooks::battle_cameras, BattleCameras);
