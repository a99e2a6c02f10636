/*
 * Moves its node each frame to where the camera sees the target plus the offset. OnStart chooses
 * the camera, and OnFrame falls back on the main one. Without a camera or a target the label stays
 * where it was.
 */
#include "core/dormant/object_label.h"

#include <algorithm>

#include "platform/draw/camera.h"

REGISTER_COMPONENT(ObjectLabel);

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
    // A border above 0.5 would cross the two limits, which std::clamp does not allow.
    const float border = std::min(clampBorderSize, 0.5f);
    return {std::clamp(point.x, border, 1 - border), std::clamp(point.y, border, 1 - border), point.z};
}
