// Maps come and go.
#include "battle/view/map/m_map_mgr.h"

#include <algorithm>

#include "base/log.h"
#include "battle/view/map/stage_prf_data.h"
#include "core/assets/pool_mgr.h"
#include "core/screen_fitting.h"
#include "platform/draw/light.h"
#include "platform/tween/tweens.h"
#include "ui/hooks.h"

REGISTER_COMPONENT(MMapMgr);
REGISTER_COMPONENT(StagePrfData);

using Kiln::PoolMgr;

// The order matters: OpenCamera notes the size as authored, FitToScreen derives the fitted size
// from it, and ResetToDefault puts the camera back to both rest and fitted size.
void MMapMgr::Open() {
    OpenCamera();
    FitToScreen();
    ResetToDefault();
    UiHooks::on_screen_resized.Add(this, &MMapMgr::FitToScreen);
}

void MMapMgr::Close() {
    DropBlackBoard();
    ResetAllTileState();
    ToggleGridGroup(false);
    ToggleEnemyGround(false);
    CloseTileControllers();
}

// The lambda holds the job and the name by value, because it may run long after this call has
// returned. A map that is loaded already finishes the job before the caller gets it.
Job<bool> MMapMgr::LoadMap(std::string map_name) {
    const Job<bool> job;
    const auto activate = [this, job, map_name](bool is_loaded) {
        if (is_loaded) {
            InstallGridPanel();
            ActiveMap(map_name);
        }
        // True needs both the map and the grid panel: a map whose panel could not be made still
        // becomes active, but the job reports false.
        job.Finish(is_loaded && IsGridLoadComplete());
    };
    if (CheckLoadedStage(map_name)) {
        activate(true);
    } else {
        PoolMgr::inst()
            ->SpawnAsync(map_name, {.parent = m_map_parent, .active = false})
            .Then(this, [this, activate, map_name](Ref<Node> map) { activate(TakeMap(map_name, map)); });
    }
    return job;
}

void MMapMgr::ActiveMap(std::string_view map_name) {
    // An entry whose stage has gone counts as not loaded.
    const auto found = m_d_loaded_stages.find(map_name);
    if (found == m_d_loaded_stages.end() || !found->second) {
        return Log::Error("Can't Active Map, LoadMap First! : {0}", map_name);
    }
    const Ref<StagePrfData> next = found->second;
    // The old map must go while m_stage still points to it. Unloading it clears m_stage and
    // switches the camera off, which the lines below set right for the new map. Activating the
    // current map again unloads nothing.
    if (next != m_stage) UnLoadCurrentMap();
    m_stage = next;
    next->GetNode().SetActive(true);
    const Ref<Light> light = next->GetNode().GetBelow<Light>();
    m_current_stage_light = light ? &light->GetNode() : nullptr;
    ToggleMapCamera(true);
}

// Its atlases go with the last sprite that holds them.
void MMapMgr::UnLoadMap(std::string map_name) {
    // The entry leaves the table first, so that nothing called from here on finds a map that is
    // being destroyed.
    const auto entry = m_d_loaded_stages.extract(map_name);
    if (!entry) return;
    if (const Ref<StagePrfData> stage = entry.mapped()) {
        // Comes before the destruction, since the reset rewinds the darkening, which works on this
        // map's sprites.
        if (stage == m_stage) ResetToDefault();
        stage->GetNode().Destroy();
    }
    PoolMgr::inst()->UnLoadSingleAsset(map_name);
}

void MMapMgr::UnLoadCurrentMap() {
    // Relies on the map's node bearing the name under which it was loaded.
    if (m_stage) UnLoadMap(m_stage->GetNode().Name());
}

void MMapMgr::UnLoadWithException(const std::vector<std::string>& kept) {
    // Walks over a copy, since UnLoadMap takes entries out of the table.
    for (const auto& [name, stage] : std::map(m_d_loaded_stages)) {
        if (std::ranges::count(kept, name) == 0) UnLoadMap(name);
    }
    if (!m_stage) ResetToDefault();
}

void MMapMgr::ResetToDefault() {
    m_stage = nullptr;
    ToggleCamrigBrain(false);
    DropBlackBoard();
    ResetCameraSetting();
    ToggleMapCamera(false);
    CloseTileControllers();
}

void MMapMgr::ShowBlackBoard() {
    if (!m_stage) return;
    // Built once for a map and then played forward and backward. Keep holds it after it has run to
    // its end, so that HideBlackBoard can still turn it round.
    if (!m_seq_blackboard) {
        m_seq_blackboard = Sequence::Create();
        m_seq_blackboard.SetEase(m_blackboard_ease).Keep();
        for (Sprite* sprite : m_stage->m_l_sprites) {
            if (sprite) m_seq_blackboard.Join(Tweens::Tint(sprite, m_blackboard_end_color, m_f_blackboard_duration));
        }
    }
    m_seq_blackboard.PlayForward();
}

void MMapMgr::HideBlackBoard() {
    m_seq_blackboard.PlayBackward();
}

bool MMapMgr::TakeMap(const std::string& map_name, Node* map) {
    const Ref<StagePrfData> stage = map ? map->Get<StagePrfData>() : nullptr;
    if (!stage) Log::Error("Must Load StagePrfData : {0}", map_name);
    // Two loads of one name bring two maps.
    if (!stage || !m_d_loaded_stages.try_emplace(map_name, stage).second) {
        if (map) map->Destroy();
        return static_cast<bool>(stage);
    }
    if (applySafeArea) map->SetLocalScale({SafeAreaWidthScale(), SafeAreaWidthScale(), 1});
    return true;
}

void MMapMgr::DropBlackBoard() {
    // Rewinding gives the sprites their own colours back; killing alone would leave them as dark
    // as they were. The next ShowBlackBoard then builds a sequence from the sprites of the map
    // active at that time.
    m_seq_blackboard.Rewind();
    m_seq_blackboard.Kill();
}
