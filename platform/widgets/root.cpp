/*
 * Works out how many units are visible from bottom to top and scales the node to match. The
 * setters end in Rescale, and it also runs in every late frame, so a change in the viewport's
 * shape is picked up there.
 */
#include "platform/widgets/root.h"

#include <algorithm>

#include "platform/device/device.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(Root);

void Root::SetManualSize(int width, int height) {
    m_width = width;
    m_height = height;
    Rescale();
}

void Root::SetFit(bool width, bool height) {
    m_fit_width = width;
    m_fit_height = height;
    Rescale();
}

float Root::VisibleHeight() const {
    const float height = std::max(m_height, 1);
    if (!m_fit_width) return height;
    const Ref<Camera> camera = GetCamera();
    const Vec2 pixels = camera ? camera->PixelArea().Size() : Vec2(Device::ScreenWidth(), Device::ScreenHeight());
    // A manual width of 1920 in 2048 by 1536 pixels needs 1440 units; with both fits on, that
    // beats a manual height of 1080.
    const float height_for_width = std::max(m_width, 1) * pixels.y / pixels.x;
    return m_fit_height ? std::max(height, height_for_width) : height_for_width;
}

Ref<Camera> Root::GetCamera() const {
    for (const Node* child : GetNode().Children()) {
        if (const Ref<Camera> camera = child->Get<Camera>()) return camera;
    }
    return Camera::OfLayer(GetNode().Layer());
}

void Root::Rescale() {
    const Vec3 scale = Vec3::All(2 / VisibleHeight());
    if (GetNode().LocalScale() != scale) GetNode().SetLocalScale(scale);
}
