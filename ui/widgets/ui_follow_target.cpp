/*
 * Each late frame, and on enabling, carries the target's world position through the viewport of
 * its own layer's camera into that of this node's layer, then adds the offset in local space.
 */
#include "ui/widgets/ui_follow_target.h"

#include "platform/draw/camera.h"
#include "platform/widgets/widget.h"

REGISTER_COMPONENT(UIFollowTarget);

void UIFollowTarget::SetVisible(bool visible) {
    m_b_is_visable = visible;
    GetNode().Get<Widget>()->SetAlpha(visible ? 1 : 0);
}

void UIFollowTarget::OnStart() {
    if (m_target) return SetVisible(false);
    Log::Error("Expected a valid target node for {0}", GetNode().Path());
    SetEnabled(false);
}

void UIFollowTarget::Follow() {
    const Ref<Camera> game_camera = m_target ? Camera::OfLayer(m_target->Layer()) : nullptr;
    const Ref<Camera> ui_camera = Camera::OfLayer(GetNode().Layer());
    if (!game_camera || !ui_camera) return;
    const Vec3 point = game_camera->WorldToViewport(m_target->WorldPosition());
    const bool is_visible = point.z > 0 && point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1;
    if (disableIfInvisible && is_visible != m_b_is_visable) SetVisible(is_visible);
    if (!is_visible) return;

    // Setting the world position anew each time keeps the offset added below from piling up over
    // the frames.
    GetNode().SetWorldPosition(ui_camera->ViewportToWorld(point));
    const Vec3 place = GetNode().LocalPosition();
    // Halving the camera size doubles the offset: 260 * 3.32 / 1.66 = 520, before the depth term.
    const float rise = m_offset.y * m_base_game_camera_size / game_camera->size + m_target->WorldPosition().z * m_ref_z_value;
    GetNode().SetLocalPosition({place.x + m_offset.x, place.y + rise, m_offset.z});
}
