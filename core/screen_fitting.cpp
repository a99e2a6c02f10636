/*
 * Compares the screen's size with the last one in every frame and sets the camera's viewport anew
 * on a change. The bars are painted from the camera's event before culling, and the old contents
 * of its target are dropped from the one before drawing.
 */
#include "core/screen_fitting.h"

#include <algorithm>

#include "platform/device/device.h"

REGISTER_COMPONENT(CameraRender);

float SafeAreaWidthScale() {
    const Ref<Camera> camera = Camera::InterfaceMain();
    // An area of 2400 by 1000 gives 2.4 / 2 = 1.2; one of 1920 by 1080 gives 0.89, which is raised
    // to 1.
    return camera ? std::max(camera->PixelArea().width / camera->PixelArea().height / 2, 1.0f) : 1;
}

namespace Kiln {

REGISTER_COMPONENT(CameraFitter);
REGISTER_COMPONENT(AdjustCameraAspectRatio);

void CameraFitter::Refit() {
    if (ScreenSizeX == Device::ScreenWidth() && ScreenSizeY == Device::ScreenHeight()) return;
    ScreenSizeX = Device::ScreenWidth();
    ScreenSizeY = Device::ScreenHeight();
    Fit(*curCamera());
}

void AdjustCameraAspectRatio::OnWake() {
    curCamera()->before_culling.Add(this, &AdjustCameraAspectRatio::PaintBars);
}

void AdjustCameraAspectRatio::Fit(Camera& camera) {
    // A 4:3 screen gives 0.75, so full width and three quarters of the height; a 2:1 screen gives
    // 1.125, so full height and 0.89 of the width.
    const float ratio = static_cast<float>(Device::ScreenWidth()) / Device::ScreenHeight() / REFERENCE_RATIO;
    camera.viewport = Rect::Around({0.5f, 0.5f}, ratio < 1 ? Vec2(1, ratio) : Vec2(1 / ratio, 1));
}

void AdjustCameraAspectRatio::PaintBars() {
    if (IsLive() && m_cam_type == CameraType::NORMAL) curCamera()->ClearWholeTarget(Color::Black());
}

}  // namespace Kiln

void CameraRender::OnStart() {
    const Ref<Camera> camera = GetNode().Get<Camera>();
    m_cam_rendertexture = camera->target;
    camera->before_drawing.Add(this, &CameraRender::ReleaseTexture);
}

void CameraRender::ReleaseTexture() {
    if (IsLive() && m_cam_rendertexture) m_cam_rendertexture->DiscardContents();
}
