#include "core/utility/followers.h"

#include <algorithm>

#include "platform/draw/camera.h"

REGISTER_COMPONENT(FollowTarget);
REGISTER_COMPONENT(ObjectLabel);

void FollowTarget::OnFrame() {
    if (!m_target_tf) return;
    GetNode().SetWorldPosition(m_target_tf->WorldPosition());
    if (!m_b_use_only_position) GetNode().SetWorldRotation(m_target_tf->WorldRotation());
}

void ObjectLabel::OnStart() {
    cam = useMainCamera ? Camera::Main() : cameraToUse;
}

void ObjectLabel::OnFrame() {
    if (!camTransform && cam) camTransform = cam->GetNode();
    if (!cam || !cam->GetNode().IsActive()) cam = Camera::Main();
    if (!cam || !target) return;
    const Vec3 world = target->WorldPosition() + offset;
    GetNode().SetWorldPosition(clampToScreen ? ClampedViewportPoint(world) : cam->WorldToViewport(world));
}

// What is behind the camera counts as one unit in front of it.
Vec3 ObjectLabel::ClampedViewportPoint(Vec3 world) const {
    Vec3 seen = camTransform->ToLocal().Point(world);
    seen.z = std::max(seen.z, 1.0f);
    const Vec3 point = cam->WorldToViewport(camTransform->ToWorld().Point(seen));
    const float border = std::min(clampBorderSize, 0.5f);
    return {std::clamp(point.x, border, 1 - border), std::clamp(point.y, border, 1 - border), point.z};
}

namespace Kiln {

REGISTER_COMPONENT(IgnoreParentRotation);

}  // namespace Kiln
