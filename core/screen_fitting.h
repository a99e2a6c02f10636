// Fitting cameras to screens that are not 16:9. Each component stands on a camera's node, and fits anew whenever the
// screen has another size.
#pragma once

#include "platform/draw/camera.h"
#include "platform/scene/node.h"

// The screen was more than twice as wide as high at the boot. Panels, map and grid then scale what is in their middle.
inline bool applySafeArea = false;
// By how much they do: 1 while the interface is at most twice as wide as high, as it always is between bars.
float SafeAreaWidthScale();

namespace Kiln {

// The base of the ways to fit.
class CameraFitter : public Component {
public:
    COMPONENT(CameraFitter, Component);

    // The shape of the screen that the game is laid out for.
    static constexpr float REFERENCE_RATIO = 1.7777778f;

    Ref<Camera> curCamera() const { return GetNode().Get<Camera>(); }
    // Fits, unless the screen is as it was at the last fit.
    void Refit();

protected:
    virtual void Fit(Camera& camera) = 0;
    void OnFrame() override { Refit(); }

private:
    int ScreenSizeX = 0;
    int ScreenSizeY = 0;
};

// Shrinks the viewport to the largest 16:9 rectangle in the middle of the screen.
class AdjustCameraAspectRatio : public CameraFitter {
public:
    COMPONENT(AdjustCameraAspectRatio, CameraFitter);

    // A NORMAL camera paints the bars black. A GUI camera draws over others, and so must not.
    NESTED_ENUM(CameraType, GUI, NORMAL);

    CameraType FIELD_DEFAULT(m_cam_type, CameraType::NORMAL);

private:
    void OnWake() override;
    void OnStart() override { Refit(); }
    void Fit(Camera& camera) override;
    void PaintBars();
};

}  // namespace Kiln

// Empties the texture that its camera draws into before each drawing, so that nothing of the last one shows through.
class CameraRender : public Component {
public:
    COMPONENT(CameraRender, Component);

private:
    void OnStart() override;
    void ReleaseTexture();

    AssetRef<RenderTexture> m_cam_rendertexture;
};
