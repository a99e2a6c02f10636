/*
 * Takes the target's place through the game camera to the viewport, and from there through the
 * interface camera to the node, then adds the offset in local units. This is done again each late
 * frame.
 */
#include "ui/follow_target.h"

#include "platform/draw/camera.h"
#include "platform/scene/node.h"
#include "platform/widgets/widget.h"

namespace Kiln {

REGISTER_COMPONENT(UIFollowTarget);

void UIFollowTarget::Follow(Node* target, Vec3 offset) {
    m_target = target;
    m_offset = offset;
    // A new target may lie on another layer, so its camera is looked up again.
    m_game_camera = nullptr;
    Reposition();
}

void UIFollowTarget::SetVisible(bool visible) {
    // Just the alpha changes, so the node stays active and can come back into view by itself.
    GetNode().Get<Widget>()->SetAlpha(visible ? 1 : 0);
}

void UIFollowTarget::Reposition() {
    if (!m_target) return;
    if (!m_ui_camera) m_ui_camera = Camera::OfLayer(GetNode().Layer());
    if (!m_game_camera) m_game_camera = Camera::OfLayer(m_target->Layer());
    if (!m_ui_camera || !m_game_camera) return;

    const Vec3 place = m_target->WorldPosition();
    const Vec3 seen = m_game_camera->WorldToViewport(place);
    const bool visible = seen.z > 0 && seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1;
    if (disableIfInvisible) SetVisible(visible);
    if (!visible) return;

    GetNode().SetWorldPosition(m_ui_camera->ViewportToWorld(seen));
    const Vec3 feet = GetNode().LocalPosition();
    // At a camera size of 6.64, twice the base, an offset of 260 counts as 130.
    const float height = m_offset.y * m_base_game_camera_size / m_game_camera->size + place.z * m_ref_z_value;
    GetNode().SetLocalPosition({feet.x + m_offset.x, feet.y + height, m_offset.z});
}

}  // namespace Kiln
