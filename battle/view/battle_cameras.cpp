// The cameras through which a battle is seen now.
#include <algorithm>

#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "platform/draw/camera.h"
#include "ui/hooks.h"

namespace {

// Gathers every candidate first and filters once at the end, so a missing cut-in camera needs no
// test of its own. The cameras below the current cam work's node count too. Without a map or skill
// manager the list is empty.
std::vector<Ref<Camera>> BattleCameras() {
    const MMapMgr* map = MMapMgr::inst();
    const MSkillMgr* skills = MSkillMgr::inst();
    if (!map || !skills) return {};
    std::vector<Ref<Camera>> cameras = {map->m_map_camera, skills->activeCutinCamera};
    if (skills->currentCamWork) {
        std::ranges::copy(skills->currentCamWork->GetNode().GetAllBelow<Camera>(), std::back_inserter(cameras));
    }
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return !camera || !camera->IsLive(); });
    return cameras;
}

}  // namespace

FILL_HOOK(UiHooks::battle_cameras, BattleCameras);
