// The map on which battles are shown, and its camera.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "data/battle_enums.h"
#include "data/npoint.h"
#include "platform/math/color.h"
#include "platform/routine/job.h"
#include "platform/scene/handler_list.h"
#include "platform/tween/tween.h"

class Camera;
class CameraRig;
class GridPanel;
class MapTileController;
class StagePrfData;

namespace BattleEngine {
class BeChar;
}

// Loads maps by the names of their templates and keeps one of them active; the map's camera is on for as long as there
// is one. It also marks the cells of the grid, darkens the map and shakes the camera. What concerns the grid does
// nothing without an active map.
class MMapMgr : public Kiln::SingleTon<MMapMgr> {
public:
    COMPONENT(MMapMgr, SingleTon);

    // How a cell is marked: not at all; as a target of either side; as the caster's; for one who appears; as the
    // boss's.
    NESTED_ENUM(StageTileEffectState, NONE, ALLY, ENEMY, SOURCE, APPEAR, BOSS_HIT);

    // After the panel manager's.
    void Open();
    // At the end of a battle: clears and hides the grid, and takes the darkness and the enemies' ground away. The map
    // stays.
    void Close();

    // Maps. Loads one if need be and makes it active, with the grid panel beside it. False when it can't be loaded,
    // which is logged.
    Job<bool> LoadMap(std::string map_name);
    // Makes a loaded map the active one, and unloads the one that was.
    void ActiveMap(std::string_view map_name);
    // All four are done inside the call.
    void UnLoadMap(std::string map_name);
    void UnLoadCurrentMap();
    void UnLoadAll() { UnLoadWithException({}); }
    void UnLoadWithException(const std::vector<std::string>& kept);
    // Forgets the active map, and puts the camera to rest and switches it off.
    void ResetToDefault();
    bool CheckLoadedStage(std::string_view map_name) const { return m_d_loaded_stages.contains(map_name); }
    bool IsLoadComplete() const { return static_cast<bool>(m_stage); }
    bool IsGridLoadComplete() const { return static_cast<bool>(m_grid_panel); }
    Ref<StagePrfData> stagePrfData() const { return m_stage; }

    // The grid.
    void ToggleGridGroup(bool on) const;
    void ToggleEnemyGround(bool on) const;
    // In a raid, a cell of the boss that is cleared gets the boss's mark again.
    void UpdateTileState(StageTileEffectState state, NPoint point) const;
    void UpdateTileState(StageTileEffectState state, int index) const;
    void ResetAllTileState() const;
    // BOSS_HIT for a cell on which this season's boss can be hit, else NONE.
    static StageTileEffectState CheckRaidBossUiTile(NPoint point);
    // Lets the player touch a character's cell, once all controllers are switched on.
    void RegisterTileController(const BattleEngine::BeChar& bchar);
    void ToggleAllTileController(bool on) const;
    // The player presses a character's cell, lets go, or drags off an ally's to fire its active skill. The index is the
    // character's in its side.
    HandlerList<int, BattleEngine::BE_CHAR_SIDE> on_tile_pressed;
    HandlerList<> on_tile_released;
    HandlerList<int> on_dragged_off_tile;

    // Darkens the map's sprites, and brings them back.
    void ShowBlackBoard();
    void HideBlackBoard();

    // The camera. On a screen that is taller than the interface it shows as much from side to side, and more above and
    // below.
    void FitToScreen();
    Ref<CameraRig> camrigBrain() const;
    // Its size as authored, and as it fits the screen.
    float orgCameraOrthoSize() const { return m_org_size; }
    float baseCameraOrthoSize() const { return m_f_base_orthographic_size; }
    // Back to its rest.
    void ResetCameraSetting() const;
    // Shakes what it stands on, unless that is shaking already.
    void CommonCameraShake(float power, float duration);
    // Shakes the camera itself.
    void CommonCameraShake(Vec3 power, float duration) const;
    // With it go the map's light and the listener; the interface's plain ground shows while it is off.
    void ToggleMapCamera(bool on) const;
    void ToggleCamrigBrain(bool on) const;
    void ToggleMapLight(bool on) const;
    void ChangeCameraCullingForBattle(bool on) const;
    // On, a story has the map without figures and effects.
    void ChangeCameraCulllingForStory(bool on) const;

    // The finishing touches, which the map's template describes. They go on only while they are allowed.
    void TogglePostProcess(bool on) const;
    void BlurMotion(float seconds) const;
    bool m_b_enable_postprocess = false;

    Ref<Camera> FIELD(m_map_camera);
    // The root of maps, grid panel and the editor's figures. At 16:9 it measures 1920 x 1080 units, like the interface.
    Ref<Node> FIELD(m_map_parent);

private:
    bool TakeMap(const std::string& map_name, Node* map);
    void InstallGridPanel();
    void CloseTileControllers();
    void DropBlackBoard();
    void OpenCamera();
    void SetMapCameraCullingMask() const;

    Ref<Node> FIELD(m_ground_enemy);
    Color FIELD_DEFAULT(m_blackboard_end_color, Color::Black());
    float FIELD_DEFAULT(m_f_blackboard_duration, 0.1f);
    Ease FIELD_DEFAULT(m_blackboard_ease, Ease::QuartOut);

    std::map<std::string, Ref<StagePrfData>, std::less<>> m_d_loaded_stages;
    Ref<StagePrfData> m_stage;
    Ref<Node> m_current_stage_light;
    Ref<GridPanel> m_grid_panel;
    std::vector<Ref<MapTileController>> m_l_active_tile_controllers;
    Sequence m_seq_blackboard;

    // The camera's rest. It is kept in its parent's space, since that may be shaking when the camera is put back.
    Vec3 m_origin_position;
    Rotation m_origin_rotation;
    float m_org_size = 0;
    float m_f_base_orthographic_size = 0;
    Tween tw_shake;
};
