/*
 * Carries a node's place from the map's world to the interface's, by way of the screen point that
 * both cameras share, and drops the depth.
 */
#include "battle/view/map/seen_over_map.h"

#include "battle/view/map/m_map_mgr.h"
#include "platform/draw/camera.h"
#include "platform/scene/node.h"
#include "ui/interface.h"

Vec2 SeenOverMap(const Node& on_map) {
    const Vec3 on_screen = MMapMgr::inst()->m_map_camera->WorldToScreen(on_map.WorldPosition());
    const Vec3 point = InterfaceCamera().ScreenToWorld(on_screen);
    return {point.x, point.y};
}
