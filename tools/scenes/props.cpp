/*
 * Fills nodes with what they name as they wake: a template's instance from the pool manager, a
 * figure from the character manager, or a map, whose view is set up once it has loaded.
 */
#include "tools/scenes/props.h"

#include "base/log.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/assets/pool_mgr.h"

REGISTER_COMPONENT(Prop);
REGISTER_COMPONENT(FigureProp);
REGISTER_COMPONENT(MapProp);

void Prop::OnWake() {
    Kiln::PoolMgr::inst()->Create(m_prf_name, {.parent = &GetNode()});
}

void FigureProp::OnWake() {
    MChar* view = MCharMgr::inst()->CreateCharacter(0, m_prf_name, {});
    if (!view) return Log::Error("There is no figure {0}.", m_prf_name);
    // The figure keeps its local placement, so it moves to where this node stands.
    view->GetNode().SetParentKeepingLocal(&GetNode());
    view->RotationMCharByDirection(m_faces, true);
}

void MapProp::OnWake() {
    LoadSceneMap(m_prf_name);
}

Job<bool> LoadSceneMap(const std::string& name) {
    const Job<bool> loading = MMapMgr::inst()->LoadMap(name);
    loading.Then([](bool is_loaded) {
        // After a failed load the grid and the culling stay untouched.
        if (!is_loaded) return;
        MMapMgr::inst()->ToggleGridGroup(false);
        MMapMgr::inst()->ChangeCameraCullingForBattle(true);
    });
    return loading;
}
